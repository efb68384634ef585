/*
 * Tests when a popup may open by itself. The fixture stands in for the popup manager, the scene
 * and the saving, runs the real service for free moments, and moves time on frame by frame. Tests
 * ask for a moment with Take or hand over popups with Present, then look at what was granted or
 * asked for.
 */
#include "Domains/Popups/Views/FreeMoment.h"
#include "Domains/GameBoard/Tests/PlayedBoard.h"
#include "engine/core/Tests/Helpers.h"
#include "engine/scene/Pointer.h"

namespace {

using enum Interruption;

// A player on the board, and a popup that can be open.
struct Visit : AskedPopups, ISceneDataProvider, IPlayerSaveManager {
    // The tests set this and Scene directly, and the service sees them through the overrides
    // below.
    bool IsOpen = false;
    SceneType Scene = SceneType::BoardScene;
    bool IsPresentingAnyPopup() const override { return IsOpen; }
    SceneType CurrentScene() const override { return Scene; }
    void SaveProgress(SavePriority, const std::string&, bool) override {}
    void ToggleSaveLock(bool) override {}
    bool IsSaveLocked() const override { return false; }

    // Must stay above the references, which are initialised from it in the order of declaration.
    Services Scope;
    FtueDataProvider& Lessons = Scope.Add<FtueDataProvider, IFtueDataProvider>();
    InputService& Input = Scope.Add<InputService, IInputService>();
    FreeMoment& Moment = Scope.Add<FreeMoment>();

    Visit() {
        Scope.Add<ApplicationLifeCycleService, IApplicationLifeCycleService>();
        Scope.Add<ClosedMediation, IMediationManager>();
        Scope.Offer<IPopupManager, ISceneDataProvider, IPlayerSaveManager>(*this);
        Scope.Start();
        Input.LockInput(false);
        Play(5);
    }
    // A test may end with the pointer down, which would otherwise reach the next test.
    ~Visit() { Pointer::Cancel(); }
    // Sixty frames make a second, so Play(57) runs 3420 frames.
    void Play(float seconds) { RunFrames(int(seconds * 60)); }
    void Touch() {
        Pointer::Press({});
        Pointer::Release();
        Play(0.1f);
    }
    bool Interrupts(Interruption what, float seconds) { // stays open for this time
        // A refused request leaves the state as it was, so tests can try again later.
        if (!Moment.Take(what)) return false;
        IsOpen = true;
        Play(seconds);
        IsOpen = false;
        return true;
    }
};

} // namespace

TEST_CASE_FIXTURE(Visit,
                  "what opens by itself waits for the first move, and a minute after the last popup has closed") {
    // Nothing has been touched yet: what disturbs has to wait, while a greeting may open.
    CHECK_FALSE(Interrupts(Disturbs, 1));
    CHECK(Interrupts(Greets, 100));
    Touch();
    // With the touch, 57.1 s have passed since the greeting closed, still less than a minute.
    Play(57);
    CHECK_FALSE(Interrupts(Disturbs, 1));
    CHECK(Interrupts(Follows, 10)); // follows the player's own action
    // The minute counts from the close of the popup before, whatever its kind: 59 s are too few,
    // 61 s are enough.
    Play(59);
    CHECK_FALSE(Interrupts(Greets, 1));
    Play(2);
    CHECK(Interrupts(Disturbs, 1));

    // Long enough for the minute to be over, so the refusal below comes from the new visit alone.
    Play(70);
    Moment.OnReturnedFromBackground(600); // a new visit
    CHECK_FALSE(Interrupts(Disturbs, 1));
    Touch();
    // Just after a touch the player counts as busy, so a short rest is needed as well.
    Play(2);
    CHECK(Interrupts(Disturbs, 1));
}

TEST_CASE_FIXTURE(Visit,
                  "nothing opens on the splash screen, or above a popup, a lesson or something in the player's hand") {
    Touch();
    CHECK_FALSE(Moment.Take(Disturbs)); // the player is still busy
    Play(2);
    IsOpen = true;
    CHECK_FALSE(Moment.Take(Follows));
    IsOpen = false;
    Lessons.SetActiveFtue("FTUE_storage");
    CHECK_FALSE(Moment.Take(Disturbs));
    Play(1);
    Lessons.SetActiveFtue("");
    // The minute also counts from the end of a lesson: 58 s are too few. The 3 s below bring it to
    // 61, so that the next refusal is due to the input lock alone.
    Play(58);
    CHECK_FALSE(Moment.Take(Disturbs)); // the player looks at what the lesson has brought
    Play(3);
    {
        // The lock lasts until the end of this block.
        auto tidying = Input.LockInput();
        CHECK_FALSE(Moment.Take(Disturbs));
    }
    Pointer::Press({});
    CHECK_FALSE(Moment.Take(Follows));
    Pointer::Release();
    Scene = SceneType::SplashScreen;
    CHECK_FALSE(Moment.Take(Follows));
    Scene = SceneType::BoardScene;
    // The same request succeeds once hand, scene and popups are free, so the refusals above had no
    // other cause.
    CHECK(Moment.Take(Follows));
}

TEST_CASE_FIXTURE(Visit, "waiting popups appear a minute apart, except for those that players have seen already") {
    using enum PopupType;
    auto offer = [](int32_t id) { return std::make_shared<WaitingPopupData>(id, "episode_id"); };
    Moment.Present(RateUs);
    // Offer 2 is handed over twice but must open once.
    for (int32_t id : {1, 2, 2, 3}) Moment.Present(PersonalOffer, offer(id));
    Play(5);
    CHECK(Asked.empty()); // nothing opens before the player's first touch
    Touch();
    Play(5);
    // The offers still wait, because RateUs has only just been asked for.
    CHECK(Asked == Types{RateUs});
    // Tells the service that offer 1 is open, which takes it off the waiting ones.
    OnPopupOpenEvent(PersonalOffer, offer(1)); // the player tapped its icon
    Play(200);
    // In 200 s three popups would have time to open, but only offers 2 and 3 are left.
    CHECK(Asked == Types{RateUs, PersonalOffer, PersonalOffer});
}

TEST_CASE_FIXTURE(Visit, "popups that wait when the game ends appear at the next visit") {
    Moment.Present(PopupType::NoAds);
    SavedParts kept;
    // Saved while the popup still waits, before the touch lets it open.
    Moment.SavePart(kept);
    Touch();
    Play(5);
    CHECK(Asked == Types{PopupType::NoAds});
    // The saved state brings back the popup that has been shown since, so it opens a second time
    // after a minute.
    Moment.LoadPart(kept);
    Play(70);
    CHECK(Asked == Types{PopupType::NoAds, PopupType::NoAds});
    // By now nothing waits, so what is saved and loaded here brings no third popup.
    Moment.SavePart(kept);
    Moment.LoadPart(kept);
    Play(70);
    CHECK(Asked.size() == 2);
}
