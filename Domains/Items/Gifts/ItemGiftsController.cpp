/*
 * Connects the stored gifts with the view that shows them. Changes to gifts, tasks or the lesson
 * make it look up the next gift again, and a click takes that gift out of the provider and hands
 * it to the board as an event. Gifts are also stored while no view is bound, and BindView shows
 * them later.
 */
#include "Domains/Items/Gifts/ItemGiftsController.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Events/BoardEvent.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Support/DebugEvents.h"
#include "Domains/Data/Tasks/TaskEvent.h"

void ItemGiftsController::Start() {
    Listen(_giftsDataProvider->OnGiftAdded, &ItemGiftsController::TryShowNextGift);
    // A change of lesson or task only refreshes the gift that is shown. A new gift takes the
    // longer way through TryShowNextGift, which also resets a flag and logs.
    Listen(_giftsDataProvider->OnLessonGiftChanged, &ItemGiftsController::ShowNextGift);
    ItemObserver::AddListener<ItemEvent::ItemGiftAdded>(this, &ItemGiftsController::OnItemGiftAdded);
    TasksObserver::AddListener<TaskEvent::TasksInit>(this, [this](ITaskController*) { ShowNextGift(); });
    TasksObserver::AddListener<TaskEvent::TaskCompleted>(this, [this](const TaskCompleteData&) { ShowNextGift(); });
    DebugObserver::AddListener<DebugEvents::AutoMergeGifts>(this, &ItemGiftsController::AutoMergeGifts);
    DebugObserver::AddListener<DebugEvents::ClearAllGifts>(this, &ItemGiftsController::ClearAllGifts);
}

// Null unbinds the view. The delayed first show and the old view's button are let go first, so
// neither acts for a view that was replaced.
void ItemGiftsController::BindView(IGiftsView* view) {
    _firstShow.Stop();
    if (_view) Unlisten(_view->OnGiftsButtonClicked);
    _view = view;
    if (!_view) return;
    Listen(_view->OnGiftsButtonClicked, &ItemGiftsController::HandleGiftCollectRequest);
    _firstShow = After(RealSeconds(InitialDelaySeconds), [this] { TryShowNextGift(); });
}

void ItemGiftsController::OnItemGiftAdded(int32_t itemId) {
    _giftsDataProvider->AddItemGift(itemId);
    // Comes after the gift is in the record, or the saved progress would lack it.
    _playerProgress->SaveProgress(SavePriority::Medium, "Added item gift");
}

void ItemGiftsController::ShowNoGifts() {
    if (_view) _view->TriggerNoGifts();
}

void ItemGiftsController::TryShowNextGift() {
    if (!_giftsDataProvider->AreAnyUnclaimedGifts()) return ShowNoGifts();
    // Happens even without a view, unlike the showing and logging below.
    _giftsDataProvider->ResetByKey(GiftKeys::FirstGiftingReadyKey);
    if (!_view) return;
    ShowNextGift();
    LogGameEvent("gift_box_ready", {{"episode_number", _currentEpisode->CurrentEpisodeId()}});
}

// The next gift depends on what the clients want.
void ItemGiftsController::ShowNextGift() {
    if (auto gift = _giftsDataProvider->PeekNextGift(); gift && _view) _view->ShowGift(*gift);
}

void ItemGiftsController::HandleGiftCollectRequest(Vec2 position) {
    // Checked before GetNextGift, which removes the gift from the save. On a full board, the gift
    // has to stay where it is. _view is set here, because this runs only from the button of the
    // bound view.
    if (_gridDataProvider->IsGridFull()) return _view->TriggerFullBoard();
    auto gift = _giftsDataProvider->GetNextGift();
    if (!gift) return ShowNoGifts();
    _view->TriggerSpawnSound();
    BoardObserver::FireEvent<BoardEvent::GiftClicked>(gift->ItemId, position);
    _giftsDataProvider->CompleteByKey(GiftKeys::FirstGiftingCompleteKey);
    // Shows the following gift, or the empty state if that was the last one. The event below is
    // then fired only after the view has been told.
    TryShowNextGift();
    if (!_giftsDataProvider->AreAnyUnclaimedGifts()) ItemObserver::FireEvent(ItemEvent::ItemGiftsEmpty);
}

void ItemGiftsController::AutoMergeGifts() {
    // Takes out every known gift before any is put back. Adding merged gifts inside this loop
    // would keep it from ending. GetNextGift skips unknown ids, so each one has a config here.
    ItemConfigs gifts;
    while (auto gift = _giftsDataProvider->GetNextGift()) gifts.push_back(_itemsDataProvider->GetItem(gift->ItemId));
    // Each gift that is put back raises OnGiftAdded, which brings the view up to date.
    for (auto* gift : _itemsDataProvider->AutoMergeItems(gifts)) _giftsDataProvider->AddItemGift(gift->ID);
}

void ItemGiftsController::ClearAllGifts() {
    // Ids that the catalogue doesn't know are never returned, so they stay in the save.
    while (_giftsDataProvider->GetNextGift()) {}
    ShowNoGifts();
}
