#include "Domains/Items/Views/ItemHintController.h"
#include "Domains/Data/Items/Events/BoardEvent.h"
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Data/Support/SettingsEvent.h"
#include "engine/core/Preferences.h"

void ItemHintController::Created() {
    SetupReference::Created();
    _isHintingOn = Preferences::Secret().Bool("HintSwitch", true);
    BoardObserver::AddListener<BoardEvent::BoardUpdated>(this, &ItemHintController::BoardUpdated);
    InputObserver::AddListener<InputEvent::Drag>(this, &ItemHintController::InputDrag);
    SettingsObserver::AddListener<SettingsEvent::HintsToggle>(this, &ItemHintController::OnHintsToggle);
    Listen(_popupManager->OnToggleAnyPopupUi, &ItemHintController::TogglePanel);
    Listen(_inputIdleTimer->OnPlayerIdle, &ItemHintController::OnPlayerIdle);
}

void ItemHintController::OnPlayerIdle(bool idle) {
    if (!idle || !_isHintingOn || _popupManager->IsPresentingAnyPopup()) return;
    if (_foundMatches.empty()) FindSimilarItems();
    ShowHint();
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

// Cases before everything else, then the highest rank; the best stands last.
static bool IsWorse(const GridItemPtr& a, const GridItemPtr& b) {
    auto key = [](const GridItemPtr& item) {
        return std::pair(dynamic_cast<const CaseItemConfig*>(&item->ConfigData()) != nullptr, item->ConfigData().Rank);
    };
    return key(a) < key(b);
}

void ItemHintController::FindSimilarItems() {
    _foundMatches.clear();
    if (!_gameManager) return;
    auto items = _gridDataProvider->GetGridItems<BaseGridItem>([this](auto& item) { return ValidateItem(item); });
    while (!items.empty()) {
        auto item = items.front();
        items.erase(items.begin());
        auto other =
            std::ranges::find_if(items, [&](auto& o) { return _gridDataProvider->AreMergeableItems(item, o); });
        if (other == items.end()) continue;
        _foundMatches.push_back({{item, *other}});
        items.erase(other);
    }
    std::ranges::sort(_foundMatches, IsWorse, [](auto& match) { return match.Pairs[0]; });
}

void ItemHintController::ShowHint() {
    StopHint();
    if (!_foundMatches.empty() && _foundMatches.back().VisitedCount >= 2) _foundMatches.pop_back();
    if (_foundMatches.empty()) return CallCase();
    auto& match = _foundMatches.back();
    ++match.VisitedCount;
    Preferences::Secret().Set("first_hint_activated", false);
    auto a = _gameManager->ViewOf(match.Pairs[0]), b = _gameManager->ViewOf(match.Pairs[1]);
    if (!a || !b) return;
    _hintingItems = {a, b};
    bool first = a->StartHintAnimation(b->TargetPosition()), second = b->StartHintAnimation(a->TargetPosition());
    if ((first || second) && !std::exchange(_isHeard, true)) SfxManager::PlayClip(_hintSounds);
}

// Nothing to merge: the case that gives what a client asks for.
void ItemHintController::CallCase() {
    std::set<ItemCollectionType> wanted;
    for (int32_t id : _tasksDataProvider->GetCurrentEpisodeNeededItems())
        if (auto* item = _itemsDataProvider->GetItem(id)) wanted.insert(item->ItemCollectionType);
    auto helps = [&](const CaseSpawnData& spawn) {
        auto* item = _itemsDataProvider->GetItem(spawn.ID);
        return item && wanted.contains(item->ItemCollectionType);
    };
    for (auto& item : _gridDataProvider->GetGridItems<CaseGridItem>([](auto& each) { return each.Available(); })) {
        auto view = _gameManager->ViewOf(item);
        if (!view || std::ranges::none_of(item->ConfigData().CaseSpawnData, helps)) continue;
        view->Call();
        _hintingItems = {view};
        return;
    }
}

void ItemHintController::StopHint() {
    for (auto& view : std::exchange(_hintingItems, {}))
        if (view) view->StopHintAnimation();
}
COMPONENT(ItemHintController)
