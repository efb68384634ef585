/*
 * Applies boosters, either dropped on another item or tapped. HandleRelease chooses by the
 * booster's collection: one kind refills a case, another raises an item's rank, and other drops
 * merge or swap in the base class. Taps come back from there through ActivateItem, which skips
 * waiting time or makes energy free. An applied effect goes through Report, which announces and
 * saves it, and takes the booster off the board; on false the booster is kept.
 */
#include "Domains/GameBoard/Handlers/BoosterItemReleaseHandler.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Currency/CurrencyEvent.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Items/Interfaces/IGridView.h"
#include "Domains/Data/UI/Hints.h"

bool BoosterItemReleaseHandler::HandleRelease(const GridItemPtr& draggedItem, const GridItemPtr& targetItem) {
    auto booster = std::dynamic_pointer_cast<BoosterGridItem>(draggedItem);
    if (!booster || !targetItem || targetItem == draggedItem)
        return BaseGridItemHandler::HandleRelease(draggedItem, targetItem);
    auto kind = booster->ConfigData().ItemCollectionType;
    auto targetCase = std::dynamic_pointer_cast<CaseGridItem>(targetItem);
    // A refusal by BoostCase is final: the booster returns to its cell and doesn't change places
    // with the case. On anything but a case it falls through to the base class.
    if (kind == ItemCollectionType::CaseBoosters && targetCase) return BoostCase(booster, targetCase);
    if (kind == ItemCollectionType::ItemRankBooster) return RankUp(booster, targetItem);
    return BaseGridItemHandler::HandleRelease(draggedItem, targetItem);
}

// The booster may already be off the board here; the caller's pointer keeps it alive.
void BoosterItemReleaseHandler::Report(const Booster& booster) {
    ItemObserver::FireEvent<ItemEvent::ItemBoosterActivated>(GridItemPtr(booster));
    LogGameEvent("booster_used", {{"episode_number", Episode()}, {"item_name", booster->ConfigData().ItemName}});
    _playerProgress->SaveProgress(SavePriority::Low, "Booster Used", true); // the board has changed without an event
}

// ---- dropped

bool BoosterItemReleaseHandler::BoostCase(const Booster& booster, const std::shared_ptr<CaseGridItem>& target) {
    // Only a case that is available and not OutOfItems is refused.
    if (target->Available() && target->CurrentStatus() != ItemCaseChargingStatus::OutOfItems) return false;
    target->BoostItems(booster->ConfigData().ItemOutput);
    ItemObserver::FireEvent(ItemEvent::ItemCaseBoosted);
    booster->Activate(target);
    GridDataProvider->RemoveItemFrom(booster->Coordinates, true); // its view flies to the case and then removes itself
    Report(booster);
    return true;
}

bool BoosterItemReleaseHandler::RankUp(const Booster& booster, const GridItemPtr& target) {
    auto& config = target->ConfigData();
    bool isPlain = config.ItemType == ItemCollectionGroupType::RegularItems ||
                   config.ItemType == ItemCollectionGroupType::RareItems;
    // Looked up before anything is removed, so a refusal leaves the board as it was. A rank 3 item
    // needs a rank 4 item in the same collection.
    auto* next = ItemsDataProvider->GetItemOfRankAndCollection(config.Rank + 1, config.ItemCollectionType);
    if (!isPlain || !next || target->IsAtMaxRank()) return false;
    Int2 cell = target->Coordinates;
    GridDataProvider->RemoveItemFrom(booster->Coordinates, true);
    // The cell has to be emptied first, because AddItemAt fails on a taken one.
    GridDataProvider->RemoveItemFrom(cell, true);
    GridDataProvider->AddItemAt(cell, next, true);
    ItemsDataProvider->AddToDiscovered(next);
    booster->Activate(target); // its view shows the change
    Report(booster);
    return true;
}

// ---- tapped

bool BoosterItemReleaseHandler::ActivateItem(const GridItemPtr& item) {
    auto booster = std::static_pointer_cast<BoosterGridItem>(item);
    // On the first tap false keeps the booster selected, ready for the second.
    if (!booster->PreviouslyClicked()) return false;
    auto kind = booster->ConfigData().ItemCollectionType;
    if (kind == ItemCollectionType::UnlimitedEnergyBooster) FreeEnergy(booster);
    else if (kind != ItemCollectionType::TimeSkipBoosters || !SkipTime(booster)) return false;
    booster->Activate(nullptr);
    Report(booster);
    GridDataProvider->RemoveItemFrom(booster->Coordinates);
    return true;
}

// The cases skip the time at once; the clocks on their views follow.
bool BoosterItemReleaseHandler::SkipTime(const Booster& booster) {
    auto waiting = GridDataProvider->GetGridItems<CaseGridItem>([](auto& item) {
        return item.CurrentStatus() == ItemCaseChargingStatus::OutOfItems && item.CurrentTime() > 0;
    });
    // ItemOutput counts minutes here: 30 becomes 1800 seconds for each waiting case.
    for (auto& item : waiting) item->SkipTime(float(booster->ConfigData().ItemOutput) * 60);
    if (waiting.empty())
        for (auto* board : Services::All<IGridViewDataProvider>())
            ShowTextHint("No case\nis empty", board->GetAdjustedWorldPosition(booster->Coordinates));
    return !waiting.empty();
}

void BoosterItemReleaseHandler::FreeEnergy(const Booster& booster) {
    // Nothing is credited here; the event alone carries the free period to its listeners.
    UnlimitedCurrencyData period{CurrencyType::Energy, true, float(booster->ConfigData().ItemOutput), false};
    CurrencyObserver::FireEvent<CurrencyEvent::CurrencyUnlimited>(period);
}
