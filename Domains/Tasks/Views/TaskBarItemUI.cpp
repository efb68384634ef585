#include "Domains/Tasks/Views/TaskBarItemUI.h"
#include "Domains/Data/Core/EnumerableExtensions.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/UI/UIEvents.h"
#include "Domains/Data/Widgets/ItemDisplays.h"
#include "engine/core/Format.h"
#include "engine/scene/Motions.h"

void TaskBarItemUI::Created() {
    Listen(_searchButton->Clicked, [this] {
        if (!FullyCollected()) ShowSpawningCase();
    });
    Listen(_searchButton->OnLongTap, &TaskBarItemUI::ShowInfo);
}

void TaskBarItemUI::ShowInfo() { ShowItemInfo(*_popupManager, _itemConfig->ID); }

void TaskBarItemUI::Init(const ::ItemConfig& item, int32_t toBeCollected) {
    _itemConfig = &item;
    _toBeCollected = toBeCollected;
    _itemImage->SetPicture(ItemPicture(item.ID));
}

void TaskBarItemUI::ShowProgress(const std::map<int32_t, int32_t>& available, bool isReset) {
    auto found = available.find(_itemConfig->ID);
    UpdateValue(found == available.end() ? 0 : found->second, _toBeCollected, isReset, {});
}

bool TaskBarItemUI::UpdateValue(int32_t collected, int32_t toBeCollected, bool isReset,
                                std::function<void(bool)> onComplete) {
    _collected = collected;
    _toBeCollected = toBeCollected;
    bool all = FullyCollected(), isNew = all && !_collectedImage->GetObject().Active();
    ShowStatus();
    _searchButtonIcon->SetActive(!all);
    _collectedImage->SetActive(all);
    if (!all) {
        _isPendingCheckMark = false;
        _finishedTaskGo->SetActive(false);
    } else if (isNew && !isReset) SendCheckMark();
    else if (!_isPendingCheckMark) _finishedTaskGo->SetActive(true);
    if (onComplete) onComplete(all);
    return all;
}

void TaskBarItemUI::Sort(const std::vector<Ref<TaskBarItemUI>>& items) {
    auto key = [](const Ref<TaskBarItemUI>& item) { return std::pair(item->FullyCollected(), item->Collected()); };
    auto sorted = EnumerableExtensions::SortedDown(items, key);
    for (size_t i = 0; i < sorted.size(); ++i)
        if (sorted[i]->GetObject().SiblingIndex() != int(i)) sorted[i]->GetObject().SetSiblingIndex(int(i));
}

void TaskBarItemUI::ShowStatus() {
    _count->SetActive(_toBeCollected > 1 && !FullyCollected());
    _count->SetText(Format("%d/%d", int(std::min(_collected, _toBeCollected)), int(_toBeCollected)));
    auto status = FullyCollected() ? ItemTaskReadyStatus::Ready
                  : _collected > 0 ? ItemTaskReadyStatus::PartiallyReady
                                   : ItemTaskReadyStatus::NotReady;
    auto color = _visualConfig->ItemColorsConfig().GetTaskBarColorFor(status);
    for (auto& ground : {_statusImage, _collectedImage}) ground->SetTint(color);
}

void TaskBarItemUI::Receive() {
    _itemImage->GetObject().SetAlpha(1);
    Play(Motion("itemArrives", _itemImage));
}

// The check mark flies from one of the items on the board. If they are all in the wardrobe, it appears at once.
void TaskBarItemUI::SendCheckMark() {
    static constexpr float LongestFlight = 1.5f;
    Play(Motion("turnsMint", _collectedImage));
    _isPendingCheckMark = true;
    auto things = _gridDataProvider->FindItemsWithId(_itemConfig->ID);
    Inject<IGridViewDataProvider> board;
    if (things.empty() || !board || !UiEventsObserver::HasListeners(UIEvents::UiTaskSpriteUpdate))
        return CheckMarkArrived();
    auto arrived = [self = Ref(this)] {
        if (self) self->CheckMarkArrived();
    };
    Vec2 from = board->GetAdjustedWorldPosition(EnumerableExtensions::RandomItem(things)->Coordinates);
    UiEventsObserver::FireEvent<UIEvents::UiTaskSpriteUpdate>(
        UiTaskSpriteUpdateData{from, Ref<ICurrencyAnimation>(this, Life()), "check-40", arrived});
    After(GameSeconds(LongestFlight), arrived); // a check mark that gets lost must not keep the client waiting
}

void TaskBarItemUI::CheckMarkArrived() {
    if (!std::exchange(_isPendingCheckMark, false)) return;
    _finishedTaskGo->SetActive(true);
    Play(Motion("pop", _finishedTaskGo));
    Settled();
}

void TaskBarItemUI::Animate() { Play(Motion("bump", this)); }
COMPONENT(TaskBarItemUI)
