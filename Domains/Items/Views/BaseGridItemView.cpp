#include "Domains/Items/Views/BaseGridItemView.h"
#include "Domains/Data/Canvases/CanvasName.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Data/Widgets/ItemDisplays.h"
#include "engine/scene/Motions.h"

void BaseGridItemView::InitGridItem(const GridItemPtr& item, IGridView& gridView) {
    _gridItem = item;
    _gridView = &gridView;
    if (!item->IsBoxItem()) {
        _icon->SetPicture(ItemPicture(item->Id()));
        _icon->GetObject().SetScale(IconScale());
    }
    // At each change of the board, all marks are taken away and given again. Players only see the result.
    Listen(item->OnTaskReadyStatus, [this](ItemTaskReadyStatus) { After(RealSeconds(0), [this] { ShowMarks(); }); });
    Listen(item->OnRelease, [this](bool) { Release(); });
    Listen(item->OnHighlight, &BaseGridItemView::HighlightView);
    SetOrder(_restingOrder);
}

void BaseGridItemView::Destroyed() {
    if (_gridItem) _gridItem->Interactable = true; // the view may be destroyed during a flight
}

// ---- places

void BaseGridItemView::SetPositionImmediately(Vec2 world) {
    _moving.Stop();
    _targetPosition = GetObject().Parent()->ToLocal(world);
    GetObject().SetPosition(_targetPosition);
    _gridItem->Interactable = true;
    ShowMarks();
}

void BaseGridItemView::SetPosition(Vec2 world, std::function<void()> onFinished, float atLeast) {
    auto& move = Behavior().MoveConfig; // its "duration" is a speed
    float distance = Length(world - CurrentWorldPosition()) * 0.75f;
    float seconds =
        move.Duration > 0 && !IsAt(world) ? std::max({distance / move.Duration, _shortestMove, atLeast}) : 0;
    if (!MoveThere(world, seconds, move.Ease, onFinished) && onFinished) onFinished();
}

void BaseGridItemView::HopAside(Vec2 world) {
    if (MoveThere(world, _hopSeconds, Ease::OutBack, {})) MoveBody("itemHopsAside");
}

bool BaseGridItemView::MoveThere(Vec2 world, float seconds, Ease ease, std::function<void()> onFinished) {
    _targetPosition = GetObject().Parent()->ToLocal(world);
    if (!_canSelfAnimateToPosition) return false;
    StopHintAnimation();
    _moving.Stop();
    bool far = !IsAt(world);
    if (far) SetOrder(std::max(_order, _restingOrder + 1)); // above the items that it passes
    _away = far || _following;                              // an item held right above its cell still has to land
    LetGo();
    _moving =
        Play(MoveTo(this, _targetPosition, seconds).Ease(ease).OnDone([this, onFinished] { Arrived(onFinished); }));
    ShowMarks();
    return true;
}

void BaseGridItemView::Arrived(const std::function<void()>& onFinished) {
    _moving = {};
    if (std::exchange(_away, false)) Land();
    else ShowMarks();
    if (onFinished) onFinished();
}

void BaseGridItemView::SpawnFromTo(Vec2 from, Vec2 to) {
    InitClicked(from);
    SetPositionImmediately(from);
    _canSelfAnimateToPosition = false;
    _gridItem->Interactable = false;
    Vec2 start = _targetPosition;
    _targetPosition = GetObject().Parent()->ToLocal(to);
    Vec2 way = _targetPosition - start;
    Vec2 top = start + way * _spawnCurveOffset + Vec2{0, Length(way) * _spawnCurveHeight};
    bool fromBoard = IGridDataProvider::IsInsideGrid(_gridView->GetCoordinatesFromWorldPosition(from));
    auto& flight = fromBoard ? Behavior().GridSpawnConfig : Behavior().SpawnConfig; // both "durations" are speeds
    float seconds = std::min(_spawnSeconds + Length(to - from) / std::max(flight.Duration, 0.1f), _mostSpawnSeconds);
    _moving =
        Play(MoveAlong(this, {start, top, _targetPosition}, seconds).Ease(flight.Ease).OnDone([this] { EndFlight(); }));
    MoveBody("itemFlies", Behavior().SpawnScaleConfig.Duration);
    ShowMarks();
}

void BaseGridItemView::EndFlight() {
    _moving = {};
    _canSelfAnimateToPosition = true;
    _gridItem->Interactable = true;
    _gridItem->Release(); // also calls Release() of this view, which lands
    _gridItem->Unselect();
    // The item was moved during the flight.
    if (Length(GetObject().Position() - _targetPosition) > 1) SetPosition(TargetPosition());
}

// ---- touches

void BaseGridItemView::InitClicked(Vec2 world) {
    _canSelfAnimateToPosition = true;
    _clickingStartPosition = world;
    _following = false;
    _settling.Stop();
    Raise();
}

void BaseGridItemView::Click(Vec2 world) {
    StopHintAnimation();
    InitClicked(world);
    MoveBody("itemTouched");
}

// Runs in every frame while the finger holds the item. It follows most of the way at once and the rest softly.
void BaseGridItemView::Drag(Vec2 world) {
    float far = Length(world - _clickingStartPosition);
    _following |= far > Behavior().MinDragDistance;
    if (!_following || !_canSelfAnimateToPosition) return;
    _moving.Stop();
    _targetPosition = GetObject().Parent()->ToLocal(world);
    float part = 1 - std::exp(-_followSpeed * Clocks::Delta());
    float behind = GetObject().Position().X - _targetPosition.X;
    _body->SetRotation(Mix(_body->Rotation(), std::clamp(behind * _leaning, -_mostLeaning, _mostLeaning), part / 2));
    GetObject().SetPosition(Mix(GetObject().Position(), _targetPosition, part));
}

// The finger lets go of the item, wherever it goes now.
void BaseGridItemView::LetGo() {
    if (!std::exchange(_following, false)) return;
    PlaySound(_moveSound);
    Play(TurnTo(_body, 0, 0.2f).Ease(Ease::OutBack));
}

void BaseGridItemView::Release() {
    LetGo();
    // Otherwise it lands when it is back on its cell.
    if (IsAt(_gridView->GetAdjustedWorldPosition(_gridItem->Coordinates))) Land();
}

void BaseGridItemView::Land() {
    ScaleAnimation();
    ShowMarks();
    // Until then, the displaced item slides out below this one.
    _settling = After(GameSeconds(0.15f), [this] { SetOrder(_restingOrder); });
}

// Only the partner grows, because the dragged item is lifted already.
void BaseGridItemView::HighlightView(bool on) {
    if (!_gridItem->Dragged() && !_overrideScale) {
        auto& grows = Behavior().ItemHighlightConfig;
        auto& [seconds, ease] = on ? grows.OnConfig : grows.OffConfig;
        if (!grows.IsEmpty()) Play(ScaleTo(_icon, IconScale() * (on ? grows.ScaleFactor : 1), seconds).Ease(ease));
        if (on) MoveBody("partnerCalls");
        else ScaleAnimation();
    }
    if (_partnerGround) _partnerGround->SetActive(on && !_gridItem->Dragged());
    ShowMarks();
}

void BaseGridItemView::PlaySound(const std::string& clip) {
    if (!clip.empty()) SfxManager::PlayClip(clip);
}

// ---- movements of the body

void BaseGridItemView::MoveBody(const std::string& motion, float seconds) {
    if (!_overrideScale) Play(Motion(motion, _body, 0, seconds));
}
void BaseGridItemView::Appear(float delay) { _appearing = Play(Motion("itemAppears", this, delay)); }
void BaseGridItemView::Leave() { LeaveWith("itemLeaves", &GetObject()); }
void BaseGridItemView::LeaveWith(const std::string& motion, Ref<Object> what) {
    StopTweens();
    if (_marks) _marks->SetActive(false);
    if (_collectedBackground) _collectedBackground->SetActive(false);
    Play(Motion(motion, what).OnDone([this] { Destroy(this); }));
}

void BaseGridItemView::ScaleAnimation() { MoveBody("itemDropped", Behavior().ScaleConfig.Duration); }
void BaseGridItemView::MergedAnimation() { MoveBody("merged", Behavior().ScaleConfig.Duration); }
void BaseGridItemView::ShowBoardBumpAnimation() { Play(Motion("itemHops", _body)); }

Ref<Object> BaseGridItemView::Burst(const std::string& particles) const {
    auto burst = Instantiate(particles, GetObject().Parent());
    burst->SetSorting(Sort{0, 7});
    burst->SetWorldPosition(TargetPosition());
    burst->After(GameSeconds(3), [burst] { Destroy(burst); });
    return burst;
}

void BaseGridItemView::StayWarm() {
    if (_partnerGround) _partnerGround->SetActive(true);
    if (_marks) _marks->SetActive(false);
}

void BaseGridItemView::MakeRoom(Vec2 centre) {
    if (!IsResting() || _gridItem->IsBoxItem()) return;
    Vec2 way = CurrentWorldPosition() - centre;
    way = way * (_givesWay / std::max(Length(way), 0.001f));
    auto there = [](float part) {
        return [part](float, float k) { return part * std::sin(k * 3.1416f) * (1 - k) * 1.7f; };
    };
    Play(FromRest(_body, Property::X, 0.3f, there(way.X)));
    Play(FromRest(_body, Property::Y, 0.3f, there(way.Y)));
}

bool BaseGridItemView::StartHintAnimation(Vec2 partner) {
    if (!IsResting()) return false;
    Vec2 way = partner - CurrentWorldPosition();
    const char* across = way.X > 0 ? "leansRight" : "leansLeft";
    const char* along = way.Y > 0 ? "leansUp" : "leansDown";
    _hint = Play(Motion(std::abs(way.X) >= std::abs(way.Y) ? across : along, _body).Repeat(-1));
    return true;
}

void BaseGridItemView::Call() { _hint = Play(Motion("caseCalls", _body)); }

void BaseGridItemView::Highlight() {
    _overrideScale = true;
    _appearing.Finish();
    StopTweens();
    if (!_canSelfAnimateToPosition) GetObject().SetPosition(_targetPosition), EndFlight();
    GetObject().SetSorting(Sort{SortLayer(CanvasName::OverlayUI), 3, true});
    _body->SetSorting(Sort{0, 3}); // draws the item above its shadow and below its marks
    SortMarks(Sort{0, 5});
}

void BaseGridItemView::SetOrder(int order) {
    if (_overrideScale) return; // it stays above the dark of the lesson
    _order = order;
    LiftShadow(order == _touchedOrder);
    GetObject().SetSorting(Sort{0, order});
    SortMarks(Sort{0, std::min(order + 2, 7)});
}

// The shadow of a lifted item is above the boxes that it passes. Other shadows are below all items.
void BaseGridItemView::LiftShadow(bool lifted) {
    if (!_shadow) return;
    _shadow->SetSorting(Sort{0, lifted ? _touchedOrder - 1 : _restingOrder - 1});
    if (std::exchange(_lifted, lifted) != lifted) Play(Motion(lifted ? "shadowFalls" : "shadowReturns", _shadow));
}

void BaseGridItemView::SortMarks(Sort sort) {
    if (_marks) _marks->SetSorting(sort);
}

// ---- marks

void BaseGridItemView::SetFramed(bool framed) {
    _framed = framed;
    ShowMarks();
}

bool BaseGridItemView::IsAt(Vec2 world) const { return Length(world - CurrentWorldPosition()) < 0.001f; }

bool BaseGridItemView::IsResting() const {
    return _canSelfAnimateToPosition && !_moving.Active() && _gridItem->Interactable && !_gridItem->Dragged() &&
           !_gridItem->Highlighted();
}

bool BaseGridItemView::IsNeeded() const { return _gridItem->TaskReadyStatus() != ItemTaskReadyStatus::NotReady; }

void BaseGridItemView::ShowMarks() {
    bool free = IsResting() && !_framed, needed = free && IsNeeded();
    if (_collectedBackground) {
        auto status = std::max(_gridItem->TaskReadyStatus(), ItemTaskReadyStatus::PartiallyReady);
        _collectedBackground->SetTint(_visualConfig->ItemColorsConfig().GetItemTaskColorFor(status));
        _collectedBackground->SetActive(needed);
    }
    Pop(_collected, needed);
    Pop(_maxRank, free && !needed && _gridItem->IsAtMaxRank());
}

void BaseGridItemView::Pop(Ref<Object> mark, bool on) {
    if (!mark || mark->Active() == on) return;
    mark->SetActive(on);
    if (on && _shown) Play(Motion("pop", mark));
}
