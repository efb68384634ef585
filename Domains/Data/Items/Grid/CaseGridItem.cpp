/*
 * Drives a case through its rounds by comparing UTC timestamps instead of counting ticks.
 * HandleFirstSpawn starts a charge. UpdateTime calls CheckRoundProgression, which hands over to
 * GoToRound once the charge has ended, and that refills the queue and makes the case available.
 * _roundEnd and _firstRoundSpawn hold the timing and are saved, so LoadRound can catch up with the
 * clock. Boosted items lie outside the queue, come out first and keep a case available even while
 * its status is OutOfItems.
 */
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "Domains/Data/Core/TimeUtils.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"

using Status = ItemCaseChargingStatus;

static int64_t Now() { return TimeUtils::GetCurrentUtcTimestampMillis(); }

const CaseItemConfig& CaseGridItem::ConfigData() const {
    // Nothing checks this cast at run time, so a case must be constructed with a CaseItemConfig.
    return static_cast<const CaseItemConfig&>(BaseGridItem::ConfigData());
}

void CaseGridItem::Initialize() {
    Listen(_caseSettings->OnVerifyCaseLockedProgression, &CaseGridItem::HandleCaseProgressionVerification);
    SpawningGridItem::Initialize();
}

// After a lesson that needed only one collection, the case gives everything again.
void CaseGridItem::HandleCaseProgressionVerification() {
    if (!_isInLockedProgression || _caseSettings->GetMainCollectionOfCase(Id())) return;
    // An empty case goes on charging; its next fill draws from all outputs anyway.
    if (_status != Status::OutOfItems) FillForRound();
}

// ---- rounds

int32_t CaseGridItem::ChargeInSeconds() const {
    return int32_t(_caseSettings->CaseDifficultyConfig().ChargeFactor * float(ConfigData().RoundOneChargeSeconds));
}

int32_t CaseGridItem::OutputOf(int32_t round) const {
    int32_t all = ConfigData().ItemOutput;
    if (all <= 0) return 0;
    // With an ItemOutput of 10 the rounds give 10, 7 and 4. An OutputFactor of 0.5 then makes them
    // 5, 3 and 2.
    int32_t output = (all * (MaxChargeRounds - round) + MaxChargeRounds - 1) / MaxChargeRounds; // thirds, rounded up
    output = int32_t(_caseSettings->CaseDifficultyConfig().OutputFactor * float(output));
    return std::max(output, 1); // an empty round could never begin
}

// Items that are left from the last round stay, up to twice a full case.
void CaseGridItem::FillForRound(int32_t leftovers) {
    _maxOutput = CalculateMaxOutput();
    // Only the number of leftovers counts, because the queue is drawn anew. If a full case has 10,
    // round 1 adds 7: 5 leftovers give 12, 15 give 20, and 25 stay 25.
    SetupSpawningSequencer(std::min(_maxOutput + leftovers, std::max(leftovers, 2 * OutputOf(0))));
}

void CaseGridItem::GoToRound(int32_t round) {
    // Must come first, because CalculateMaxOutput and FillForRound take the size from _round.
    _round = round;
    _roundEnd = 0;
    int32_t left = _itemsToSpawn.Count();
    if (round == 0) {
        _firstRoundSpawn = 0;
        // FillForRound adds the full round again, so it is subtracted here. With a full round of
        // 10, 4 left become 0 + 10, and 14 left become 4 + 10.
        left = std::max(left - CalculateMaxOutput(), 0); // the case is full, or keeps what is left if that is more
    }
    FillForRound(left);
    _status = Status::ReadyForFirstInput;
    SetAvailable(true);
}

// True if nobody has tapped the case for as long as all remaining rounds take.
bool CaseGridItem::IsRefilled(int64_t now) const {
    int64_t charge = ChargeInSeconds() * 1000ll;
    // _roundEnd - charge is the moment the charge began. With a charge of 60 s, round 0 needs 180
    // s from then, round 1 needs 120 s and round 2 needs 60 s.
    return now - (_roundEnd - charge) >= (MaxChargeRounds - _round) * charge;
}

// A smaller round that nobody has tapped is replaced by a full one as soon as all three rounds could have charged since
// the first tap.
bool CaseGridItem::IsRefilledUntouched(int64_t now) const {
    return _status == Status::ReadyForFirstInput && _round > 0 && _firstRoundSpawn > 0 &&
           now - _firstRoundSpawn >= MaxChargeRounds * ChargeInSeconds() * 1000ll;
}

bool CaseGridItem::CheckRoundProgression() {
    int64_t now = Now();
    // Comes before the status check, which returns early for a round that still waits for its
    // first tap.
    if (IsRefilledUntouched(now)) {
        GoToRound(0);
        return true;
    }
    if (_roundEnd <= 0 || _status == Status::ReadyForFirstInput) return false;
    _roundEnd = std::min(_roundEnd, now + int64_t(ChargeInSeconds()) * 1000); // the clock was set back
    if (now < _roundEnd) return false;
    // If a charge of 60 s began at 0 s in round 0, a check at 130 s leads to round 1, and one at
    // 200 s straight to a full case.
    GoToRound(IsRefilled(now) ? 0 : (_round + 1) % MaxChargeRounds);
    return true;
}

void CaseGridItem::UpdateTime() {
    if (_isPaused) return;
    if (_status != Status::OutOfItems && !Available()) SetAvailable(true);
    CheckRoundProgression();
}

// The timestamps don't stop during a pause, so the round may end right here.
void CaseGridItem::ResumeCharging() {
    _isPaused = false;
    UpdateTime();
}

void CaseGridItem::SkipTime(float seconds) {
    if (_status != Status::OutOfItems) return;
    // Never earlier than now, so a long skip ends only this round. Otherwise, skipping 500 s of a
    // 60 s charge would look to IsRefilled like three idle charges and fill the case.
    if (_roundEnd > 0) _roundEnd = std::max(TimeUtils::AddSecondsToUtcTimestamp(_roundEnd, -double(seconds)), Now());
    UpdateTime();
}

float CaseGridItem::CurrentTime() const {
    return _roundEnd <= 0 ? 0 : std::max(float(TimeUtils::GetSecondsBetweenTimestamps(_roundEnd, Now())), 0.f);
}

uint32_t CaseGridItem::PriceToSkip() const {
    int32_t charge = ChargeInSeconds();
    // The share of the charge that is left, rounded down: 30 s of 60 s at 11 gems cost 5.
    return charge <= 0 ? 0 : uint32_t(CurrentTime() / float(charge) * float(ConfigData().SkipRechargeGems));
}

bool CaseGridItem::IsFull() const {
    if (!Available() || _maxOutput < 1 || _status == Status::OutOfItems) return false;
    // An untapped round is full whatever its size. A charging one is full only while its queue
    // still reaches _maxOutput.
    return _status == Status::ReadyForFirstInput || _itemsToSpawn.Count() >= _maxOutput;
}

// ---- giving

std::optional<int32_t> CaseGridItem::PeekItemToSpawn() {
    if (_boostedItems <= 0 || ConfigData().CaseSpawnData.empty()) return SpawningGridItem::PeekItemToSpawn();
    // Kept until TakeItem, so repeated peeks show the item that will really come out.
    if (!_nextBoosted) _nextBoosted = EnumerableExtensions::RandomItem(ConfigData().CaseSpawnData).ID;
    return _nextBoosted;
}

void CaseGridItem::TakeItem() {
    // _nextBoosted tells whether the last peek chose a boosted item. Without a peek, the queue
    // would give the item even if boosted ones are left.
    if (!_nextBoosted) return SpawningGridItem::TakeItem();
    _nextBoosted.reset();
    --_boostedItems;
}

void CaseGridItem::HandleFirstSpawn() {
    if (_status != Status::ReadyForFirstInput) return;
    SpawningGridItem::HandleFirstSpawn();
    // Smaller rounds keep this time, because IsRefilledUntouched measures from the first tap of
    // the full round.
    if (_round == 0 && _firstRoundSpawn == 0) _firstRoundSpawn = Now();
    SetRoundEndTimestamp();
}

void CaseGridItem::SetRoundEndTimestamp() { _roundEnd = Now() + ChargeInSeconds() * 1000ll; }

void CaseGridItem::MarkAsEmpty() {
    SpawningGridItem::MarkAsEmpty();
    if (_boostedItems > 0) SetAvailable(true);
    // If the charge is already over, the next round starts without waiting for a tick.
    UpdateTime();
}

void CaseGridItem::BoostItems(int32_t extraItems) {
    _boostedItems += extraItems;
    SetAvailable(true);
    OnBoosted();
}

void CaseGridItem::ResetAvailableItems(bool keepAvailableItemsCount) {
    // Draws new items but keeps their number. Boosted items count for the condition, not for the
    // new queue.
    if (keepAvailableItemsCount && AvailableSpawnCount() > 0) return SetupSpawningSequencer(_itemsToSpawn.Count());
    FillForRound();
    if (_status != Status::OutOfItems) return;
    _status = Status::ReadyForFirstInput; // its charge is over
    _roundEnd = 0;
    SetAvailable(true);
}

// ---- saving and loading

GridItemSaveData CaseGridItem::GetItemSaveData() const {
    auto saved = SpawningGridItem::GetItemSaveData();
    // _nextBoosted isn't saved, so the first peek after loading draws again.
    saved.BoostedCount = _boostedItems;
    saved.CurrentRound = _round;
    saved.CurrentTime = CurrentTime();
    saved.SaveTimestamp = Now();
    saved.RoundEndTimestamp = _roundEnd;
    saved.FirstRoundSpawnTimestamp = _firstRoundSpawn;
    return saved;
}

void CaseGridItem::Load(const GridItemSaveData& saved) {
    _boostedItems = std::max(saved.BoostedCount, 0);
    FirstTimeSpawned = saved.FirstItemSpawned;
    // Must come before GoToRound, which counts this queue as leftovers.
    LoadQueue(saved.AvailableItemsToSpawn);
    _isInLockedProgression = saved.IsInLockedProgression;
    _round = saved.CurrentRound >= 0 && saved.CurrentRound < MaxChargeRounds ? saved.CurrentRound : 0;
    if (saved.RoundEndTimestamp == 0 && saved.ChargeEndTimestamp > 0) GoToRound(0); // an older version saved this case
    else if (saved.RoundEndTimestamp > 0 || saved.ItemCaseChargingStatus == Status::ReadyForFirstInput)
        LoadRound(saved);
    else GoToRound(_round); // otherwise nothing would ever charge it
    if (_boostedItems < 1) return;
    // Comes last, because LoadRound makes an OutOfItems case unavailable even if it has boosted
    // items.
    SetAvailable(true);
    OnBoosted();
}

// Also counts the time while the game was closed.
void CaseGridItem::LoadRound(const GridItemSaveData& saved) {
    _status = saved.ItemCaseChargingStatus;
    _roundEnd = saved.RoundEndTimestamp;
    _firstRoundSpawn = saved.FirstRoundSpawnTimestamp;
    HandleCaseProgressionVerification();
    if (CheckRoundProgression()) return;
    if (_itemsToSpawn.IsEmpty() && _status != Status::OutOfItems) FillForRound();
    _maxOutput = CalculateMaxOutput();
    SetAvailable(_status != Status::OutOfItems);
}
