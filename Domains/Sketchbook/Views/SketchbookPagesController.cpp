#include "Domains/Sketchbook/Views/SketchbookPagesController.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Data/UI/Hints.h"
#include "engine/scene/Moves.h"
#include "engine/scene/PagesBelow.h"
#include "engine/scene/Widgets/Image.h"

void SketchbookPagesController::Setup(Ref<SketchBookPopup> book) {
    for (auto& page : _pages) {
        page->BelongTo(book);
        Listen(page->Arrow, &SketchbookPagesController::MoveInsidePage);
    }
    Listen(_tabs->Chosen, [this](int index) {
        _tabs->Choose(_current); // the old tab stays selected until the page has turned
        SelectPage(SketchbookPageType(index));
    });
}

void SketchbookPagesController::CloseEverything() {
    for (auto& page : _pages)
        if (page->GetObject().Active()) page->Close();
}

void SketchbookPagesController::SelectNoAnimation(SketchbookPageType page) {
    CloseEverything();
    _current = int(page);
    _tabs->Choose(_current);
    Current()->Open();
}

void SketchbookPagesController::SelectPage(SketchbookPageType type) {
    auto& page = _pages[size_t(type)];
    if (Animating() || page == Current()) return;
    if (page->CanOpen()) return Turn([this, type] { SelectNoAnimation(type); }, int(type) > _current);
    ShowTextHint(page->CantOpenMessage(), _tabs->Tab(int(type))->GetObject().WorldPosition());
}

void SketchbookPagesController::MoveInsidePage(bool right) {
    if (!Animating() && Current()->CanMove(right)) Turn([this, right] { Current()->Move(right); }, right);
}

// ---- the leaf

void SketchbookPagesController::ShowLeaf(float turned, bool right) {
    _leaf->SetActive(turned > 0 && turned < 1);
    _leaf->SetScale({right ? 1 - 2 * turned : 2 * turned - 1, 1 + 0.03f * (1 - std::abs(1 - 2 * turned))});
}

void SketchbookPagesController::Turn(std::function<void()> show, bool right, float from) {
    if (!GetObject().ActiveInTree()) return;                                  // the book has been closed
    bool isSlow = !_books->IsCompletedKey(SketchBookKeys::FirstSbSessionKey); // until players have closed the book once
    float seconds = (isSlow ? 0.9f : 0.45f) * (1 - from);
    SfxManager::PlayClip("page_turn");
    _items->SetInteractable(false);
    auto open = [this, show = std::move(show)] { // while it is invisible, so that there is time to load its pictures
        show();
        PagesBelow(*_items, true);
    };
    _turning = Play(Tween()
                        .At(0, Animate(from, 1, seconds, [this, right](float k) { ShowLeaf(k, right); }))
                        .At(0, FadeTo(_items, 0, 0.1f))
                        .CallAt(0.1f, std::move(open))
                        .At(std::max(seconds / 2, 0.2f), FadeTo(_items, 1, 0.25f))
                        .OnDone([this] { _items->SetInteractable(true); }));
}

std::function<void()> SketchbookPagesController::WhatComes(bool right) {
    if (Current()->CanMove(right)) return [this, right] { Current()->Move(right); };
    int step = right ? 1 : -1, next = _current + step;
    while (next >= 0 && next < int(_pages.size()) && !_pages[size_t(next)]->CanOpen()) next += step;
    if (next < 0 || next >= int(_pages.size())) return {};
    return [this, next] { SelectNoAnimation(SketchbookPageType(next)); };
}

void SketchbookPagesController::Dragged(const Touch& touch) {
    if (Animating()) return;
    float moved = GetObject().ToLocal(touch.Position).X - GetObject().ToLocal(touch.Start).X;
    _heldRight = moved < 0;
    _held = WhatComes(_heldRight) ? std::min(std::abs(moved) / GetObject().Size().X, 0.95f) : 0;
    ShowLeaf(_held, _heldRight);
    _items->SetAlpha(std::max(1 - 4 * _held, 0.f));
}

void SketchbookPagesController::Released(const Touch&) {
    static constexpr float Enough = 0.15f;
    float held = std::exchange(_held, 0.f);
    if (held > Enough) return Turn(WhatComes(_heldRight), _heldRight, held);
    if (held <= 0) return;
    Play(Animate(held, 0, 0.15f, [this](float k) { ShowLeaf(k, _heldRight); }));
    Play(FadeTo(_items, 1, 0.15f));
}

COMPONENT(SketchbookPagesController)
