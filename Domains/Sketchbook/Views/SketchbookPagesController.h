#pragma once
#include "Domains/Data/Widgets/Tabs.h"
#include "Domains/Sketchbook/Views/BookPage.h"
#include "engine/scene/Touchable.h"

// Shows one page at a time and turns the leaf between them. Players use a tab, an arrow, or drag the leaf.
class SketchbookPagesController : public Touchable {
public:
    void Setup(Ref<SketchBookPopup> book);
    void SelectPage(SketchbookPageType page);
    void SelectNoAnimation(SketchbookPageType page);
    void MoveInsidePage(bool right);
    void TurnTo(std::function<void()> show) { // turns to another entry of the same page
        if (!Animating()) Turn(std::move(show), true);
    }
    void CloseEverything();
    bool Animating() const { return _turning.Active(); }
    void FinishTurning() { _turning.Finish(); }

    bool TakesDrag(Vec2 by) const override { return std::abs(by.X) > std::abs(by.Y); }
    void Dragged(const Touch& touch) override;
    void Released(const Touch&) override;
    void Cancelled() override { Released({}); }
    DESIGN(Component, _tabs, _pages, _leaf, _items)

private:
    Ref<BookPage> Current() const { return _pages[size_t(_current)]; }
    std::function<void()> WhatComes(bool right);
    void Turn(std::function<void()> show, bool right, float from = 0);
    void ShowLeaf(float turned, bool right);

    Ref<Tabs> _tabs;
    std::vector<Ref<BookPage>> _pages; // in the order of SketchbookPageType
    Ref<Object> _leaf;                 // turns about the spine
    Ref<Object> _items;                // the content of the pages
    int _current = 0;
    float _held = 0; // how far the finger has turned the leaf, 0 to 1
    bool _heldRight = false;
    Running _turning;
    Inject<ISketchBookDataProvider> _books;
};
