/*
 * Handles the three footer buttons of the board screen. The shop button first asks its feature
 * lock, the explanation opens directly, and tidying passes several checks before its popup
 * appears. Where tidying can't start, a short hint at the button says why.
 */
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"
#include "Domains/Data/Mediation/IConsentManager.h"
#include "Domains/Data/Mediation/IMediationManager.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Scene/ScreenType.h"
#include "Domains/Data/Store/IStoreViewState.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "Domains/Data/Tasks/INeededItems.h"
#include "Domains/Data/UI/Hints.h"
#include "Domains/Data/Widgets/FeatureLockUi.h"

static void ShowHint(const std::string& text, Ref<Button> button) {
    ShowTextHint(text, button->GetObject().WorldPosition());
}

namespace {

// The buttons in the footer for the shop, the explanation of the game and tidying up.
class BoardFooterView : public Component {
public:
    void Created() override {
        // Keeps one lock per feature; if two name the same feature, the later one counts.
        for (auto& lock : _featureLockUi) _locksMap[lock->FeatureType()] = lock;
        Listen(_shopButton->Clicked, &BoardFooterView::OpenShopPopup);
        Listen(_howToPlayButton->Clicked, &BoardFooterView::OpenHowToPlayPopup);
        Listen(_tidyButton->Clicked, &BoardFooterView::OpenTidyUp);
    }
    DESIGN(Component, _shopButton, _howToPlayButton, _tidyButton, _featureLockUi)

private:
    // Returns true when the click may go on, which includes features without a lock here. A locked
    // one bounces its lock and stops the click.
    bool TryClickLockedFeature(FeatureType feature) const {
        auto lock = _locksMap.find(feature);
        if (lock == _locksMap.end() || !lock->second->IsLocked()) return true;
        lock->second->BounceLock();
        return false;
    }
    void OpenShopPopup() {
        if (!TryClickLockedFeature(FeatureType::Store)) return;
        // The store is told which screen it was opened from.
        auto screen =
            EnumUtils<ScreenType>::GetDisplayName(ScreenUtils::ToScreenType(_sceneDataProvider->CurrentScene()));
        _storeViewState->TryPresentStoreWithData(std::make_shared<StorePopupData>(StoreOpeningType::StoreBtn, screen));
    }
    void OpenHowToPlayPopup() { _popupManager->PresentPopup(PopupType::HowToPlay); }

    void OpenTidyUp() {
        static constexpr const char* TidyLesson = "FTUE_tidy_tutorial_complete";
        // The lesson first shows what happens, then the popup that asks.
        if (_ftueDataProvider->IsFtueActive(TidyLesson))
            return _popupManager->IsPopupBlocked(PopupType::TidyUp)
                       ? ItemObserver::FireEvent(ItemEvent::ItemsTidyUpRequest)
                       : _popupManager->PresentPopup(PopupType::TidyUp);
        if (!HasSomethingToTidy()) {
            // Without a release episode this is 0, so the hint about episodes doesn't appear. With
            // release in episode 4 and the player in 2, it names episode 4.
            auto opens = _ftueDataProvider->GetEpisodeReleaseForFeature(FeatureType::TidyUp).value_or(0);
            bool isEarly = _episode->CurrentEpisodeId() < opens; // there are still boxes, and they can't be moved
            return ShowHint(isEarly ? Format("Opens in\nepisode %d", int(opens)) : "Nothing\nto tidy!", _tidyButton);
        }
        auto place = EnumUtils<MediationPlacementNameType>::GetDisplayName(MediationPlacementNameType::TidyUp);
        // Tidying is paid for with a video. The hint separates a player who refused consent, and
        // can change that in the settings, from one who has to wait.
        if (!_mediationManager->IsRewardedAdAvailable(place))
            return ShowHint(_consent->DidRefuse() ? "Allow ads\nin settings" : "No video\nright now", _tidyButton);
        _popupManager->PresentPopup(PopupType::TidyUp);
    }

    // Works out the tidy layout without applying it and looks for an item whose new cell differs
    // from its present one. An empty layout counts as nothing to tidy.
    bool HasSomethingToTidy() const {
        auto needed = _neededItems->GetCurrentEpisodeNeededItems();
        auto layout = _gridDataProvider->TryGetTidyUpResult({needed.begin(), needed.end()});
        return std::ranges::any_of(layout, [](auto& place) { return place.second->Coordinates != place.first; });
    }

    Ref<Button> _shopButton, _howToPlayButton, _tidyButton;
    std::vector<Ref<SimpleFeatureLockUi>> _featureLockUi;
    std::map<FeatureType, Ref<SimpleFeatureLockUi>> _locksMap;
    Inject<IPopupManager> _popupManager;
    Inject<ISceneDataProvider> _sceneDataProvider;
    Inject<IStoreViewState> _storeViewState;
    Inject<IFtueDataProvider> _ftueDataProvider;
    Inject<IMediationManager> _mediationManager;
    Inject<IConsentManager> _consent;
    Inject<ICurrentEpisode> _episode;
    Inject<IGridDataProvider> _gridDataProvider;
    Inject<INeededItems> _neededItems;
};
COMPONENT(BoardFooterView)

} // namespace
