#pragma once
#include "Domains/Data/Sketchbook/ISketchBookDataProvider.h"
#include "Domains/Data/Story/IStorylineService.h"
#include "engine/scene/Button.h"

ENUM(SketchbookPageType, Sketches, Designs, Outfits, Album)

class SketchBookPopup;

// For sale beside the others as long as the book is open: a developer wants to look at them.
inline std::set<int32_t> DebugExtraSketches;

// One of the four pages behind the tabs.
class BookPage : public Component {
public:
    Event<bool> Arrow; // to the right, or to the left
    virtual bool CanOpen() const { return true; }
    virtual const char* CantOpenMessage() const { return "Not Available"; }
    virtual void Open() { SetActive(true); }
    virtual void Close() {
        ShowAnew();
        SetActive(false);
    }
    virtual bool CanMove(bool) const { return false; } // whether there is another entry to the right, or to the left
    virtual void Move(bool) {}
    void BelongTo(Ref<SketchBookPopup> book) { _book = book; }

protected:
    // What the page shows now: whoever wants to go on from there after a pause or a story waits in its name, and no
    // longer once the page shows something else.
    Owner& Shown() const { return *_shown; }
    void ShowAnew() { Retire(std::exchange(_shown, std::make_unique<Owner>())); }
    // The story of this moment, if there is one, comes in any case.
    void TellStory(float inSeconds, StoryTriggerType moment, int32_t value, std::function<void()> goOn) {
        After(RealSeconds(inSeconds), [=, this, shown = Ref<Owner>(&Shown())] {
            bool isTold = _storyline->TryHandleStorylineWithTrigger(moment, value, {shown, goOn});
            if (!isTold && shown) goOn();
        });
    }

    Ref<SketchBookPopup> _book;
    Inject<ISketchBookDataProvider> _books;
    Inject<IStorylineService> _storyline;

private:
    std::unique_ptr<Owner> _shown = std::make_unique<Owner>();
};

// One with several entries, through which the finger leafs.
class SwipeablePage : public BookPage {
public:
    void Created() override {
        Listen(_leftArrow->Clicked, [this] { Arrow(false); });
        Listen(_rightArrow->Clicked, [this] { Arrow(true); });
    }
    DESIGN(BookPage, _leftArrow, _rightArrow)

protected:
    void ShowArrows() {
        _leftArrow->SetActive(CanMove(false));
        _rightArrow->SetActive(CanMove(true));
    }

private:
    Ref<Button> _leftArrow, _rightArrow;
};
