#include "Domains/Sketchbook/Views/SketchBookLessons.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Sketchbook/SketchbookEvent.h"
#include "Domains/Sketchbook/Views/SketchBookPopup.h"
#include "Domains/Tutorial/Views/BaseTutorialHandler.h"

namespace {

struct BookLesson {
    const char* Key;
    int32_t Sketch;      // the first or the second one
    const char* Invites; // the event and the text that invite the player to open the book
    // Keys that the sketchbook saves.
    const char *Ready, *Open, *Bought, *Designed;
    // Events, sent once for each player. In the first lesson, the two in the middle are also texts.
    const char *Opens, *BuysSketch, *BeginsDesign, *EndsDesign;
};
constexpr BookLesson First = {.Key = SketchBookLessons::First,
                              .Sketch = 1,
                              .Invites = "FTUE_sketchbook_started",
                              .Ready = SketchBookKeys::FirstSketchReadyKey,
                              .Open = "first_sb_open",
                              .Bought = "bought_first_sketch",
                              .Designed = "completed_first_design",
                              .Opens = "FTUE_first_sb_intro",
                              .BuysSketch = "FTUE_first_sketch_tapped",
                              .BeginsDesign = "FTUE_first_design_started",
                              .EndsDesign = "FTUE_first_design_complete"};
constexpr BookLesson Second = {.Key = SketchBookLessons::Second,
                               .Sketch = 2,
                               .Invites = "FTUE_second_sketch_ready",
                               .Ready = "second_sketch_ready",
                               .Open = "second_sb_open",
                               .Bought = "bought_second_sketch",
                               .Designed = "completed_second_design",
                               .Opens = nullptr,
                               .BuysSketch = "FTUE_second_sketch_tapped",
                               .BeginsDesign = "FTUE_second_design_started",
                               .EndsDesign = "FTUE_second_sketch_complete"};

// The hand leads players into the book, to a sketch and to its design, whatever they do in between. If they close the
// book, the lesson waits until they open it again.
class SketchBookTutorialHandler : public BaseTutorialHandler {
public:
    explicit SketchBookTutorialHandler(const BookLesson* lesson) : _lesson(*lesson) {}
    int32_t MinEpisode() const override {
        return _ftueDataProvider->GetEpisodeReleaseForFeature(FeatureType::Sketchbook).value_or(0);
    }
    void SetTriggers() override {
        SketchbookObserver::AddListener<SketchbookEvent::OpenAnimationFinished>(this, [this] {
            if (CanGoOn()) StartTutorial();
        });
    }
    bool IsItsMoment() override { return Count(true) >= _lesson.Sketch || (!Did(_lesson.Open) && CanGoOn()); }

    Task<bool> Teach() override {
        if (Count(true) >= _lesson.Sketch) co_return true; // the player did it without help
        if (!IsOpen()) co_await Invite();
        if (!IsOpen()) co_return false;
        _scope->GiveBack();
        _books->CompleteByKey(_lesson.Open);
        if (_lesson.Opens) ReportOnce(_lesson.Opens);
        _scope->ComeAbovePopups();
        _scope->TapAt(Spot([this] { return Area(NextTouch()); }));
        if (!co_await Reach(false, _lesson.Bought, _lesson.BuysSketch)) co_return false;
        if (!co_await Reach(true, _lesson.Designed, _lesson.EndsDesign)) co_return false;
        _scope->StopHand();
        if (_lesson.Sketch == 1) co_await ShowWhatComes();
        else co_await ShowWayOut();
        co_return true;
    }

private:
    bool Did(const char* mark) { return _books->IsCompletedKey(mark); }
    static Ref<SketchBookPopup> Book() { return World::Find<SketchBookPopup>(); }
    bool IsOpen() const { return _popupManager->IsPresentingPopupOfType(PopupType::SketchBook); }
    bool CanGoOn() const {
        return _books->GetNumOfAvailableSketches() > 0 ||
               (Count(false) >= _lesson.Sketch && Count(true) < Count(false));
    }
    int32_t Count(bool designed) const {
        int32_t count = 0;
        for (auto& [id, book] : _books->Books())
            for (auto& [set, sketches] : book.BookSets)
                for (auto* sketch : sketches)
                    if (auto* bought = _books->GetPurchasedSketchDetails(sketch->SketchId))
                        count += !designed || bought->Status == SketchBookOutfitDesignItemStatus::Complete;
        return count;
    }

    Task<> Invite() {
        _books->CompleteByKey(_lesson.Ready);
        auto button = FindTagged(UiTagType::SketchBook);
        auto isOpen = [button] { return !button || !button->Find("lockContainer")->ActiveInTree(); };
        co_await Until(isOpen, RealSeconds(5)); // the player sees the lock open first
        LogGameEvent(_lesson.Invites);
        _scope->Darken(true);
        _scope->Say(_lesson.Invites);
        _scope->Lift(button);
        _scope->TapAt(button);
        co_await When([this] { return IsOpen() || _books->GetNumOfAvailableSketches() < 1; });
    }

    // What to tap next, whatever the book shows now.
    Ref<Object> NextTouch() const {
        auto book = Book();
        if (!book || book->Pages()->Animating()) return {};
        auto find = [&](const std::string& name) -> Ref<Object> {
            auto found = book->GetObject().Find(name);
            return found && found->ActiveInTree() ? found : Ref<Object>();
        };
        if (!_books->CurrentSketchBookStatusData()->SketchesToBeDesigned.empty()) {
            static constexpr const char* Options[] = {"first", "second", "third"};
            if (!find("designPage")) return find("tabs/designs");
            auto confirm = find("confirmButton");
            return confirm ? confirm : find(Options[int(Clocks::Now(Clock::Game) / 1.2f) % 3]);
        }
        for (auto* sketch : _books->GetSketchesOfCurrentSet())
            if (auto price = find(Format("sketch%d/ctaButton", int(sketch->SketchId)));
                price && _books->GetSketchOutfitDesignStatusForSketch(sketch->SketchId) ==
                             SketchBookOutfitDesignItemStatus::ActiveCta)
                return price;
        return find("sketchesPage") ? Ref<Object>() : find("tabs/sketches");
    }
    static bool Shows(const char* page) {
        auto book = Book();
        auto found = book ? book->GetObject().Find(page) : Ref<Object>();
        return found && found->ActiveInTree() && !book->Pages()->Animating();
    }
    bool HasChosenCloth() const {
        auto next = NextTouch();
        return next && next->Name == "confirmButton";
    }
    static std::optional<Rect> Area(Ref<Object> object) {
        return object ? std::optional(object->WorldArea()) : std::nullopt;
    }

    void ReportOnce(const std::string& step) {
        if (_ftueDataProvider->IsCompletedKey(step)) return;
        _ftueDataProvider->CompleteByKey(step);
        LogGameEvent(step);
    }

    // Leads to the bought or designed sketch. False if the player closes the book before.
    Task<bool> Reach(bool designed, const char* mark, const char* step) {
        auto isDone = [this, designed] { return !IsOpen() || Count(designed) >= _lesson.Sketch; };
        auto canChoose = [this, designed] {
            return Shows(designed ? "designPage" : "sketchesPage") && !HasChosenCloth();
        };
        while (!isDone()) {
            co_await When([=] { return isDone() || canChoose(); });
            if (!isDone()) Ask(designed);
            co_await When([=] { return isDone() || !canChoose(); });
            _scope->CloseHint(); // the panel would hide the chosen cloth, or ask on another page
        }
        if (Count(designed) < _lesson.Sketch) co_return false;
        _books->CompleteByKey(mark);
        ReportOnce(step);
        co_return true;
    }

    // The panel keeps clear of everything that players choose from, wherever the hand is.
    void Ask(bool designed) {
        if (designed) ReportOnce(_lesson.BeginsDesign);
        if (_lesson.Sketch != 1) return;
        auto find = [](const char* part) { return Spot(Book()->GetObject().Find(part)); };
        if (designed) _scope->Say(_lesson.BeginsDesign, {find("sketchIcon"), find("first").With(find("third"))});
        else _scope->Say(_lesson.BuysSketch, {find("pages")});
    }

    // False if the player closes the book before.
    Task<bool> AwaitPage(const char* name) {
        co_await When([=, this] { return !IsOpen() || Shows(name); });
        co_return IsOpen();
    }

    // Explains the reward for a whole outfit. Players who can't pay for another sketch hear when to come back.
    Task<> ShowWhatComes() {
        if (!co_await AwaitPage("outfitsPage")) co_return;
        LogGameEvent("FTUE_outfit_tutorial");
        co_await Explain("FTUE_outfit_tutorial", Book()->GetObject().Find("outfitsPage/progress"));
        if (!IsOpen()) co_return;
        Book()->Pages()->SelectPage(SketchbookPageType::Sketches);
        if (_books->GetNumOfAvailableSketches() > 0) co_return;
        co_await RealSeconds(1);
        if (!co_await AwaitPage("sketchesPage")) co_return;
        co_await Explain("FTUE_design_tutorial_ends", {});
        if (IsOpen()) Book()->Close();
    }
    // Shows the close button once the player turns back to the sketches.
    Task<> ShowWayOut() {
        if (!co_await AwaitPage("sketchesPage")) co_return;
        _scope->ComeAbovePopups(); // there may have been a story in between
        _scope->TapAt(Book()->GetObject().Find("openBook/closeButton"));
        co_await When([this] { return !IsOpen(); });
    }
    // The hand hangs down from the panel's button, so the panel must not be too close to what it explains.
    static std::optional<Rect> WithRoomAbove(Ref<Object> what) {
        auto area = Area(what);
        if (area) area->H *= 2;
        return area;
    }
    Task<> Explain(std::string dialogue, Ref<Object> what) {
        _scope->Darken(true);
        if (what) _scope->ShowSeeThrough(what);
        _scope->Say(dialogue, {Spot([what] { return WithRoomAbove(what); })});
        co_await TapNext([this] { return !IsOpen(); });
        _scope->Lighten();
        _scope->CloseHint();
    }

    const BookLesson& _lesson;
    Inject<ISketchBookDataProvider> _books;
    Inject<IPopupManager> _popupManager;
};

} // namespace

void AddSketchBookLesson(Services& services, bool second) {
    auto& lesson = second ? Second : First;
    AddLesson<SketchBookTutorialHandler>(services, lesson.Key, &lesson);
}
