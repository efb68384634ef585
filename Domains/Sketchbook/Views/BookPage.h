#pragma once
#include "Domains/Data/Sketchbook/ISketchBookDataProvider.h"
#include "Domains/Data/Story/IStorylineService.h"
#include "engine/scene/Button.h"

ENUM(SketchbookPageType, Sketches, Designs, Outfits, Album)

class SketchBookPopup;

// One of the four pages behind the tabs.
class BookPage : public Component {
public:
    Event<bool> Arrow; // fires when an arrow is tapped. True: the right one
    virtual bool CanOpen() const { return true; }
    virtual const char* CantOpenMessage() const { return "Not Available"; }
    virtual void Open() { SetActive(true); }
    virtual void Close() {
        ShowAnew();
        SetActive(false);
    }
    virtual bool CanMove(bool) const { return false; } // whether there is another entry on the right (true) or left
    virtual void Move(bool) {}
    void BelongTo(Ref<SketchBookPopup> book) { _book = book; }

protected:
    // Owns everything that belongs to what the page shows now. Delays and story ends that use this owner stop when the
    // page shows something else.
    Owner& Shown() const { return *_shown; }
    void ShowAnew() { Retire(std::exchange(_shown, std::make_unique<Owner>())); }
    // Even if the page shows something else by then, the story is told. Only goOn is skipped.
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

// A page with several entries. Players swipe through them, or use the arrows.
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
