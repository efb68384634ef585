#include "Domains/Items/Views/BoosterGridItemView.h"
#include "Domains/Data/Common/PlayerCommonKeys.h"
#include "Domains/Data/Items/Events/BoardEvent.h"
#include "Domains/Data/UI/UIEvents.h"
#include "Domains/Items/Views/SpawningGridItemView.h"
#include "engine/scene/Motions.h"

void BoosterGridItemView::InitGridItem(const GridItemPtr& item, IGridView& gridView) {
    BaseGridItemView::InitGridItem(item, gridView);
    if (auto booster = std::dynamic_pointer_cast<BoosterGridItem>(item))
        Listen(booster->OnActivated, &BoosterGridItemView::ActivateBooster);
}

void BoosterGridItemView::Click(Vec2 world) {
    BaseGridItemView::Click(world);
    PlayTappedSound();
}

void BoosterGridItemView::ActivateBooster(const GridItemPtr& target) {
    switch (ConfigData().ItemCollectionType) {
    case ItemCollectionType::TimeSkipBoosters: return SkipTime();
    case ItemCollectionType::UnlimitedEnergyBooster: return FreeEnergy();
    case ItemCollectionType::CaseBoosters: return BoostCase(target);
    case ItemCollectionType::ItemRankBooster: return RankUp(target);
    default: return;
    }
}

void BoosterGridItemView::SkipTime() {
    OnTutorialCollectedBooster(ItemCollectionType::TimeSkipBoosters);
    PlaySound(_timeSkipSound);
    _gridView->HighlightGridItem(nullptr);
    Burst(_timeParticles);
    _gridView->PlayBoardBoosterAnimations(GridItem()->Coordinates, {this});
}

void BoosterGridItemView::FreeEnergy() {
    OnTutorialCollectedBooster(ItemCollectionType::UnlimitedEnergyBooster);
    PlaySound(_unlimitedEnergySound);
    _gridView->HighlightGridItem(nullptr);
    Burst(_confettiParticles);
}

// ---- onto a case

void BoosterGridItemView::BoostCase(const GridItemPtr& target) {
    if (!target) return Leave();
    GridItem()->Interactable = false;
    SetPosition(_gridView->GetAdjustedWorldPosition(target->Coordinates), [this] { HitCase(); });
    _gridView->HighlightGridItem(target);
}

void BoosterGridItemView::HitCase() {
    Raise();
    PlaySound(_boosterSound);
    _sparks->Emit();
    Play(Motion("vanishes", _body));
    Play(Tween().Wait(0.5f).Call([this] { _sparks->Emit(); }).Wait(1).Call([this] { Leave(); }));
}

// ---- onto an item that gets the next rank

void BoosterGridItemView::RankUp(const GridItemPtr& target) {
    GridItemViewRef shown = target ? _gridView->GetViewFor(target) : GridItemViewRef();
    auto ranked = target ? _gridDataProvider->GetItemAt(target->Coordinates) : nullptr;
    Ref<BaseGridItemView> view = dynamic_cast<BaseGridItemView*>(shown.Get());
    if (!view || !ranked) return Leave();
    PlaySound(_rankUpSound);
    BoardObserver::FireEvent<BoardEvent::RankUp>();
    _gridView->HighlightGridItem(nullptr);
    Raise();
    _trailParticles->Emit();
    _inputLock = _inputService->LockInput();
    SetCanSelfAnimateToPosition(false);
    Play(CircleAround(view->TargetPosition()).OnDone([this, view, ranked] { EndRankUp(view, ranked); }));
}

// One full turn in a spiral, then a short fall onto the centre.
Tween BoosterGridItemView::CircleAround(Vec2 centre) {
    auto circle = [this, centre](float k, bool) {
        float turn = (90 + 360 * k) * Radians;
        Vec2 aim = centre + Vec2{std::cos(turn), std::sin(turn)} * _circleRadius;
        GetObject().SetWorldPosition(Mix(CurrentWorldPosition(), aim, k));
    };
    auto fall = [this, centre](float k, bool) {
        GetObject().SetWorldPosition(centre + Vec2{0, _circleRadius / 2 * (1 - k)});
    };
    return Tween(0.75f, circle).Ease(Ease::InSine).Then(Tween(0.25f, fall));
}

void BoosterGridItemView::EndRankUp(Ref<BaseGridItemView> target, const GridItemPtr& ranked) {
    _inputLock.reset();
    _playerDataManager->CompleteByKey(PlayerCommonKeys::FirstCollectedRankUpKey);
    if (_gridDataProvider->GetItemAt(ranked->Coordinates) == ranked) {
        _gridView->RemoveViewAt(ranked->Coordinates, true);
        auto made = _gridView->AddViewFor(ranked, ranked->Coordinates);
        _gridDataProvider->SelectGridItem(ranked, true);
        if (auto* view = dynamic_cast<BaseGridItemView*>(made.Get())) view->MergedAnimation();
        if (auto* caseView = dynamic_cast<CaseGridItemView*>(made.Get())) caseView->AnimateTimer();
        UiVisualHintEventData plusOne{_plusOneGraphic, _gridView->GetAdjustedWorldPosition(ranked->Coordinates)};
        UiEventsObserver::FireEvent<UIEvents::UiShowGraphicHint>(plusOne);
    }
    Destroy(target); // does nothing if the board has already removed it
    Leave();
}

COMPONENT(BoosterGridItemView)
