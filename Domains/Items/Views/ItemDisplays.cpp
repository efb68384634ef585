#include "Domains/Data/Widgets/ItemDisplays.h"
#include "Domains/Data/Core/CommonUtils.h"
#include "Domains/Data/Core/TimeUtils.h"

const Sprite* ItemPicture(int32_t itemId) { return FindPicture("item_" + std::to_string(itemId)); }

static const char* MoneySign(int32_t itemId) {
    switch (itemId) {
    case SpecialItemIds::CoinsItemID: return "coin-150";
    case SpecialItemIds::GemsItemID: return "gem-150";
    case SpecialItemIds::EnergyItemID: return "bolt-150";
    default: return nullptr;
    }
}

void ItemDisplayUI::Created() {
    _standardPosition = _icon->GetObject().Position();
    _standardSize = _icon->GetObject().Size();
}
void ItemDisplayUI::Setup(int32_t amount, int32_t itemId) {
    if (auto* picture = ItemPicture(itemId)) _icon->SetPicture(picture);
    Setup(amount);
}
void ItemDisplayUI::Setup(const ItemRewardData& reward) {
    if (reward.ItemId == SpecialItemIds::NoAdsItemID) {
        _icon->SetPicture(FindPicture("no-ads"));
        _text->SetActive(true);
        return _text->SetText(TimeUtils::FormatHoursToTimeString(reward.Amount));
    }
    auto* sign = reward.AsCurrency ? MoneySign(reward.ItemId) : nullptr;
    if (!sign) return Setup(reward.Amount, reward.ItemId);
    _icon->SetPicture(FindPicture(sign));
    ShowAmount(reward.Amount, "");
}
void ItemDisplayUI::ShowAmount(int32_t amount, const std::string& sign) {
    if (!_text) return;
    _text->SetActive(amount > (_hideRankWhenOne ? 1 : 0));
    _text->SetText(sign + CommonUtils::FormatValues(amount, _maxDigits));
}
void ItemDisplayUI::ResetDisplay() {
    _icon->SetPicture(nullptr);
    if (_text) _text->SetText("");
}
void ItemDisplayUI::OffsetIcon(Vec2 offset, Vec2 size) {
    _icon->GetObject().SetSize(size);
    _icon->GetObject().SetPosition(_standardPosition + offset);
}

void ItemDisplayWithInfoUI::Created() {
    ItemDisplayUI::Created();
    _originalIconPosition = Icon()->GetObject().Position();
    _originalScale = Icon()->GetObject().Scale();
    if (_infoButton) Listen(_infoButton->Clicked, &ItemDisplayWithInfoUI::OnClick);
}
void ItemDisplayWithInfoUI::Setup(const ItemRewardData& reward, bool withInfo, const ItemConfig* itemConfig,
                                  InfoCallback infoCallback) {
    Setup(reward);
    _canDisplayInfo = withInfo;
    _itemConfig = itemConfig;
    _infoCallback = std::move(infoCallback);
    ShowInfoButton(withInfo);
    SetIconPositionFor(itemConfig);
}
void ItemDisplayWithInfoUI::ShowInfoButton(bool on) {
    if (_infoButton) _infoButton->SetActive(on);
}
void ItemDisplayWithInfoUI::SetIconPositionFor(const ItemConfig* config) {
    bool special = config && (dynamic_cast<const SpawningItemConfig*>(config) ||
                              config->ItemType == ItemCollectionGroupType::Boosters ||
                              config->ItemType == ItemCollectionGroupType::SpecialBoosters);
    auto& icon = Icon()->GetObject();
    icon.SetPosition(_originalIconPosition + Vec2{0, special ? _specialOffsetY : 0});
    icon.SetScale(_originalScale * (special ? _specialScale : 1));
}
void ItemDisplayWithInfoUI::OnClick() {
    if (_infoCallback && _itemConfig) _infoCallback(*_itemConfig);
}

void SelectableDisplay::Choose(const ItemRewardData& reward, std::function<void()> selectionCallback) {
    _item = reward;
    _selectionCallback = std::move(selectionCallback);
    SetSelected(false);
    UnlockSelection();
}
void SelectableDisplay::SetSelected(bool selected) {
    if (_selectables) _selectables->SetActive(selected);
    _isSelected = selected;
}
void SelectableDisplay::ToggleSelected() {
    SetSelected(!_isSelected);
    if (_selectionCallback) _selectionCallback();
}
void SelectableDisplay::LockSelection() {
    _button->SetInteractable(false);
    if (_lockUi) _lockUi->SetActive(!_isSelected);
}
void SelectableDisplay::UnlockSelection() {
    _button->SetInteractable(true);
    if (_lockUi) _lockUi->SetActive(false);
}

void SelectableItemDisplayWithInfoUI::Created() {
    ItemDisplayWithInfoUI::Created();
    Listen(_button->Clicked, [this] { ToggleSelected(); });
}
void SelectableItemDisplayWithInfoUI::Setup(const ItemRewardData& reward, bool withInfo, const ItemConfig* itemConfig,
                                            InfoCallback infoCallback, std::function<void()> selectionCallback) {
    ItemDisplayWithInfoUI::Setup(reward, withInfo, itemConfig, std::move(infoCallback));
    Choose(reward, std::move(selectionCallback));
}
void SelectableItemDisplayWithInfoUI::SetSelected(bool selected) {
    SelectableDisplay::SetSelected(selected);
    ShowInfoButton(!selected && CanDisplayInfo());
}

void NoAdsItemDisplayUI::Setup(const std::string& text) {
    Text()->SetActive(!text.empty());
    Text()->SetText(text);
}
void SelectableNoAdsItemDisplayUI::Created() {
    NoAdsItemDisplayUI::Created();
    Listen(_button->Clicked, [this] { ToggleSelected(); });
}
void SelectableNoAdsItemDisplayUI::Setup(const ItemRewardData& reward, const std::string& text,
                                         std::function<void()> selectionCallback) {
    NoAdsItemDisplayUI::Setup(text);
    Choose(reward, std::move(selectionCallback));
}

void ItemPercentageDisplay::Setup(const ItemConfig& config, const std::string& text) {
    _configData = &config;
    if (auto* picture = ItemPicture(config.ID)) _icon->SetPicture(picture);
    _text->SetText(text);
}

bool ItemViewUtils::CanShowInfo(ItemCollectionType collectionType) {
    switch (collectionType) {
    case ItemCollectionType::Box:
    case ItemCollectionType::None:
    case ItemCollectionType::Energy:
    case ItemCollectionType::Coins:
    case ItemCollectionType::Gems:
    case ItemCollectionType::Stars: return false;
    default: return true;
    }
}

COMPONENT(ItemDisplayUI)
COMPONENT(ItemDisplayWithInfoUI)
COMPONENT(SelectableItemDisplayWithInfoUI)
COMPONENT(NoAdsItemDisplayUI)
COMPONENT(SelectableNoAdsItemDisplayUI)
COMPONENT(ItemPercentageDisplay)
