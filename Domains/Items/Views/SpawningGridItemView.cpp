#include "Domains/Items/Views/SpawningGridItemView.h"
#include "engine/scene/Motions.h"

void SpawningGridItemView::InitGridItem(const GridItemPtr& item, IGridView& gridView) {
    BaseGridItemView::InitGridItem(item, gridView);
    Listen(SpawningItem().OnAvailableChanged, [this](bool available) { OnAvailable(available); });
    Listen(SpawningItem().OnSpawnedItem, [this](int32_t) { OnItemSpawned(); });
    _glowParent->SetTint(GlowColor());
    OnAvailable(SpawningItem().Available());
}

void SpawningGridItemView::Click(Vec2 world) {
    BaseGridItemView::Click(world);
    _asked = GridItem()->PreviouslyClicked(); // a second tap: the new thing makes the sound
    if (!_asked) PlayTappedSound();
}

void SpawningGridItemView::Release() {
    bool refuses = std::exchange(_asked, false) && !Following();
    BaseGridItemView::Release();
    if (!refuses) return;
    PlayTappedSound();
    Play(Motion("itemRefuses", _body));
}

void SpawningGridItemView::OnItemSpawned() {
    _asked = false;
    double now = Clocks::Now(Clock::Game), before = std::exchange(_spawnedAt, now);
    // With quick taps the notes go up, as they do for arriving coins.
    _note = now - before < 1.2 ? std::min(_note + 1, _spawnNotes) : 1;
    PlaySound(_spawnNotes ? Format("%s_%02d", _spawnItemSound.c_str(), _note) : _spawnItemSound);
    MoveBody("generatorGives");
}

void SpawningGridItemView::OnAvailable(bool available) {
    _available = available;
    ShowMarks();
}

void SpawningGridItemView::ShowMarks() {
    BaseGridItemView::ShowMarks();
    // An empty case still glows; it only loses the sparkles and shows a clock.
    _glowParent->SetActive(CanSelfAnimateToPosition());
    _sparkles->SetActive(_available && IsResting());
    if (_energyParent) _energyParent->SetActive(_available);
}
COMPONENT(GiftPackGridItemView)
COMPONENT(GoodyBagGridItemView)

// ---- cases

void CaseGridItemView::InitGridItem(const GridItemPtr& item, IGridView& gridView) {
    SpawningGridItemView::InitGridItem(item, gridView);
    Listen(CaseItem().OnBoosted, [this] {
        ShowBoost();
        Play(Motion("pop", _boosterParent, 0.15f)); // when the booster has arrived
        Play(Motion("generatorGives", _body, 0.15f));
    });
    _timerIcon->SetupItem(std::static_pointer_cast<CaseGridItem>(item));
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
    bool waits = empty && CaseItem().BoostedExtraItems() == 0 && CaseItem().ChargeInSeconds() > 0;
    _timerIcon->SetActive(waits && _ftueDataProvider->FinishedTutorial());
    if (!std::exchange(_wasEmpty, empty) || empty) return;
    PlaySound(_chargedSound);
    ShowBoardBumpAnimation();
    Burst(_chargedParticles);
}

void CaseGridItemView::OnItemSpawned() {
    SpawningGridItemView::OnItemSpawned();
    if (!_boosterParent->Active()) return;
    ShowBoost();
    // The last extra item is out, so the case is an ordinary one again.
    if (!_boosterParent->Active()) _gridView->HighlightGridItem(GridItem());
}

void CaseGridItemView::SortMarks(Sort sort) {
    SpawningGridItemView::SortMarks(sort);
    _badges->SetSorting(sort);
}

void CaseGridItemView::CallAttention() {
    _infoGlow->SetActive(true);
    Play(Motion("buttonPunch", _body));
    Play(Motion("infoGlows", _infoGlow).OnDone([this] { _infoGlow->SetActive(false); }));
}

void CaseGridItemView::AnimateTimer() { Play(Motion("timerPulses", _timerIcon)); }
COMPONENT(CaseGridItemView)
