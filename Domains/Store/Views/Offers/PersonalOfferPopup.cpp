/*
 * Fills the popup of a personal offer. ShowDetails sets the title, the badge and their colours
 * from the offer and its option, while ShowRewards builds the cells, spaces their row and passes
 * the full list of rewards to Sell.
 */
#include "Domains/Data/Core/ColorUtils.h"
#include "Domains/Data/Core/StringUtils.h"
#include "Domains/Data/Widgets/ItemDisplays.h"
#include "Domains/Store/Views/Offers/OfferPopup.h"
#include "engine/scene/Layout.h"

namespace {

// The space between the cells depends on their number.
struct LayoutCountSpacingPair {
    int32_t Count = 0;
    float Space = 0;
    FIELDS(Count, Space)
};

// The whole offer for one price.
class PersonalOfferPopup : public BaseOfferPopup {
public:
    PopupType Type() const override { return PopupType::PersonalOffer; }
    DESIGN(BaseOfferPopup, _titleText, _badge, _badgeText, _layoutConfigs)

private:
    OfferType Kind() const override { return OfferType::Personal; }
    void ShowDetails(const OfferConfig& offer, const OfferOptionSetting& option) override {
        _titleText->SetText(offer.OfferTitle);
        _badge->SetActive(!option.BadgeText.empty());
        _badgeText->SetText(option.BadgeText);
        if (auto colour = ColorUtils::ParseColor(offer.BadgeTextColor)) _badgeText->SetTint(*colour);
        // One stroke colour edges both labels, on layers 0 and 1. If the text can't be parsed as a
        // colour, both keep the edge they have.
        for (auto& text : {_badgeText, _titleText})
            if (auto edge = ColorUtils::ParseColor(offer.BadgeStrokeColor))
                for (size_t layer : {0, 1}) text->SetLayerColor(layer, *edge);
    }
    void ShowRewards(const std::vector<ItemRewardData>& rewards) override {
        for (auto& reward : rewards) {
            // Tested before the item lookup because this amount is a number of hours and is shown
            // as a time, not as a count.
            if (reward.ItemId == SpecialItemIds::NoAdsItemID) {
                auto cell = MakeCell<NoAdsItemDisplayUI>("offers/no-ads", reward);
                cell->Setup(StringUtils::ToUpper(TimeUtils::FormatHoursToTimeString(reward.Amount)));
            } else if (auto* item = _items->GetItem(reward.ItemId)) {
                auto cell = MakeCell<ItemDisplayWithInfoUI>("offers/thing", reward);
                cell->Setup(reward, !reward.AsCurrency && ItemViewUtils::CanShowInfo(item->ItemCollectionType), item,
                            [this](const ItemConfig& thing) { ShowInfo(thing); });
            }
        }
        _things->Get<Layout>()->SetSpacing(SpacingFor(int32_t(rewards.size())));
        Sell(rewards);
    }
    float SpacingFor(int32_t count) const { // finds the spacing for the nearest number in the list
        // The smallest distance wins, and a tie goes to the pair that comes first in the list.
        // With pairs for 2, 4 and 6 cells, a count of 5 is 1 away from both 4 and 6, so it takes
        // the space for 4.
        auto distance = [=](auto& pair) { return std::abs(pair.Count - count); };
        auto nearest = std::ranges::min_element(_layoutConfigs, {}, distance);
        return nearest == _layoutConfigs.end() ? 0 : nearest->Space;
    }

    Ref<Label> _titleText, _badgeText;
    Ref<Object> _badge;
    std::vector<LayoutCountSpacingPair> _layoutConfigs;
};
COMPONENT(PersonalOfferPopup)

} // namespace
