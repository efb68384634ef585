#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Tasks/TaskEvent.h"
#include "Domains/Data/UI/UIEvents.h"
#include "Domains/SpinWheel/SpinWheelService.h"
#include "engine/core/Format.h"
#include "engine/scene/Button.h"
#include "engine/scene/Widgets/Label.h"

namespace {

// The wheel in the studio: how many episodes are done of those that earn the next one.
class SpinWheelMiniController : public Component {
    void Created() override {
        Listen(GetObject().Get<Button>()->Clicked, &SpinWheelMiniController::OnClick);
        TasksObserver::AddListener<TaskEvent::EpisodeStarted>(this, [this](int32_t) { UpdateUi(); });
        Listen(_popupManager->OnPopupEvent, [this](PopupType type, bool) {
            if (type == PopupType::SpinWheel) UpdateUi();
        });
        UpdateUi();
    }
    void UpdateUi() {
        auto step = _wheels->CurrentProgression();
        SetActive(step && _wheels->IsSpinWheelEnabled());
        if (!step) return;
        _badge->SetActive(_wheels->IsWheelDue());
        _progressText->SetText(Format("%d/%d", int(step->GetTotalCompletedEpisodes(_episode->CurrentEpisodeId())),
                                      int(step->GetTotalEpisodesToComplete())));
    }
    void OnClick() {
        auto step = _wheels->CurrentProgression();
        if (_wheels->IsWheelDue()) return _service->ShowDueWheel();
        if (!step) return;
        int left = step->GetEpisodesLeftToComplete(_episode->CurrentEpisodeId());
        auto text = Format("COMPLETE %d MORE %s\nTO SPIN THE WHEEL", left, left == 1 ? "EPISODE" : "EPISODES");
        UiEventsObserver::FireEvent<UIEvents::UiShowTextHint>(UiHintEventData{text, GetObject().WorldPosition()});
    }

    Ref<Object> _badge; // a wheel waits
    Ref<Label> _progressText;
    DESIGN(Component, _badge, _progressText)

    Inject<SpinWheelDataProvider> _wheels;
    Inject<SpinWheelService> _service;
    Inject<ICurrentEpisode> _episode;
    Inject<IPopupManager> _popupManager;
};
COMPONENT(SpinWheelMiniController)

} // namespace
