#pragma once
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Interfaces/ISelectableItem.h"
#include "engine/scene/Button.h"
#include "engine/scene/Widgets/Image.h"
#include "engine/scene/Widgets/Label.h"

const Sprite* ItemPicture(int32_t itemId); // null if it has no picture

// Shows a thing and its amount outside of the board, in lists of rewards, prices or needs. Template: `widgets/cell`.
class ItemDisplayUI : public Component {
public:
    void Setup(int32_t amount, int32_t itemId);
    void Setup(const ItemConfig& config) { Setup(1, config.ID); }
    void Setup(const ItemRewardData& reward); // currencies show their sign and a plain number
    void Setup(int32_t amount) { ShowAmount(amount, _countSign); }
    void ResetDisplay();
    void ResetSize() { OffsetIcon({}, _standardSize); }
    void OffsetIcon(Vec2 offset, Vec2 size);
    Ref<Label> Text() const { return _text; }
    Ref<Image> Icon() const { return _icon; }

    void Created() override;
    DESIGN(Component, _text, _icon, _maxDigits, _hideRankWhenOne, _countSign)

private:
    void ShowAmount(int32_t amount, const std::string& sign);

    Ref<Label> _text; // may be none
    Ref<Image> _icon;
    int32_t _maxDigits = 4;
    bool _hideRankWhenOne = false;
    std::string _countSign; // shown before the number: "x"
    Vec2 _standardPosition, _standardSize;
};

// Also has an info button, which shows the thing's details.
class ItemDisplayWithInfoUI : public ItemDisplayUI {
public:
    using InfoCallback = std::function<void(const ItemConfig&)>;
    using ItemDisplayUI::Setup;
    void Setup(const ItemRewardData& reward, bool withInfo, const ItemConfig* itemConfig, InfoCallback infoCallback);
    bool CanDisplayInfo() const { return _canDisplayInfo; }

    void Created() override;
    DESIGN(ItemDisplayUI, _infoButton, _specialScale, _specialOffsetY)

protected:
    void ShowInfoButton(bool on);

private:
    void SetIconPositionFor(const ItemConfig* config);
    void OnClick();

    Ref<Button> _infoButton;                          // may be none
    float _specialScale = 0.9f, _specialOffsetY = -2; // for special things, whose pictures are larger
    Vec2 _originalIconPosition, _originalScale;
    bool _canDisplayInfo = false;
    const ItemConfig* _itemConfig = nullptr;
    InfoCallback _infoCallback;
};

// The common part of the two kinds of cells that players can choose.
class SelectableDisplay : public ISelectableItem {
public:
    bool IsSelected() const override { return _isSelected; }
    const ItemRewardData& Item() const override { return _item; }
    void LockSelection() override;
    void UnlockSelection() override;

protected:
    void Choose(const ItemRewardData& reward, std::function<void()> selectionCallback);
    void ToggleSelected();
    virtual void SetSelected(bool selected);

    Ref<Object> _selectables, _lockUi; // may be none
    Ref<Button> _button;

private:
    std::function<void()> _selectionCallback;
    bool _isSelected = false;
    ItemRewardData _item;
};

class SelectableItemDisplayWithInfoUI : public ItemDisplayWithInfoUI, public SelectableDisplay {
public:
    void Setup(const ItemRewardData& reward, bool withInfo, const ItemConfig* itemConfig, InfoCallback infoCallback,
               std::function<void()> selectionCallback);
    void Created() override;
    DESIGN(ItemDisplayWithInfoUI, _selectables, _lockUi, _button)

private:
    void SetSelected(bool selected) override;
};

// Time without ads as a reward. Its picture is in the template.
class NoAdsItemDisplayUI : public ItemDisplayUI {
public:
    void Setup(const std::string& text);
};

class SelectableNoAdsItemDisplayUI : public NoAdsItemDisplayUI, public SelectableDisplay {
public:
    void Setup(const ItemRewardData& reward, const std::string& text, std::function<void()> selectionCallback);
    void Created() override;
    DESIGN(NoAdsItemDisplayUI, _selectables, _lockUi, _button)
};

// Shows a thing with any text, like its odds.
class ItemPercentageDisplay : public Component {
public:
    void Setup(const ItemConfig& config, const std::string& text);
    const ItemConfig* ConfigData() const { return _configData; }
    void SetIconOffset(Vec2 offset) { _icon->GetObject().SetPosition(_iconPosition + offset); }
    void Created() override { _iconPosition = _icon->GetObject().Position(); }
    DESIGN(Component, _icon, _text)

private:
    Ref<Image> _icon;
    Ref<Label> _text;
    const ItemConfig* _configData = nullptr;
    Vec2 _iconPosition;
};

struct ItemViewUtils {
    static bool CanShowInfo(ItemCollectionType collectionType); // currencies have no details
};
