#include "Domains/Items/Views/ItemDescriptionUI.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Data/UI/StandInHint.h"
#include "Domains/Data/UI/UIEvents.h"
#include "engine/core/Format.h"
#include "engine/scene/Motions.h"

void ItemDescriptionUI::Created() {
    ItemObserver::AddListener<ItemEvent::ItemTap>(this, &ItemDescriptionUI::ShowItemDetails);
    Listen(_sellButton->Clicked, &ItemDescriptionUI::OnClickSellButton);
    Listen(_unmergeButton->Clicked, &ItemDescriptionUI::Unmerge);
    Listen(_undoButton->Clicked, &ItemDescriptionUI::UndoSale);
    Listen(_info->Clicked, &ItemDescriptionUI::ShowDetails);
    ShowItemDetails(nullptr);
}

void ItemDescriptionUI::ShowItemDetails(const GridItemPtr& item) {
    if (!item && _soldDetails) return;
    _soldDetails.reset();
    _undoButton->SetActive(false);
    _soldItem->SetActive(false);
    _details->SetActive(bool(item));
    _firstText->SetActive(!item);
    if (item) Describe(*item);
    if (item != _currentGridItem) Play(Motion("textChanges", item ? _details : _firstText));
    _currentGridItem = item;
}

void ItemDescriptionUI::Describe(const BaseGridItem& item) {
    auto& config = item.ConfigData();
    _icon->SetPicture(FindPicture(Format("item_%d", config.ID)));
    _itemNameText->SetText(config.DisplayName);
    _itemDetailsText->SetText(
        Format("%s #%d/%d", config.CollectionDisplayName.c_str(), int(config.Rank), int(item.MaxRank())));
    ShowButtons(item);
}

static const char* HintFor(const ItemConfig& config) {
    switch (config.ItemCollectionType) {
    case ItemCollectionType::CaseBoosters: return "(drag over empty cases)";
    case ItemCollectionType::ItemRankBooster: return "(MERGE WITH ANOTHER ITEM)";
    case ItemCollectionType::TimeSkipBoosters:
    case ItemCollectionType::UnlimitedEnergyBooster: return "(DOUBLE TAP TO ACTIVATE)";
    default: return config.ItemDepartmentType == ItemDepartmentType::Currency ? "(DOUBLE TAP TO COLLECT)" : "";
    }
}

void ItemDescriptionUI::ShowButtons(const BaseGridItem& item) {
    auto& config = item.ConfigData();
    int32_t value = _itemsDataProvider->GetValueForItem(config.ID);
    std::string hint = HintFor(config);
    bool ordinary = hint.empty() && config.ItemType != ItemCollectionGroupType::CaseItems;
    _descriptionDetails->SetText(hint);
    _descriptionDetails->SetActive(!hint.empty());
    _sellButton->SetActive(ordinary && value > 0 && item.TaskReadyStatus() == ItemTaskReadyStatus::NotReady);
    _unmergeButton->SetActive(ordinary && config.Rank != 1 && config.UnmergeGemsCost > 0);
    _coinValueText->SetText(Format("Sell %d", int(value)));
    _unmergeValue->SetText(Format("Split %u", config.UnmergeGemsCost));
}

void ItemDescriptionUI::OnClickSellButton() {
    auto item = _currentGridItem;
    if (!item) return;
    _soldDetails = ItemLocationData::Of(item);
    _sellButton->SetActive(false);
    _unmergeButton->SetActive(false);
    _undoButton->SetActive(true);
    Play(Motion("pop", _undoButton));
    _itemDetailsText->SetText("");
    _soldItem->SetActive(true);
    SfxManager::PlayClip(_sellSound);
    ItemObserver::FireEvent<ItemEvent::ItemSold>(item);
}

// The item that comes back is selected, and that ends the offer. One that is refused stays.
void ItemDescriptionUI::UndoSale() {
    if (auto sold = _soldDetails) ItemObserver::FireEvent<ItemEvent::ItemSoldUndo>(*sold);
}

void ItemDescriptionUI::Unmerge() {
    static constexpr float TimeToSee = 0.4f; // what came out could be split too, by a tap that was not meant for it
    if (!_currentGridItem || _splitting.Active()) return;
    auto status = _itemsDataProvider->CanUnmerge(&_currentGridItem->ConfigData());
    if (status == ItemUnmergeStatus::WrongFormat) return;
    const char* refusal = _gridDataProvider->IsGridFull()             ? "FULL BOARD"
                          : status == ItemUnmergeStatus::NoEnoughGems ? "NOT ENOUGH GEMS"
                                                                      : nullptr;
    if (!refusal) {
        _splitting = After(RealSeconds(TimeToSee), [] {});
        return ItemObserver::FireEvent<ItemEvent::ItemUnmerge>(_currentGridItem);
    }
    UiEventsObserver::FireEvent<UIEvents::UiShowTextHint>(
        UiHintEventData{refusal, _unmergeButton->GetObject().WorldPosition()});
}

void ItemDescriptionUI::ShowDetails() {
    if (!_currentGridItem) return;
    if (ShowHintInPlaceOf(PopupType::ItemDetails, "COMING\nSOON!", _info->GetObject().WorldPosition())) return;
    ShowItemInfo(*_popupManager, _currentGridItem->Id());
}
COMPONENT(ItemDescriptionUI)
