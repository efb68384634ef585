#pragma once
#include "Domains/Data/Sketchbook/ISketchBookDataProvider.h"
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
    virtual void Close() { SetActive(false); }
    virtual bool CanMove(bool) const { return false; } // whether there is another entry to the right, or to the left
    virtual void Move(bool) {}
    void BelongTo(Ref<SketchBookPopup> book) { _book = book; }

protected:
    Ref<SketchBookPopup> _book;
    Inject<ISketchBookDataProvider> _books;
};

// One with several entries, through which the finger leafs.
class LeafedPage : public BookPage {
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
