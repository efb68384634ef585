#include "Domains/Items/Views/ItemGridItemView.h"
#include "Domains/Data/Items/Grid/GridItems.h"
#include "Domains/Data/Tasks/TaskEvent.h"
#include "engine/scene/Motions.h"

void ItemGridItemView::Click(Vec2 world) {
    BaseGridItemView::Click(world);
    PlayTappedSound();
}
COMPONENT(ItemGridItemView)

void CurrencyItemGridItemView::Start() {
    ItemGridItemView::Start();
    if (GridItem()->IsAtMaxRank()) _particleSystem->Emit();
}

void CurrencyItemGridItemView::Leave() {
    Raise();
    PlaySound(_collectedSound);
    LeaveWith("itemCollected", &GetObject());
}
COMPONENT(CurrencyItemGridItemView)

void BoxBaseGridItemView::InitGridItem(const GridItemPtr& item, IGridView& gridView) {
    BaseGridItemView::InitGridItem(item, gridView);
    auto box = std::dynamic_pointer_cast<BoxGridItem>(item);
    if (!box) return;
    Listen(box->OnUnlockEpisodeChanged, &BoxBaseGridItemView::ShowEpisode);
    ShowEpisode(box->UnlockEpisode());
    TasksObserver::AddListener<TaskEvent::EpisodeStarted>(this, [this](int32_t) { WakeUp(); });
}

void BoxBaseGridItemView::ShowEpisode(int32_t episode) {
    _episode = episode;
    _unlockLevelText->SetText(std::to_string(episode));
    _unlockLevelText->SetActive(IsNear());
    _far->SetActive(!IsNear());
}
bool BoxBaseGridItemView::IsNear() const { return _episode <= _currentEpisode->CurrentEpisodeId() + 1; }

void BoxBaseGridItemView::WakeUp() {
    if (!_far->Active() || !IsNear()) return;
    float after = 0.05f * float(GridItem()->Coordinates.X + GridItem()->Coordinates.Y);
    _unlockLevelText->SetActive(true);
    Play(Motion("turnsMint", _unlockLevelText, after, 0.3f));
    Play(FadeTo(_far, 0, 0.3f).Delay(after).OnDone([this] { _far->SetActive(false); }));
}

// When many boxes open, they don't all open at the same moment.
void BoxBaseGridItemView::Leave() {
    auto cell = GridItem()->Coordinates;
    After(GameSeconds(_openingStep * float((cell.X * 3 + cell.Y * 2) % 5)), [this] { Open(); });
}

void BoxBaseGridItemView::Open() {
    Raise();
    _unlockLevelText->SetActive(false);
    _far->SetActive(false);
    _icon->SetPicture(_untied);
    _bow->SetActive(true);
    Instantiate(_openingParticles, &GetObject());
    PlaySound(_openingSound);
    LeaveWith("boxOpens", _body);
    Play(Motion("bowFlies", _bow));
}

void BoxBaseGridItemView::HideUi() {
    _unlockLevelText->SetActive(false);
    _far->SetActive(false);
    _icon->SetActive(false);
}
COMPONENT(BoxBaseGridItemView)
