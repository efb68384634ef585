#pragma once
#include "Domains/Data/Items/Interfaces/IItemInfoDisplay.h"
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
#include "engine/scene/Button.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Widgets/Image.h"
#include "engine/scene/Widgets/Label.h"

// One rank of a collection. Things that the player hasn't had yet are dark shapes with a question mark.
class ItemRankDisplay : public Component, IItemInfoDisplay {
public:
    void Init(int32_t rank, int32_t itemId, bool discovered); // rank 0: shows no number
    void ToggleArrow(bool active);                            // points at the next rank
    void ToggleCrown(bool active);                            // marks the last rank
    void ToggleInfoButton(int32_t id);
    void Select(bool on) { _selectorGraphic->SetActive(on); }
    int32_t ID() const { return _id; }
    int32_t Value() const { return _value; }

    void Created() override;
    DESIGN(Component, _questionMark, _icon, _rankText, _selectorGraphic, _arrow, _crown, _itemInfoButton, _hiddenTint)

private:
    void OnClick();

    std::vector<Ref<Object>> _questionMark;       // shown only for unknown things
    Ref<Object> _selectorGraphic, _arrow, _crown; // only the icon is required
    Ref<Image> _icon;
    Ref<Label> _rankText;
    Ref<Button> _itemInfoButton;
    Color _hiddenTint = Color::Hex(0xA98CC8);
    int32_t _id = 0, _value = 0;
    Inject<IPopupManager> _popupManager;
};

// Shows what a thing is split into.
class UnmergeDetailsUI : public Component {
public:
    void Init(const ItemConfig& input, const ItemConfig* output);
    DESIGN(Component, _input, _output)

private:
    Ref<ItemRankDisplay> _input, _output;
};

// A row of things, each with an info button.
class ItemsDisplayParent : public Component {
public:
    virtual bool Add(const ItemConfig& item); // false if the row is full
    void Clear();
    void SortUiById();
    int32_t ItemCount() const { return int32_t(_spawnedItems.size()); }
    DESIGN(Component, _prefab, _maxItems)

private:
    std::string _prefab = "items/source";
    int32_t _maxItems = 5;
    std::vector<Ref<ItemRankDisplay>> _spawnedItems;
};

// A row that moves one or two things towards the middle.
class ItemDisplayParentGrid : public ItemsDisplayParent {
public:
    bool Add(const ItemConfig& item) override;
    DESIGN(ItemsDisplayParent, _paddingLeftLarge, _paddingLeftSmall, _gridLayout)

private:
    float _paddingLeftLarge = 160, _paddingLeftSmall = 80; // the space on the left, for one thing and for two
    Ref<Layout> _gridLayout;
};

// All ranks of a collection, four in a row.
class RankDetailsGridUI : public Component {
public:
    void Init(const ItemConfigs& items, const ItemConfig& selectedItem);
    DESIGN(Component, _itemRankDisplayPrefab)

private:
    static constexpr size_t RowLength = 4;
    std::string _itemRankDisplayPrefab = "items/rank";
    std::vector<Ref<ItemRankDisplay>> _items; // reused for the next collection
    Inject<IItemsDataProvider> _itemsDataProvider;
};
