#include "Domains/Items/Views/ItemDescriptionUI.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Data/Widgets/ItemDisplays.h"
#include "engine/core/Format.h"
#include "engine/scene/Motions.h"

void ItemDescriptionUI::Created() {
    ItemObserver::AddListener<ItemEvent::ItemTap>(this, &ItemDescriptionUI::ShowItemDetails);
    ItemObserver::AddListener<ItemEvent::ItemSold>(this, &ItemDescriptionUI::SoldItem);
    Listen(_firstTextButton->Clicked, [this] {
        if (_currentGridItem) ShowItemInfo(*_popupManager, _currentGridItem->Id());
    });
    Listen(_popupManager->OnPopupEvent, [this](PopupType popup, bool) {
        if (popup == PopupType::ItemDetails && _currentGridItem) ShowRewardBadge();
    });
    ShowItemDetails(nullptr);
}

void ItemDescriptionUI::ShowItemDetails(const GridItemPtr& item) {
    if (!item && _itemDescriptionDisplay->IsAtUndoState()) return;
    bool isCase = dynamic_cast<CaseGridItem*>(item.get());
    if (!item || isCase) _itemDescriptionDisplay->Unselect();
    else _itemDescriptionDisplay->Select(item);
    if (isCase) _caseDescriptionDisplay->Select(item);
    else _caseDescriptionDisplay->Unselect();

    _textsParent->SetActive(bool(item));
    _firstText->SetActive(!item);
    if (item != _currentGridItem) Play(Motion("textChanges", item ? _textsParent : _firstText));
    _currentGridItem = item;
    if (item) Describe(*item);
}

void ItemDescriptionUI::Describe(const BaseGridItem& item) {
    auto& config = item.ConfigData();
    _soldItem->SetActive(false);
    _icon->SetPicture(ItemPicture(config.ID));
    _itemNameText->SetText(config.DisplayName);
    _itemDetailsText->SetText(
        Format("%s #%d/%d", config.CollectionDisplayName.c_str(), int(config.Rank), int(item.MaxRank())));
    ShowRewardBadge();
}

void ItemDescriptionUI::ShowRewardBadge() {
    auto collection = _currentGridItem->ConfigData().ItemCollectionType;
    _rewardBadge->SetActive(_itemsDataProvider->GetRewardToCollect(collection));
}

void ItemDescriptionUI::SoldItem(const GridItemPtr& item) {
    _soldItem->SetActive(true);
    _soldFor->SetText(Format("Sold for %d", int(_itemsDataProvider->GetValueForItem(item->Id()))));
    _itemDetailsText->SetText("");
}
COMPONENT(ItemDescriptionUI)
