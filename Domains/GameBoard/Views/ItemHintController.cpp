/*
 * Waits for the idle event, lets a short delay pass and then animates something useful: a pair
 * that can merge, a button or a case. Board updates, popups, drags outside the storage and the
 * settings switch stop a running hint, and the first two also throw away the pairs found so far.
 * ShowHint uses up the sorted pairs from the back and searches again when none are left.
 * _hintingItems holds the views that were asked to move, so StopHint knows which ones to bring to
 * rest.
 */
#include "Domains/GameBoard/Views/ItemHintController.h"
#include "Domains/Data/Items/Events/BoardEvent.h"
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Data/Support/ISettingsDataProvider.h"
#include "Domains/Data/Support/SettingsEvent.h"
#include "Domains/Data/Tasks/TaskEvent.h"
#include "Domains/Data/Tutorial/TutorialFlags.h"
#include "engine/core/Preferences.h"
#include "engine/scene/Motions.h"

void ItemHintController::Created() {
    // The base class listens for the board. Without this call, _gameManager stays empty and no
    // pairs are found.
    SetupReference::Created();
    _isHintingOn = Preferences::Secret().Bool(SettingsKeys::HintSwitchKey, true);
    BoardObserver::AddListener<BoardEvent::BoardUpdated>(this, &ItemHintController::BoardUpdated);
    InputObserver::AddListener<InputEvent::Drag>(this, &ItemHintController::InputDrag);
    SettingsObserver::AddListener<SettingsEvent::HintsToggle>(this, &ItemHintController::OnHintsToggle);
    TasksObserver::AddListener<TaskEvent::TasksAvailableToFinish>(
        this, [this](const int32_t& count) { _canServe = count > 0; });
    Listen(_popupManager->OnToggleAnyPopupUi, &ItemHintController::TogglePanel);
    Listen(_inputIdleTimer->OnPlayerIdle, &ItemHintController::OnPlayerIdle);
}

void ItemHintController::OnPlayerIdle(bool idle) {
    // Seconds. A lesson's hand appears after the same event, and then no other hint is needed.
    static constexpr float HandComes = 0.2f;
    // Activity only cancels a call that is still waiting. A hint that already moves goes on until
    // StopHint runs.
    _calling.Stop();
    if (!idle) return;
    StopHint();
    _calling = After(GameSeconds(HandComes), [this] { CallPlayer(); });
}

void ItemHintController::CallPlayer() {
    // Checked after the delay, not when the idle event arrives, because a popup or a lesson may
    // have come up in between.
    if (!_isHintingOn || _popupManager->IsPresentingAnyPopup() || _canServe || TutorialFlags::OtherCalls) return;
    bool hasClients = !_tasksDataProvider->GetCurrentEpisodeNeededItems().empty();
    // Without clients, the feature buttons go first. If none of them can call, the usual chain
    // below still gets its turn.
    if (!hasClients && CallFeature()) return;
    // The first one that returns true ends the chain, so at most one of them calls for each idle
    // event.
    ShowHint() || CallPresent() || CallCase();
}

void ItemHintController::BoardUpdated() {
    _foundMatches.clear();
    _isHeard = false;
    StopHint();
}
void ItemHintController::TogglePanel(bool) { BoardUpdated(); }
void ItemHintController::InputDrag(const InputDragData& drag) {
    if (!drag.InStorage) StopHint();
}

bool ItemHintController::ValidateItem(const BaseGridItem& item) const {
    return !item.IsBoxItem() && !item.Highlighted() && item.TaskReadyStatus() == ItemTaskReadyStatus::NotReady &&
           !_tasksDataProvider->IsNeeded(item.Id());
}

// Cases are better than anything else, then the rank decides. Sorting puts the best one last.
static bool IsWorse(const GridItemPtr& a, const GridItemPtr& b) {
    // Pairs compare their first part first, and false is less than true. So a case of rank 1 comes
    // after another item of rank 9.
    auto key = [](const GridItemPtr& item) {
        return std::pair(dynamic_cast<const CaseItemConfig*>(&item->ConfigData()) != nullptr, item->ConfigData().Rank);
    };
    return key(a) < key(b);
}

void ItemHintController::FindSimilarItems() {
    _foundMatches.clear();
    if (!_gameManager) return;
    auto items = _gridDataProvider->GetGridItems<BaseGridItem>([this](auto& item) { return ValidateItem(item); });
    // Each item ends up in one pair at most. Of three equal items, the first two make a pair, and
    // the third is dropped when it finds no partner.
    while (!items.empty()) {
        auto item = items.front();
        items.erase(items.begin());
        auto other =
            std::ranges::find_if(items, [&](auto& o) { return _gridDataProvider->AreMergeableItems(item, o); });
        if (other == items.end()) continue;
        _foundMatches.push_back({{item, *other}});
        items.erase(other);
    }
    // Only the first item of each pair is compared.
    std::ranges::sort(_foundMatches, IsWorse, [](auto& match) { return match.Pairs[0]; });
}

bool ItemHintController::ShowHint() {
    if (_foundMatches.empty()) FindSimilarItems();
    // A pair gets two events: VisitedCount goes from 0 to 1, then to 2, and the third event
    // removes the pair and shows the one before it. When the last pair goes, this event is left to
    // the present or the case.
    if (!_foundMatches.empty() && _foundMatches.back().VisitedCount >= 2) _foundMatches.pop_back();
    if (_foundMatches.empty()) return false; // the next event starts again with all pairs
    auto& match = _foundMatches.back();
    // Counted before the views are looked up, so a pair without views is also given up after two
    // events.
    ++match.VisitedCount;
    Preferences::Secret().Set("first_hint_activated", false);
    auto a = _gameManager->ViewOf(match.Pairs[0]), b = _gameManager->ViewOf(match.Pairs[1]);
    if (!a || !b) return false;
    _hintingItems = {a, b};
    // Both results are stored first. Written as one condition with ||, the second view would not
    // start when the first one did.
    bool first = a->StartHintAnimation(b->TargetPosition()), second = b->StartHintAnimation(a->TargetPosition());
    if ((first || second) && !std::exchange(_isHeard, true)) SfxManager::PlayClip(_hintSounds);
    return true;
}

// ---- when there is nothing to merge

bool ItemHintController::CallPresent() { return !_gridDataProvider->IsGridFull() && Call(UiTagType::Gift); }

// Calls to the fullest case that gives what a client needs. Without energy, it calls to the plus beside the energy.
bool ItemHintController::CallCase() {
    std::set<int32_t> sources;
    for (int32_t id : _tasksDataProvider->GetMissingItems())
        if (auto* item = _itemsDataProvider->GetItem(id))
            sources.merge(_itemsDataProvider->GetSourcesForCollectionsOfType(item->ItemCollectionType));
    // Only available cases that are a source for one of the missing collections are considered.
    auto cases = _gridDataProvider->GetGridItems<CaseGridItem>(
        [&](auto& item) { return item.Available() && sources.contains(item.Id()); });
    if (cases.empty() || _gridDataProvider->IsGridFull()) return false;
    if (!_currencyDataProvider->CanUseCurrency(CurrencyType::Energy, 1))
        return Call(UiTagType::EnergyPlus, "plusCalls");
    // The list isn't empty here, so the result can be read. Between cases with equal counts, the
    // first one wins.
    auto fullest = std::ranges::max_element(cases, {}, [](auto& item) { return item->AvailableSpawnCount(); });
    auto view = _gameManager->ViewOf(*fullest);
    if (!view) return false;
    view->Call();
    // Remembered so that StopHint ends this call as it ends the hint of a pair.
    _hintingItems = {view};
    return true;
}

// For players without clients: sketches to buy, today's challenge, today's present.
bool ItemHintController::CallFeature() {
    return Call(UiTagType::SketchBook) || Call(UiTagType::DailyChallenge) || Call(UiTagType::Studio);
}

// Only buttons that have something for the player: they are visible, and so is their badge.
bool ItemHintController::Call(UiTagType tag, const char* motion) {
    auto tagged = _viewTagService->Get(tag);
    auto button = tagged ? tagged->Container() : Ref<Object>();
    auto badge = button ? button->Find("badge") : Ref<Object>();
    // Only a badge that exists and is switched off holds the button back. A button without a badge
    // counts as ready.
    if (!button || !button->ActiveInTree() || (badge && !badge->Active())) return false;
    Play(Motion(motion, button).Repeat(2)); // players easily miss a single movement
    return true;
}

void ItemHintController::StopHint() {
    // The list is emptied before the views are told to stop, so calling StopHint again does
    // nothing.
    for (auto& view : std::exchange(_hintingItems, {}))
        if (view) view->StopHintAnimation();
}
COMPONENT(ItemHintController)
