/*
 * Keeps the challenge's tile in step with the current daily challenge. Challenge events and one
 * delayed first refresh lead to ShowChallenge, which asks IsShown whether the tile belongs on
 * screen, hands the answer to Show, and fills in the count, the timer and the badge if it does.
 * The lobby tile overrides just those two hooks and shares the listeners and the filling with its
 * base class. A finished task refreshes the tile first and stamps it half a second later.
 */
#include "Domains/Challenge/ChallengePopupData.h"
#include "Domains/Challenge/ChallengeRules.h"
#include "Domains/Challenge/DailyChallengeService.h"
#include "Domains/Data/Assets/AddressableLoadingTracker.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Data/UI/UIEvents.h"
#include "Domains/Data/Widgets/TimerText.h"
#include "engine/scene/Button.h"
#include "engine/scene/Motions.h"

namespace {

// The challenge's tile beside the clients.
class DailyChallengeMiniController : public AddressablePreloadingTrackerView {
public:
    void Created() override {
        using enum ChallengeEvent;
        Listen(_actionButton->Clicked, &DailyChallengeMiniController::OnClick);
        ChallengeObserver::AddListener<ChallengeStarted>(this, &DailyChallengeMiniController::ShowChallenge);
        ChallengeObserver::AddListener<ChallengeClaimed>(this, &DailyChallengeMiniController::Refresh);
        ChallengeObserver::AddListener<ChallengeExpired>(this, [this](auto&) { Show(false); });
        ChallengeObserver::AddListener<ChallengeProgressUpdated>(this, &DailyChallengeMiniController::ShowPaidTask);
        After(GameSeconds(0.1f), [this] { Refresh(); }); // tiles that are hidden at once never start
    }
    DESIGN(AddressablePreloadingTrackerView, _actionButton, _progressText, _timerText, _checkMark, _claimBadge)

protected:
    // ShowChallenge calls this before it fills anything in, so an override may also set up its own
    // widgets here.
    virtual bool IsShown(const DailyChallengeSaveState& challenge) {
        return challenge.State != ChallengeState::Claimed;
    }
    // This tile doesn't switch itself on or off: it announces the change, and the listeners of the
    // event act on it.
    virtual void Show(bool isShown) {
        UiEventsObserver::FireEvent<UIEvents::UiPopOutElementToggle>(PopUpElementType::DailyChallenge, isShown);
    }
    Ref<Button> _actionButton;

private:
    void OnClick() {
        _popupManager->PresentPopup(PopupType::DailyChallenge, std::make_shared<ChallengePopupData>("dc_icon"));
    }
    void Refresh() {
        // Without a current challenge the tile is hidden and its labels keep their old text.
        if (auto* challenge = _challenges->GetCurrentDailyChallenge()) ShowChallenge(*challenge);
        else Show(false);
    }
    void ShowChallenge(const DailyChallengeSaveState& challenge) {
        bool isShown = IsShown(challenge);
        Show(isShown);
        if (!isShown) return;
        InvalidateFeatureAddressables(AssetPath::DailyChallenge).Forget(); // ready for the first tap
        // With one of three tasks completed this reads "1/3".
        _progressText->SetText(
            Format("%d/%zu", int(ChallengeRules::CompletedTasks(challenge)), challenge.Challenges.size()));
        _timerText->Follow(_timers->GetTimerById(DailyChallengeService::ExpireTimerName));
        _claimBadge->SetActive(ChallengeRules::IsClaimable(challenge));
    }
    // The finished item isn't needed, because Refresh counts the completed tasks of the whole
    // challenge again.
    void ShowPaidTask(const DailyChallengeSaveItem&) {
        Refresh();
        After(GameSeconds(0.5f), [this] { StampTile(); }); // after the touch that finished the task
    }
    void StampTile() {
        SfxManager::PlayClip("challenge_task");
        _checkMark->SetActive(true);
        Play(Motion("stamped", _checkMark));
        Play(Motion("buttonPunch", this));
        After(RealSeconds(1.2f), [this] { _checkMark->SetActive(false); });
    }

    Ref<Label> _progressText;
    Ref<TimerText> _timerText;
    Ref<Object> _checkMark, _claimBadge;
    Inject<DailyChallengeDataProvider> _challenges;
    Inject<ITimerService> _timers;
    Inject<IPopupManager> _popupManager;
};
COMPONENT(DailyChallengeMiniController)

// The tile in the studio. After the chest, it shows when the next challenge starts.
class DailyChallengeMiniControllerLobby : public DailyChallengeMiniController {
public:
    DESIGN(DailyChallengeMiniController, _label)

private:
    // Returns true for a claimed challenge too, so ShowChallenge goes on to the timer, which then
    // counts under "Next in:".
    bool IsShown(const DailyChallengeSaveState& challenge) override {
        bool isClaimed = challenge.State == ChallengeState::Claimed;
        _label->SetText(isClaimed ? "Next in:" : "Challenge");
        // A claimed challenge can't be opened from here. The button works again when this runs for
        // a challenge in another state.
        _actionButton->SetInteractable(!isClaimed);
        return true;
    }
    // Switches the object itself and doesn't fire the base class's event.
    void Show(bool isShown) override { SetActive(isShown); }

    Ref<Label> _label;
};
COMPONENT(DailyChallengeMiniControllerLobby)

} // namespace
