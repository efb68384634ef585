#include "Domains/Items/Views/ItemDescriptionDisplay.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Data/Tutorial/TutorialFlags.h"
#include "Domains/Data/UI/Hints.h"
#include "engine/core/Format.h"
#include "engine/scene/Motions.h"

void ItemDescriptionDisplay::Created() {
    DetailsUI::Created();
    Listen(_sellButton->Clicked, &ItemDescriptionDisplay::OnClickSellButton);
    Listen(_unmergeButton->Clicked, &ItemDescriptionDisplay::Unmerge);
    Listen(_undoButton->Clicked, &ItemDescriptionDisplay::UndoSale);
}

void ItemDescriptionDisplay::Select(const GridItemPtr& item) {
    _soldDetails.reset();
    _salePause.Stop();
    _fullBoard.Stop();
    _fullBoardButton->SetActive(false);
    _undoButton->SetActive(false);
    _currentGridItem = item;
    ShowButtons(*item);
    SetActive(true);
}
void ItemDescriptionDisplay::Unselect() {
    _soldDetails.reset();
    _currentGridItem = nullptr;
    DetailsUI::Unselect();
}

static const char* HintFor(const ItemConfig& config) {
    switch (config.ItemCollectionType) {
    case ItemCollectionType::CaseBoosters: return "(drag over empty cases)";
    case ItemCollectionType::ItemRankBooster: return "(MERGE WITH ANOTHER ITEM)";
    case ItemCollectionType::TimeSkipBoosters:
    case ItemCollectionType::UnlimitedEnergyBooster: return "(DOUBLE TAP TO ACTIVATE)";
    default:
        if (config.ItemDepartmentType != ItemDepartmentType::Currency) return "";
        return dynamic_cast<const SpawningItemConfig*>(&config) ? "(TAP TO OPEN)" : "(DOUBLE TAP TO COLLECT)";
    }
}

// The first lessons allow no sale, unless it is the only way to go on.
bool ItemDescriptionDisplay::MaySell() const {
    return !TutorialFlags::BlockSaleAndUnmerge ||
           (_gridDataProvider->IsGridFull() && !_gridDataProvider->AreAnyMergesAvailable());
}

void ItemDescriptionDisplay::ShowButtons(const BaseGridItem& item) {
    auto& config = item.ConfigData();
    int32_t value = _itemsDataProvider->GetValueForItem(config.ID);
    std::string hint = HintFor(config);
    bool ordinary = hint.empty() && config.ItemType != ItemCollectionGroupType::CaseItems && MaySell();
    _descriptionDetails->SetText(hint);
    _descriptionDetails->SetActive(!hint.empty());
    bool isForSale = value > 0 && item.TaskReadyStatus() == ItemTaskReadyStatus::NotReady;
    // A hidden button keeps its place. Otherwise "Split" would be there, under a finger that goes on selling.
    _sellButton->SetActive(ordinary);
    _sellButton->GetObject().SetHidden(!isForSale);
    _unmergeButton->SetActive(ordinary && config.Rank != 1 && config.UnmergeGemsCost > 0);
    _coinValueText->SetText(Format("Sell %d", int(value)));
    _unmergeValue->SetText(Format("Split %u", config.UnmergeGemsCost));
}

void ItemDescriptionDisplay::OnClickSellButton() {
    if (_salePause.Active()) return PauseSales();
    auto item = _currentGridItem;
    if (!item || _soldDetails) return;
    _soldDetails = ItemLocationData::Of(item);
    _fullBoard.Stop();
    for (auto* part : {&_sellButton->GetObject(), &_unmergeButton->GetObject(), &*_fullBoardButton})
        part->SetActive(false);
    _undoButton->SetActive(true);
    Play(Motion("pop", _undoButton));
    SfxManager::PlayClip(_sellSound);
    ItemObserver::FireEvent<ItemEvent::ItemSold>(item);
}

// If the item returns, it is selected, and "Sell" replaces the undo button. A finger that goes on tapping there
// must not sell the item again. If there is no room or too few coins, the undo button stays.
void ItemDescriptionDisplay::UndoSale() {
    if (auto sold = _soldDetails) ItemObserver::FireEvent<ItemEvent::ItemSoldUndo>(*sold);
    PauseSales();
}
void ItemDescriptionDisplay::PauseSales() {
    _salePause = After(RealSeconds(0.6f), [] {});
}

void ItemDescriptionDisplay::Unmerge() {
    auto item = _currentGridItem;
    if (!item) return;
    if (_gridDataProvider->IsGridFull()) return AnimateFullBoard();
    switch (_itemsDataProvider->CanUnmerge(&item->ConfigData())) {
    case ItemUnmergeStatus::Success: return ItemObserver::FireEvent<ItemEvent::ItemUnmerge>(item);
    case ItemUnmergeStatus::NoEnoughGems:
        return ShowNotEnough(CurrencyType::Gems, _unmergeButton->GetObject().WorldPosition());
    case ItemUnmergeStatus::FullBoard: return AnimateFullBoard();
    case ItemUnmergeStatus::WrongFormat: return;
    }
}

void ItemDescriptionDisplay::AnimateFullBoard() {
    for (auto* board : Services::All<IGridView>()) board->TriggerFullBoard(true, "unmerge");
    if (_fullBoard.Active()) return;
    ShowFullBoard(true);
    _fullBoard = After(GameSeconds(1), [this] { ShowFullBoard(false); });
}
void ItemDescriptionDisplay::ShowFullBoard(bool full) {
    _unmergeButton->SetActive(!full);
    _fullBoardButton->SetActive(full);
    Play(Motion("buttonPunch", full ? _fullBoardButton : Ref<Object>(&_unmergeButton->GetObject())));
}
void ItemDescriptionDisplay::FullBoardTutorial() {
    SetActive(true);
    _sellButton->SetActive(false);
    _descriptionDetails->SetActive(false);
    ShowFullBoard(true);
}
COMPONENT(ItemDescriptionDisplay)
