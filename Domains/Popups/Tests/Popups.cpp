/*
 * Tests the popup manager together with the real input, lock, loading and cache services on a
 * small made-up scene. Each case opens and closes popups in some awkward way. Afterwards a common
 * check makes sure that no popup, layer or input lock is left and that the board can be tapped.
 * The cases run once untouched and again with random taps, so they must hold whatever the taps
 * close.
 */
#include "Domains/Assets/Tests/SlowSprites.h"
#include "Domains/Core/ApplicationLifeCycleService.h"
#include "Domains/Data/Assets/AddressableUiImage.h"
#include "Domains/Data/Popups/PopupPriority.h"
#include "Domains/Input/InputService.h"
#include "Domains/Location/ViewContainerService.h"
#include "Domains/Location/ViewLockService.h"
#include "Domains/Popups/LoadingScreenManager.h"
#include "Domains/Popups/PopupsResourcesConfiguration.h"
#include "Domains/Popups/Views/PopupManager.h"
#include "Domains/Popups/Views/PopupPrefabCache.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "engine/core/Log.h"
#include "engine/scene/Button.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Pointer.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Tests/Helpers.h"

using Mode = PopupPresentationMode;
using enum PopupType;

namespace {

// A popup whose behaviour is set by attributes of its template, so that one class can play the
// slow, the broken and the harmless one. It opens only without data; with data it gives up.
struct AnyPopup : PopupUi {
    PopupType Type() const override { return _type; }
    // Gives up, because there is nothing to show.
    void Open(PopupDataPtr) override { _popupManager->CancelOpenAction(_type); }
    void Open() override {
        if (_throws) throw std::runtime_error("no pictures");
        // The delay stands for content that has to load first. A popup closed in the meantime must
        // not open when it ends.
        if (_loads > 0) After(GameSeconds(_loads), [this] { PopupUi::Open(); });
        else PopupUi::Open();
    }
    // Lets a test see that a popup wasn't switched on more than once.
    void Enabled() override { ++TimesEnabled; }
    bool StopsPlay() const override { return !_passes; }
    int TimesEnabled = 0;
    // Makes these fields attributes of the template without their underscore, as in loads='0.2'.
    DESIGN(PopupUi, _type, _throws, _passes, _loads)
    PopupType _type{};
    bool _throws = false, _passes = false;
    float _loads = 0; // seconds before it can open
};
COMPONENT(AnyPopup)

const char* table = R"({
    "Popups": [{"Popup": "settings", "Template": "broken"}, {"Popup": "no_disk", "Template": "popups/GeneralError"},
               {"Popup": "calendar", "Template": "calendar", "Container": "Calendar"}],
    "MutuallyExclusivePopups": [["store", "tasks"]],
    "LockedRelatedPopups": [{"PopupType": "tasks", "RelatedPopups": ["general_error"]}]})";

// A board with a play button, and popups that cover it.
class Lobby : public Owner, public IPopupsConfiguration {
public:
    // Services first, then templates and scene, and only then Start and Enter, because the scene's
    // views need running services. With taps at 0 nobody touches the screen; another number is the
    // seed for random taps.
    explicit Lobby(uint32_t taps) : _taps(taps) {
        _services.Add<ApplicationLifeCycleService, IApplicationLifeCycleService, IApplicationNotifications>();
        Input = &_services.Add<InputService, IInputService, IInputIdleTimer>();
        _services.Add<ViewContainerService, IViewContainerService>();
        Locks = &_services.Add<ViewLockService, IViewLockService>();
        _services.Add<PopupsResourcesConfiguration, IPopupsAssetsProvider>(table);
        _services.Offer<IPopupsConfiguration>(*this);
        Popups = &_services.Add<PopupManager, IPopupManager>();
        Loading = &_services.Add<LoadingScreenManager, ILoadingScreenManager>();
        Cache = &_services.Add<PopupPrefabCache>();
        for (const char* type : {"Store", "Tasks", "Loading", "GeneralError"}) AddTemplate(type);
        AddTemplate("DailyChallenge", "throws='true'");
        AddTemplate("StoryDialog", "loads='0.2'");
        AddTemplate("SpinWheelAlert", "passes='true'");
        // No component is called Seam, so building this template fails.
        _content.Template("broken", "<object><AnyPopup panel=''/><Seam/></object>");
        // Only the container Popups exists here, so a popup that wants another place can't be
        // shown.
        _content.Scene("Lobby", R"(<object name="lobby"><Canvas/>
            <object name="play" size="400 200"><Button/><ButtonLockSubscriberView lockTag="Navigation"/></object>
            <object name="popups" stretch="1 1"><ViewContainer containerType="Popups"/></object></object>)");
        _services.Start();
        // Each report of an open popup adds one and each of a close takes one away, so 0 at the
        // end means that they match.
        Listen(Popups->OnToggleAnyPopupUi, [this](bool on) { Heard += on ? 1 : -1; });
        Enter();
    }
    // The scene's objects go before the services that they use, which are members and destroyed
    // after this body.
    ~Lobby() { World::DestroyAll(); }

    int GetPopupPriority(PopupType type, int otherwise) const override { return type == Tasks ? 20 : otherwise; }

    void Enter() {
        Scenes::Enter("Lobby");
        RunFrames(1);
        Input->LockInput(false); // as the new board does
    }
    // With a seed, the player taps at random meanwhile.
    void Wait(float seconds) {
        // Wait(0.6f) runs 36 frames, with a random tap in every fourth of them if there is a seed.
        for (int frame = 0; frame < int(seconds * 60); ++frame) {
            RunFrames(1);
            if (_taps && frame % 4 == 0) Pointer::Tap({_random.Range(-2.8f, 2.8f), _random.Range(-5.f, 5.f)});
        }
    }
    bool Shows(PopupType type) const { // open, fully there and on top
        for (auto& popup : World::Root().All<AnyPopup>())
            if (popup->_type == type)
                return popup->GetObject().Alpha() == 1 && popup->GetObject().ActiveInTree() &&
                       popup->GetObject().Sorting()->Order == PopupUi::CurrentMaxLayer();
        return false;
    }
    // Random taps may close a popup early, so what is to be seen can be checked only when this is
    // true.
    bool Quiet() const { return !_taps; }
    bool Logged(std::string_view text) const { return _log.Count(text) > 0; }

    // Run after each case. It first waits a second for popups that still fade out, then looks at
    // each trace that a popup can leave.
    void CheckNothingIsLeft() {
        Wait(1);
        CHECK(Popups->GetPendingPopupsCount() == 0);
        // The top layer falls back to this value when no popup is open.
        CHECK(PopupUi::CurrentMaxLayer() == 7);
        CHECK(Heard == 0);
        CHECK(Input->InputActive());
        for (auto& popup : World::Root().All<AnyPopup>()) CHECK(!popup->GetObject().Active());
        auto play = Scenes::Root()->Find<Button>("play");
        int taps = 0;
        // The listener refers to a local variable, so it has to be removed before this method
        // ends.
        Listen(play->Clicked, [&] { ++taps; });
        // A real tap on the board's button shows that no forgotten touch blocker or lock is in its
        // way.
        CHECK(Pointer::Tap(&play->GetObject()));
        CHECK(taps == 1);
        Unlisten(play->Clicked);
    }

    // These point to services that _services owns, and are valid as long as the Lobby.
    InputService* Input;
    ViewLockService* Locks;
    PopupManager* Popups;
    LoadingScreenManager* Loading;
    PopupPrefabCache* Cache;
    int Heard = 0; // opened less closed

private:
    void AddTemplate(const std::string& type, const std::string& how = {}) {
        // The loading popup gets no button to close it, so random taps can't end it before its
        // operation does.
        bool closes = type != "Loading";
        _content.Template(
            "popups/" + type,
            "<object name='popup' stretch='1 1'><TouchBlocker/><AnyPopup panel='' type='" + type + "' " + how + "/>" +
                (closes ? "<object size='300 300'><Button onClick='popup.Close'/></object>" : "") + "</object>");
    }
    // Declared before the services, so it is still there while they are destroyed.
    TestContent _content;
    Services _services;
    LogCatcher _log;
    uint32_t _taps;
    // Initialised from _taps, which must therefore stay above it.
    Random _random{_taps};
};

// The functions capture nothing, so plain function pointers are enough; all state is in the Lobby
// that they get.
struct Case {
    const char* Name;
    void (*Run)(Lobby&);
};

const Case cases[] = {
    {"two asked for at once: the second waits",
     [](Lobby& l) {
         l.Popups->PresentPopup(Store);
         l.Popups->PresentPopup(GeneralError);
         // The count includes the open popup: one is open and one waits.
         CHECK(l.Popups->GetPendingPopupsCount() == 2);
         CHECK(!l.Popups->IsPresentingPopupOfType(GeneralError));
         // Input is off as soon as the popup is asked for, not only when it has faded in.
         CHECK(!l.Input->InputActive());
         CHECK(World::Find<AnyPopup>()->TimesEnabled == 1);
         l.Wait(0.6f);
         if (l.Quiet()) CHECK(l.Shows(Store));
         l.Popups->ClosePopup(Store);
         // Time for the first to fade out and for the second to appear.
         l.Wait(0.7f);
         if (l.Quiet()) CHECK(l.Shows(GeneralError));
         l.Popups->ClosePopup(GeneralError);
     }},
    {"one over another: the lower one closes first",
     [](Lobby& l) {
         l.Popups->PresentPopup(Loading);
         // Additive opens it above the other at once instead of letting it wait.
         l.Popups->PresentPopup(GeneralError, {}, -1, Mode::Additive);
         l.Popups->ClosePopup(Loading);
         CHECK(l.Popups->CurrentPresentedPopup() == GeneralError);
         // Each popup keeps the board locked for itself, so closing the lower one doesn't free the
         // input.
         CHECK(!l.Input->InputActive());
         l.Wait(0.6f);
         if (l.Quiet()) CHECK(l.Shows(GeneralError));
         l.Popups->ClosePopup(GeneralError);
     }},
    {"one over another that lets play go on",
     [](Lobby& l) {
         l.Popups->PresentPopup(SpinWheelAlert);
         // This type has passes='true', so it doesn't stop play.
         CHECK(l.Input->InputActive());
         l.Popups->PresentPopup(Store, {}, -1, Mode::Additive);
         CHECK(!l.Input->InputActive());
         l.Popups->ClosePopup(Store);
         // Only the store held the input, so it is free again though the alert is still open.
         CHECK(l.Input->InputActive());
         l.Popups->ClosePopup(SpinWheelAlert);
     }},
    {"closed while it opens, opened while it closes",
     [](Lobby& l) {
         l.Popups->PresentPopup(Store);
         l.Wait(0.1f);
         l.Popups->ClosePopup(Store);
         // Too short for the store to fade out, so the next request meets it while it closes.
         l.Wait(0.1f);
         l.Popups->PresentPopup(Store);
         l.Popups->PresentPopup(Store); // closes the first and opens again
         l.Wait(0.6f);
         if (l.Quiet()) CHECK(l.Shows(Store));
         l.Popups->ClosePopup(Store);
     }},
    {"refused because a lesson runs",
     [](Lobby& l) {
         l.Popups->PresentPopup(Store);
         l.Popups->PresentPopup(GeneralError); // waits, and is refused when its turn comes
         // The error was accepted before the block, but is tested again when its turn comes.
         l.Popups->BlockAllPopupsExcept({Tasks});
         // Refused at once, so it must not wait either.
         l.Popups->PresentPopup(Loading);
         l.Popups->ClosePopup(Store);
         l.Wait(0.5f);
         CHECK(!l.Popups->IsPresentingAnyPopup());
         l.Popups->UnblockAllPopupsExcept({});
         l.Popups->PresentPopup(Tasks);
         // The table forbids this in two ways: store and tasks exclude each other, and tasks allow
         // only general_error above them.
         l.Popups->PresentPopup(Store, {}, -1, Mode::Additive); // tasks let only errors in front of them
         if (l.Quiet()) CHECK(l.Popups->CurrentPresentedPopup() == Tasks);
         // The store never opened, so this also shows that closing an absent popup does no harm to
         // the one that is open.
         l.Popups->ClosePopup(Store);
         l.Popups->ClosePopup(Tasks);
     }},
    {"broken: its template, its opening, its place",
     [](Lobby& l) {
         // Five different faults in a row: an unknown component, an exception while opening, a
         // missing container, a type without a template, and a template whose popup says that it
         // is of another type. Each is logged, and none may block the requests after it.
         l.Popups->PresentPopup(Settings);
         l.Popups->PresentPopup(DailyChallenge);
         l.Popups->PresentPopup(Calendar);
         l.Popups->PresentPopup(SpinWheel);
         l.Popups->PresentPopup(NotEnoughDiskSpace);
         CHECK(!l.Popups->IsPresentingAnyPopup());
         CHECK(l.Logged("there is no component Seam"));
         CHECK(l.Logged("no pictures"));
         CHECK(l.Logged("Container of type Calendar is not registered."));
         CHECK(l.Logged("Popup of type SpinWheel is not registered."));
         CHECK(l.Logged("popups/GeneralError is not the template of NotEnoughDiskSpace"));
     }},
    {"a broken one waits before a good one",
     [](Lobby& l) {
         l.Popups->PresentPopup(Store);
         // Lower numbers come first, so the broken popup has its turn before the error popup and
         // must pass it on.
         l.Popups->PresentPopup(Settings, {}, 1);
         l.Popups->PresentPopup(GeneralError, {}, 2);
         l.Popups->ClosePopup(Store);
         l.Wait(1.2f);
         if (l.Quiet()) CHECK(l.Shows(GeneralError));
         l.Popups->ClosePopup(GeneralError);
     }},
    {"a second one of its kind waits while the first closes",
     [](Lobby& l) {
         l.Popups->PresentPopup(Store);
         // Unlike a second PresentPopup, this leaves the open store alone and puts another behind
         // it.
         l.Popups->EnqueuePopup(Store);
         l.Popups->ClosePopup(Store);
         l.Wait(0.9f);
         if (l.Quiet()) CHECK(l.Shows(Store));
         l.Popups->ClosePopup(Store);
     }},
    {"gives up opening",
     [](Lobby& l) { l.Popups->PresentPopup(Store, std::make_shared<GenericPopupData>("nothing to sell")); }},
    {"closes by itself and is asked for again meanwhile",
     [](Lobby& l) {
         l.Popups->PresentPopup(Store);
         l.Wait(0.1f);
         // Here the popup begins to close without the manager being asked. It is looked for first,
         // because a random tap may have closed it already.
         if (auto store = World::Find<AnyPopup>()) store->PlayCloseSequence();
         l.Popups->PresentPopup(Store);
         l.Wait(0.6f);
         if (l.Quiet()) CHECK(l.Shows(Store));
         if (auto store = World::Find<AnyPopup>()) store->PlayCloseSequence();
     }},
    {"closed before it is ready to open",
     [](Lobby& l) {
         l.Popups->PresentPopup(StoryDialog);
         l.Wait(0.1f);
         l.Popups->ClosePopup(StoryDialog);
         // Runs past the 0.2 s that this popup needs to load, so a late opening would show.
         l.Wait(0.3f);
         l.Popups->PresentPopup(StoryDialog);
         // Time for loading, 0.2 s, and for fading in.
         l.Wait(0.5f);
         if (l.Quiet()) CHECK(l.Shows(StoryDialog));
         l.Popups->ClosePopup(StoryDialog);
     }},
    {"the scene is left with one open and one waiting, and entered again",
     [](Lobby& l) {
         l.Popups->PresentPopup(Store);
         l.Popups->PresentPopup(GeneralError);
         l.Wait(0.1f);
         l.Popups->ClosePopup(Store);
         l.Popups->PresentPopup(Tasks);
         // The store opens again in the new scene below, so this block must end with the old one.
         l.Popups->BlockPopupsOfType(Store);
         l.Enter();
         l.Heard = 0; // the new scene's views count from here
         l.Popups->PresentPopup(Store);
         CHECK(l.Popups->CurrentPresentedPopup() == Store);
         l.Popups->ClosePopup(Store);
     }},
    {"somebody else keeps touches off the board when it closes",
     [](Lobby& l) {
         l.Popups->PresentPopup(Store);
         // A second lock, held until the end of this case. Closing the store may give back only
         // its own.
         auto lesson = l.Input->LockInput();
         l.Popups->ClosePopup(Store);
         CHECK(!l.Input->InputActive());
     }},
    {"destroyed while it is open",
     [](Lobby& l) {
         l.Popups->PresentPopup(Store);
         l.Wait(0.1f);
         // No close sequence runs here, yet input, layer and reports must end up as after a normal
         // close.
         l.Popups->DestroyPopup(Store);
     }},
    {"a close that is refused for a while",
     [](Lobby& l) {
         l.Popups->PresentPopup(Store);
         l.Popups->BlockCloseForPopupsOfType(Store);
         // The block holds for the manager's close as well as for the popup's own, which is tried
         // below.
         l.Popups->ClosePopup(Store);
         // As the first store may not close, this request has to wait for it.
         l.Popups->PresentPopup(Store);
         l.Wait(0.3f);
         World::Find<AnyPopup>()->PlayCloseSequence();
         l.Wait(0.5f);
         // Well after both attempts the first store is still open and fully visible.
         CHECK(l.Popups->CurrentPresentedPopup() == Store);
         CHECK(l.Shows(Store));
         l.Popups->UnblockClosePopups();
         World::Find<AnyPopup>()->PlayCloseSequence();
         // The close has already begun, and a block doesn't stop it.
         l.Popups->BlockCloseForPopupsOfType(Store); // too late
         // Time for the first store to fade out and for the waiting one to fade in.
         l.Wait(1.3f);
         CHECK(l.Shows(Store)); // the second one
         l.Popups->UnblockClosePopups();
         l.Popups->ClosePopup(Store);
     }},
    {"the loading sign goes when loading fails, and when its scene goes",
     [](Lobby& l) {
         // A component, so that its tasks end when its object is destroyed.
         struct Loader : Component {
             Task<> Load() {
                 co_await GameSeconds(0.1f);
                 throw std::runtime_error("no such book");
             }
             Task<> Wait() { co_await GameSeconds(1000); }
         };
         auto loader = Create("loader")->Add<Loader>();
         // Loading fails after 0.1 s, but the sign has to stay for 500 ms: it is still there at
         // 0.4 s and gone at 0.7 s.
         l.Loading->ShowLoadingScreenForOperation([&](auto) { return loader->Load(); }, 500, Loading, {}).Forget();
         CHECK(l.Popups->CurrentPresentedPopup() == Loading);
         l.Wait(0.4f);
         CHECK(l.Popups->IsPresentingPopupOfType(Loading)); // long enough to be read
         l.Wait(0.3f);
         CHECK(!l.Popups->IsPresentingPopupOfType(Loading));
         CHECK(l.Logged("no such book"));
         // This task would take 1000 s. Destroying the loader ends it early, and the sign must go
         // with it.
         l.Loading->ShowLoadingScreenForOperation([&](auto) { return loader->Wait(); }, 500, Loading, {}).Forget();
         Destroy(loader);
     }},
};

} // namespace

TEST_CASE("popups leave nothing behind, whatever happens to them and wherever the player taps") {
    // Seed 0 means no taps, so the first round checks exactly what is visible; the other three
    // check that random taps break nothing.
    for (uint32_t taps : {0, 1, 2, 3})
        for (auto& one : cases) {
            CAPTURE(std::string(one.Name));
            CAPTURE(taps);
            // A new Lobby for each run, so no case depends on what another has left.
            Lobby lobby(taps);
            one.Run(lobby);
            lobby.CheckNothingIsLeft();
        }
}

TEST_CASE("waiting popups open by priority, one of each type") {
    Lobby lobby(0);
    lobby.Popups->PresentPopup(Loading);
    lobby.Popups->PresentPopup(Tasks); // 20 by its type
    lobby.Popups->PresentPopup(Store, {}, 30);
    // The store already waits with 30, and this request doesn't change that: with 1 it would open
    // first, but it comes last.
    lobby.Popups->PresentPopup(Store, {}, 1);
    lobby.Popups->PresentPopup(GeneralError, {}, 10);
    // Loading is open, and three types wait.
    CHECK(lobby.Popups->GetPendingPopupsCount() == 4);
    std::vector<PopupType> order;
    while (auto top = lobby.Popups->CurrentPresentedPopup()) {
        order.push_back(*top);
        lobby.Popups->ClosePopup(*top);
        // Gives the closed popup time to go and the next its turn.
        lobby.Wait(0.4f);
    }
    CHECK(order == std::vector{Loading, GeneralError, Tasks, Store});
}

TEST_CASE("the result of an operation behind a loading popup reaches the caller") {
    struct Reader : Component {
        Task<std::string> Read() {
            co_await GameSeconds(0.1f);
            co_return "a book";
        }
        Task<> Fetch() {
            auto read = [this](auto) { return Read(); };
            // This form returns what the operation returns, but not before the 300 ms are over.
            Got = co_await _loading->ShowLoadingScreenForOperation<std::string>(read, 300);
        }
        std::string Got;
        Inject<ILoadingScreenManager> _loading;
    };
    Lobby lobby(0);
    auto reader = Create("reader")->Add<Reader>();
    reader->Fetch().Forget();
    lobby.Wait(0.2f);
    // The book was read after 0.1 s, but at 0.2 s the caller still waits for the minimum time.
    CHECK(reader->Got.empty());
    CHECK(lobby.Popups->CurrentPresentedPopup() == Loading);
    lobby.Wait(0.2f);
    CHECK(reader->Got == "a book");
    lobby.CheckNothingIsLeft();
}

TEST_CASE("popups are read ahead; a faulty one is logged, and the others are still read") {
    Lobby lobby(0);
    // SpinWheel has no template at all, and Calendar names one that Lobby doesn't add. Only Store
    // can be read.
    lobby.Cache->Initialize({SpinWheel, Calendar, Store});
    auto done = lobby.Cache->PreloadPopups();
    lobby.Wait(0.2f);
    // The task ends normally in spite of the two faults.
    CHECK(done.Done());
    CHECK(lobby.Logged("Failed to preload popup prefab for Calendar"));
    CHECK(lobby.Logged("Cannot preload popup SpinWheel: Invalid config"));
}

TEST_CASE("a popup appears once its pictures are loaded, and closes its loading sign if it closes before") {
    Lobby lobby(0);
    // A second set of services, started after the Lobby, adds a sprite provider that answers only
    // when the test tells it to.
    Services late;
    auto& sprites = late.Add<SlowSprites, IAddressableSpriteAssetProvider>();
    late.Start();
    for (bool comes : {true, false}) {
        lobby.Popups->PresentPopup(Store);
        auto popup = World::Find<AnyPopup>();
        // The picture is put into the popup just after it was asked for, so the popup has to wait
        // for it.
        Create("picture", &popup->GetObject())->Add<AddressableUiImage>()->Show("hat");
        lobby.Wait(0.5f);
        // Until the picture comes the popup stays hidden, and the loading sign is shown in its
        // place.
        CHECK(popup->GetObject().Hidden());
        CHECK(lobby.Popups->IsPresentingPopupOfType(Loading));
        // In the first round the picture arrives; in the second the popup is destroyed while it
        // still waits. The loading sign must go in both.
        if (comes) sprites.Answer("hat");
        else lobby.Popups->DestroyPopup(Store);
        lobby.Wait(0.1f);
        CHECK(!lobby.Popups->IsPresentingPopupOfType(Loading));
        CHECK(lobby.Shows(Store) == comes);
        // Asked only in the first round, because in the second the popup has been destroyed.
        if (comes) CHECK(!popup->GetObject().Hidden());
        lobby.Popups->ClosePopup(Store);
        lobby.Wait(0.5f);
    }
    lobby.CheckNothingIsLeft();
}
