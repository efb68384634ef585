#include "Domains/Items/Views/SpawningGridItemView.h"
#include "engine/core/Format.h"
#include "engine/scene/Motions.h"

void SpawningGridItemView::InitGridItem(const GridItemPtr& item, IGridView& gridView) {
    BaseGridItemView::InitGridItem(item, gridView);
    Listen(SpawningItem().OnAvailableChanged, [this](bool available) { OnAvailable(available); });
    Listen(SpawningItem().OnSpawnedItem, [this](int32_t) { OnItemSpawned(); });
    OnAvailable(SpawningItem().Available());
}

void SpawningGridItemView::Click(Vec2 world) {
    bool gives = SpawningItem().Available() && GridItem()->PreviouslyClicked(); // then the new thing is what sounds
    BaseGridItemView::Click(world);
    if (!gives) PlayTappedSound();
}

void SpawningGridItemView::OnItemSpawned() {
    PlaySound(_spawnItemSound);
    MoveBody("generatorGives");
}

void SpawningGridItemView::OnAvailable(bool available) {
    _available = available;
    ShowMarks();
}

void SpawningGridItemView::ShowMarks() {
    BaseGridItemView::ShowMarks();
    _glowParent->SetActive(_available && CanSelfAnimateToPosition());
    _sparkles->SetActive(_available && IsResting());
    if (_energyParent) _energyParent->SetActive(_available);
}
COMPONENT(GiftPackGridItemView)
COMPONENT(GoodyBagGridItemView)

// ---- cases

void CaseGridItemView::InitGridItem(const GridItemPtr& item, IGridView& gridView) {
    SpawningGridItemView::InitGridItem(item, gridView);
    Listen(CaseItem().OnBoosted, &CaseGridItemView::ShowBoost);
    _wasEmpty = CaseItem().CurrentStatus() == ItemCaseChargingStatus::OutOfItems;
    ShowBoost();
}

void CaseGridItemView::ShowBoost() {
    int32_t extra = CaseItem().BoostedExtraItems();
    _boosterParent->SetActive(extra > 0);
    if (extra > 0) _boosterText->SetText("+" + std::to_string(extra));
}

void CaseGridItemView::Update(float) {
    bool empty = CaseItem().CurrentStatus() == ItemCaseChargingStatus::OutOfItems;
    bool waits = empty && CaseItem().BoostedExtraItems() == 0;
    _timerIcon->SetActive(waits && CaseItem().ChargeInSeconds() > 0);
    if (waits) ShowTime();
    if (std::exchange(_wasEmpty, empty) && !empty) PlaySound(_chargedSound);
}

static std::string ClockTime(int seconds) { // 2:10, 1:02:10
    int hours = seconds / 3600, minutes = seconds / 60 % 60;
    return hours ? Format("%d:%02d:%02d", hours, minutes, seconds % 60) : Format("%d:%02d", minutes, seconds % 60);
}

void CaseGridItemView::ShowTime() {
    float left = CaseItem().CurrentTime(), charge = float(std::max(CaseItem().ChargeInSeconds(), 1));
    _fill->SetFill(std::clamp(1 - left / charge, 0.05f, 1.f));
    int seconds = int(std::ceil(left));
    if (std::exchange(_shownSeconds, seconds) != seconds) _timerText->SetText(ClockTime(seconds));
}

void CaseGridItemView::OnItemSpawned() {
    SpawningGridItemView::OnItemSpawned();
    if (!_boosterParent->Active()) return;
    ShowBoost();
    if (!_boosterParent->Active()) _gridView->HighlightGridItem(GridItem()); // it is an ordinary case again
}

void CaseGridItemView::AnimateTimer(float delay) { Play(Motion("timerPulses", _timerIcon, delay)); }
COMPONENT(CaseGridItemView)
