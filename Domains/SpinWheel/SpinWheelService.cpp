#include "Domains/SpinWheel/SpinWheelService.h"
#include "Domains/Data/Tasks/TaskEvent.h"
#include "Domains/SpinWheel/SpinWheelPopupData.h"

void SpinWheelService::Start() {
    TasksObserver::AddListener<TaskEvent::EpisodeStarted>(this, [this](int32_t) { ShowDueWheel(); });
}

void SpinWheelService::ShowDueWheel() {
    if (!IsLoaded() || !_wheels->IsWheelDue()) return;
    _popupManager->PresentPopup(
        PopupType::SpinWheel,
        std::make_shared<SpinWheelPopupData>(_wheels->CurrentProgression()->SpinWheelType, "episode_started"));
}
