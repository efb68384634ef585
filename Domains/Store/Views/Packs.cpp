/*
 * Fills the store's sections for coins, gems and bundles. Opening a section reads the current
 * configuration from StoreDataProvider and hands one setting to each pack or bundle, so opening it
 * again refreshes what is there. CurrencyPackUI creates its packs when it first needs them and
 * keeps them, while BundleParentUI fills the bundle views it was designed with. A CurrencyItemPack
 * then goes on by itself: it chooses between video and price again whenever a video ends or the
 * availability of videos changes.
 */
#include "Domains/Data/Assets/AddressableUiImage.h"
#include "Domains/Data/Core/CommonUtils.h"
#include "Domains/Data/Widgets/ItemDisplays.h"
#include "Domains/Data/Widgets/RewardedAdButton.h"
#include "Domains/Store/FreeGems.h"
#include "Domains/Store/StoreContents.h"
#include "Domains/Store/Views/StoreViews.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Moves.h"
#include "engine/scene/Pointer.h"

namespace {

// ---- coins and gems

// One pack of coins or gems. The smallest pack of gems may give a few for a video instead. After the video, its button
// stays for a while, greyed out, so that a second tap doesn't become a payment. Then the price appears, unless another
// video is ready.
class CurrencyItemPack : public Component {
public:
    void Design(const std::string& ground, const std::string& picture) {
        _ground->SetPicture(FindPicture(ground));
        _icon->Show(picture);
    }
    void Setup(const CurrencyOfferSetting& setting) {
        _setting = setting;
        // Show leaves the button as it is while this is true and no video is ready. Clearing it
        // and stopping the timer lets a refreshed pack choose anew, without a price switch left
        // over from an earlier video.
        _isForVideo = false;
        _priceComes.Stop();
        Show();
    }
    void Created() override {
        Listen(_rvButton->Watched, [this] {
            ReportToStore(StoreEngagementType::RewardedVideo);
            AwaitVideo();
        });
        Listen(_rvButton->BrokenOff, &CurrencyItemPack::AwaitVideo);
        Listen(_rvButton->AvailabilityChanged, [this](bool) { Show(); });
    }
    DESIGN(Component, _ground, _icon, _reward, _buy, _rvButton)

private:
    // There are three outcomes: a ready video is offered, a pack that isn't showing the video
    // button gets its price, and otherwise nothing changes. The last case keeps the greyed button
    // in place after a video until _priceComes calls ShowPrice directly.
    void Show() {
        auto* video = _freeGems->InPlaceOf(_setting);
        if (video && _rvButton->IsAvailable()) ShowVideo(*video);
        else if (!_isForVideo) ShowPrice();
    }
    void AwaitVideo() {
        static constexpr float SecondsToPrice = 3;
        // The lock and the timer have to come before Show, because ShowVideo undoes both if
        // another video is ready at once. If one becomes ready after 2 of the 3 seconds,
        // AvailabilityChanged leads to ShowVideo, too, and the price doesn't appear.
        _rvButton->GetObject().SetLocked(true);
        _priceComes = After(RealSeconds(SecondsToPrice), [this] { ShowPrice(); });
        Show();
    }
    void ShowVideo(const RVCurrencyOfferSetting& video) {
        _priceComes.Stop();
        // The lambda holds its own copy of the offer, because it runs after this call, when the
        // reference may no longer be valid.
        _rvButton->Promise([gems = _freeGems, video](Vec2 from) { gems->Grant(video, from); });
        _rvButton->GetObject().SetLocked(false);
        SetButton(true);
        _reward->SetText(CommonUtils::FormatThousands(video.GemsReward));
    }
    void ShowPrice() {
        SetButton(false);
        _reward->SetText(CommonUtils::FormatThousands(_setting.Reward));
    }
    void SetButton(bool isForVideo) {
        // Taps are held back only if the kind of button really changes, so a repeated Show with
        // the same result doesn't block the player. Setup clears _isForVideo first, so a refresh
        // that ends with a video counts as a change.
        if (std::exchange(_isForVideo, isForVideo) != isForVideo) Pointer::LockBriefly();
        _rvButton->SetActive(isForVideo);
        _buy->SetActive(!isForVideo);
        _buy->Setup(_setting.OfferName); // hides or shows the coupon's discount, too
    }

    CurrencyOfferSetting _setting;
    bool _isForVideo = false;
    Running _priceComes;
    Ref<Image> _ground;
    Ref<AddressableUiImage> _icon;
    Ref<Label> _reward;
    Ref<InAppStoreButton> _buy;
    Ref<RewardedAdButton> _rvButton;
    Inject<FreeGems> _freeGems;
};
COMPONENT(CurrencyItemPack)

// All packs of one currency, the smallest first.
class CurrencyPackUI : public Component, public IStoreSection {
public:
    void Open() override {
        auto& config = _store->Config().CurrencyPacksConfiguration;
        auto& settings = _currencyType == CurrencyType::Coins ? config.CoinsOfferSettings : config.GemsOfferSettings;
        for (size_t i = 0; i < settings.size() && i < MostPacks; ++i) {
            // The index equals the number of packs only when the next one is missing, so packs are
            // created once and in order. With three settings, the first Open creates "pack1" to
            // "pack3", and the next Open only calls Setup on them. Pictures are numbered from 1 as
            // well.
            if (i == _packs.size()) {
                _packs.push_back(Instantiate<CurrencyItemPack>("shop/pack", _row));
                _packs[i]->Design(_ground, _picture + std::to_string(i + 1));
                _packs[i]->GetObject().Name = "pack" + std::to_string(i + 1);
            }
            _packs[i]->Setup(settings[i]);
        }
    }
    DESIGN(Component, _currencyType, _ground, _picture, _row)

private:
    static constexpr size_t MostPacks = 4; // there are pictures for four
    CurrencyType _currencyType{};
    std::string _ground, _picture; // _picture: the name without its number
    Ref<Object> _row;
    std::vector<Ref<CurrencyItemPack>> _packs;
    Inject<StoreDataProvider> _store;
};
COMPONENT(CurrencyPackUI)

// ---- bundles

class BundleItemUI : public Component {
public:
    void Created() override {
        _ground->SetPicture(FindPicture(_niche));
        _drawing->Show(_picture);
    }
    void Setup(const StoreBundleSettings& setting) {
        _buy->Setup(setting.OfferName);
        // Setup runs at each opening of the store, so the old cells have to go first or the
        // rewards would pile up.
        DestroyChildren(_content);
        for (auto& reward : StoreContents::ContentOf(setting)) {
            auto cell = Instantiate<ItemDisplayUI>(reward.AsCurrency ? "shop/money" : "shop/thing", _content);
            cell->Setup(reward);
            // Comes after the cell's own Setup so that this text is the one that stays.
            if (reward.AsCurrency) cell->Text()->SetText(CommonUtils::FormatThousands(reward.Amount));
        }
    }
    DESIGN(Component, _niche, _picture, _ground, _drawing, _content, _buy)

private:
    std::string _niche, _picture;
    Ref<Image> _ground;
    Ref<AddressableUiImage> _drawing;
    Ref<Object> _content;
    Ref<InAppStoreButton> _buy;
};
COMPONENT(BundleItemUI)

// Two bundles, and two more after a tap on the button.
class BundleParentUI : public Component, public IStoreSection {
public:
    void Created() override {
        Listen(_toggleButton->Clicked, [this] { ToggleBundles(true); });
    }
    void Open() override {
        auto& settings = _store->Config().StoreBundlesConfiguration.BundleSettings;
        // Settings beyond the number of views are not shown. Views beyond the number of settings
        // are not filled, and ToggleBundles hides them.
        for (size_t i = 0; i < settings.size() && i < _bundles.size(); ++i) _bundles[i]->Setup(settings[i]);
        ToggleBundles(false);
    }
    DESIGN(Component, _toggleButton, _yPanelSize, _bundles)

private:
    static constexpr size_t AlwaysShown = 2;

    // With four views and three settings, folding shows the first two and the button, and
    // unfolding shows three and hides the button. With two settings or fewer the button stays
    // hidden, as there is nothing to unfold.
    void ToggleBundles(bool all) {
        size_t count = _store->Config().StoreBundlesConfiguration.BundleSettings.size();
        for (size_t i = 0; i < _bundles.size(); ++i) _bundles[i]->SetActive(i < count && (all || i < AlwaysShown));
        _toggleButton->SetActive(!all && count > AlwaysShown);
        // Only unfolding is animated. Folding happens while the section opens, so it sets the
        // height at once.
        if (all) Play(HeightTo(this, _yPanelSize.Y, 0.2f).Ease(Ease::OutSine).Real());
        else GetObject().SetSize({GetObject().Size().X, _yPanelSize.X});
    }

    Ref<Button> _toggleButton;
    Vec2 _yPanelSize; // folded, unfolded
    std::vector<Ref<BundleItemUI>> _bundles;
    Inject<StoreDataProvider> _store;
};
COMPONENT(BundleParentUI)

} // namespace
