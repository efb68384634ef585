#include "Domains/Tutorial/Views/TutorialUI.h"
#include "Domains/Data/Tutorial/TutorialFlags.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "engine/scene/Motions.h"
#include "engine/scene/Pointer.h"

void TutorialUI::Created() {
    _scope.Offer<TutorialUI>(*this);
    _dark->SetActive(false);
    HideHand();
    MoveWindow(0);
}

void TutorialUI::Update(float seconds) {
    MoveHand(seconds);
    MoveWindow(seconds);
    if (_hintUI->IsOpen() && !std::exchange(_hintIsPlaced, true)) PlaceHint();
    _calls = _hand->Active() || _dark->Active() ? TutorialFlags::OtherCalls.Hold() : SharedLock();
}

// ---- the hand

void TutorialUI::ShowHand(Spot from, Spot to, const std::string& source, int order) {
    if (_activeSource == LessonsHand && source != LessonsHand) return;
    _activeSource = source;
    _from = std::move(from);
    _to = std::move(to);
    _hintIsPlaced = false;
    HideHand(); // the movement starts again
    _hand->SetSorting(Sort{0, _above ? *_above + 2 : order, true});
}

void TutorialUI::PointAt(const std::vector<GridItemPtr>& items, const std::string& source) {
    SimulateDragging(items.front(), items.back(), source);
    if (_activeSource != source || items.size() > 1 || items.front()->PreviouslyClicked()) return;
    _board->SelectGridItem(items.front(), true);
}

void TutorialUI::StopAnimatingHand(const std::string& source) {
    if (_activeSource != source) return;
    _activeSource.clear();
    _from = _to = {};
    HideHand();
}

void TutorialUI::HideHand() {
    _moving.Finish();
    _hand->SetActive(false);
    _trail->SetActive(false);
}

std::optional<std::pair<Vec2, Vec2>> TutorialUI::HandMovement() const {
    auto from = _from(), to = _to();
    if (!_hand->Active() || !from || !to || IsCovered()) return {};
    return std::pair(from->Centre(), to->Centre());
}

void TutorialUI::MoveHand(float seconds) {
    _aside = Pointer::Down() || Pointer::JustPressed() ? _timeToShow : _aside - seconds;
    auto from = _from(), to = _to();
    if (!from || !to || _aside > 0) return HideHand();
    Vec2 start = from->Centre(), end = to->Centre();
    bool drags = start != end;
    if (!drags && from->W > 1.8f * from->H) start.Y = end.Y = from->Y;             // below the word on a button
    if (!drags && Length(start - _hand->WorldPosition()) > 0.5f) _moving.Finish(); // it taps again in another place
    _hand->SetActive(true);
    _since += seconds;
    if (!_moving.Active()) {
        _moving = Play(Motion(drags ? "handDrags" : "handTaps", _finger));
        _since = 0;
    }
    float way = EaseAt(Ease::InOutSine, std::clamp((_since - _dragDelay) / _dragSeconds, 0.f, 1.f));
    _hand->SetWorldPosition(Mix(start, end, way));
    _trail->SetActive(drags);
    Vec2 behind = _trail->Parent()->ToLocal(start), now = _hand->Position(), line = now - behind;
    _trail->SetPosition((behind + now) * 0.5f);
    _trail->SetSize({Length(line), _trail->Size().Y});
    _trail->SetRotation(std::atan2(line.Y, line.X) / Radians);
    _trail->SetAlpha(_finger->Alpha());
}

// ---- among popups

void TutorialUI::ComeAbovePopups() {
    _above = PopupUi::CurrentMaxLayer();
    GetObject().SetSorting(Sort{0, *_above + 1, true});
}

void TutorialUI::GoBelowPopups() {
    _above.reset();
    GetObject().SetSorting({});
}

bool TutorialUI::IsCovered() const {
    int newest = PopupUi::CurrentMaxLayer();
    return _above ? newest > *_above : _popupManager->IsPresentingAnyPopup() && _hand->Sorting()->Order < newest;
}

// ---- the dark and its window

void TutorialUI::DarkenBackground(bool takesTouches, float depth) {
    HideSeeThrough();
    _aside = std::min(_aside, _soon); // the player should see the new step soon
    _dark->SetTouchable(takesTouches);
    if (!_dark->Active()) _dark->SetAlpha(0);
    _dark->SetActive(true);
    _darkening.Stop();
    _depth = depth;
    _darkening = Play(FadeTo(_dark, depth, 0.2f).Real());
}

void TutorialUI::StopDarkeningBackground() {
    _dark->SetTouchable(false);
    _darkening.Stop();
    _darkening = Play(FadeTo(_dark, 0, 0.2f).Real().OnDone([this] {
        _dark->SetActive(false);
        HideSeeThrough();
    }));
}

void TutorialUI::ShowSeeThrough(Spot on) {
    _seen = std::move(on);
    _windowSince = 0;
    _hintIsPlaced = false;
}

void TutorialUI::MoveWindow(float seconds) {
    auto seen = _seen();
    _windowFrame->SetActive(bool(seen));
    _window->SetSize({});
    if (!seen) return _window->SetPosition({0, 1e5f}); // outside the dark layer
    _windowSince += seconds;
    float open = EaseAt(Ease::OutBack, std::min(_windowSince / _windowOpens, 1.f));
    _window->SetWorldPosition(seen->Centre());
    Vec2 low = _window->Parent()->ToLocal({seen->X, seen->Y});
    Vec2 high = _window->Parent()->ToLocal({seen->X + seen->W, seen->Y + seen->H});
    _window->SetSize((high - low) * open);
    _windowFrame->SetAlpha(std::min(_dark->Alpha() / _depth, 1.f));
    _windowFrame->SetPosition(_window->Position());
    _windowFrame->SetSize(_window->Size() + Vec2{_frameWidth, _frameWidth});
}

// ---- the speaker

void TutorialUI::ShowHintUI(const std::string& text, const std::string& character, std::vector<Spot> besides) {
    _hintUI->Setup(text, character);
    _besides = std::move(besides);
    _hintIsPlaced = false;
}

void TutorialUI::PlaceHint() {
    std::vector<Rect> shown;
    if (auto window = _seen()) shown.push_back(*window);
    for (auto& spot : _besides)
        if (auto area = spot()) shown.push_back(*area);
    float hand = _finger->WorldArea().H; // it hangs below the place it points at
    for (auto* spot : {&_from, &_to})
        if (auto area = (*spot)()) shown.push_back({area->X, area->Y - hand, area->W, area->H + hand});
    _hintUI->KeepClearOf(shown);
}

COMPONENT(TutorialUI)
