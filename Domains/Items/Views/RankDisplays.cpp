#include "Domains/Data/Widgets/RankDisplays.h"
#include "Domains/Data/Widgets/ItemDisplays.h"

void ItemRankDisplay::Created() {
    if (_itemInfoButton) Listen(_itemInfoButton->Clicked, &ItemRankDisplay::OnClick);
}
void ItemRankDisplay::Init(int32_t rank, int32_t itemId, bool discovered) {
    _id = itemId;
    _value = rank;
    if (_rankText) _rankText->SetText(rank < 1 ? "" : std::to_string(rank));
    if (auto* picture = ItemPicture(itemId)) _icon->SetPicture(picture);
    _icon->SetFlash(discovered ? 0 : 1);
    _icon->SetTint(discovered ? Color{} : _hiddenTint);
    for (auto& part : _questionMark) part->SetActive(!discovered);
}
void ItemRankDisplay::ToggleArrow(bool active) {
    if (_arrow) _arrow->SetActive(active);
}
void ItemRankDisplay::ToggleCrown(bool active) {
    if (_crown) _crown->SetActive(active);
}
void ItemRankDisplay::ToggleInfoButton(int32_t id) {
    _id = id;
    _itemInfoButton->SetActive(true);
}
void ItemRankDisplay::OnClick() { ShowItemInfo(*_popupManager, _id); }

void UnmergeDetailsUI::Init(const ItemConfig& input, const ItemConfig* output) {
    _input->Init(input.Rank, input.ID, true);
    SetActive(output);
    if (output) _output->Init(output->Rank, output->ID, true);
}

bool ItemsDisplayParent::Add(const ItemConfig& item) {
    if (ItemCount() >= _maxItems) return false;
    auto cell = Instantiate<ItemRankDisplay>(_prefab, &GetObject());
    cell->Init(0, item.ID, true);
    cell->ToggleInfoButton(item.ID);
    _spawnedItems.push_back(cell);
    return true;
}
void ItemsDisplayParent::Clear() {
    for (auto& cell : _spawnedItems) Destroy(cell);
    _spawnedItems.clear();
}
void ItemsDisplayParent::SortUiById() {
    std::ranges::sort(_spawnedItems, {},
                      [](auto& cell) { return std::pair(cell->ID(), cell->GetObject().SiblingIndex()); });
    for (auto& cell : _spawnedItems) cell->GetObject().MoveToLast(); // the row's title comes first
}

bool ItemDisplayParentGrid::Add(const ItemConfig& item) {
    bool added = ItemsDisplayParent::Add(item);
    Padding margins = _gridLayout->Margins();
    margins.Left = ItemCount() == 1 ? _paddingLeftLarge : ItemCount() == 2 ? _paddingLeftSmall : 0;
    _gridLayout->SetMargins(margins);
    return added;
}

void RankDetailsGridUI::Init(const ItemConfigs& items, const ItemConfig& selectedItem) {
    while (_items.size() < items.size())
        _items.push_back(Instantiate<ItemRankDisplay>(_itemRankDisplayPrefab, &GetObject()));
    for (size_t i = 0; i < _items.size(); ++i) {
        auto& cell = _items[i];
        cell->SetActive(i < items.size());
        if (i >= items.size()) continue;
        bool selected = items[i]->ID == selectedItem.ID, last = i + 1 == items.size();
        bool discovered = selected || _itemsDataProvider->CheckIfDiscovered(items[i]);
        cell->Init(items[i]->Rank, items[i]->ID, discovered);
        cell->Select(selected);
        cell->ToggleArrow((i + 1) % RowLength && !last);
        cell->ToggleCrown(last && discovered);
    }
}

COMPONENT(ItemRankDisplay)
COMPONENT(UnmergeDetailsUI)
COMPONENT(ItemsDisplayParent)
COMPONENT(ItemDisplayParentGrid)
COMPONENT(RankDetailsGridUI)
