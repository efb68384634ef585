#include "Domains/Data/Assets/AddressableLoadingTracker.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Popups/Views/PassingPopup.h"
#include "Domains/SpinWheel/SpinWheelEvent.h"
#include "Domains/SpinWheel/SpinWheelPopupData.h"
#include "Domains/SpinWheel/SpinWheelService.h"
#include "Domains/SpinWheel/Views/SpinWheelIconView.h"
#include "engine/scene/Button.h"

namespace {

// The wheel's icon in the studio. A tap opens a waiting wheel, or shows how many episodes are left.
class SpinWheelMiniController : public AddressablePreloadingTrackerView {
    void Created() override {
        using enum SpinWheelEvent;
        Listen(GetObject().Get<Button>()->Clicked, &SpinWheelMiniController::OnClick);
        SpinWheelObserver::AddListener<SpinWheelUpdate>(this, [this](auto&) { UpdateUi(); });
        SpinWheelObserver::AddListener<SpinWheelUnlocked>(this, [this](auto&) { ShowMessage(false); });
        SpinWheelObserver::AddListener<SpinWheelAlert>(this, [this](auto&) { ShowMessage(true); });
        UpdateUi();
    }
    bool UpdateUi() {
        auto step = _wheels->CurrentProgression();
        bool isShown = step && _wheels->IsSpinWheelEnabled();
        SetActive(isShown);
        if (!isShown) return false;
        InvalidateFeatureAddressables(AssetPath::SpinWheel).Forget(); // ready for the first tap
        _badge->SetActive(_wheels->IsWheelDue());
        _spinWheelIconView->UpdateUi(*step, _episode->CurrentEpisodeId());
        return true;
    }
    void ShowMessage(bool isAlert) {
        if (UpdateUi())
            _spinWheelIconView->ShowMessage(*_wheels->CurrentProgression(), _episode->CurrentEpisodeId(), isAlert);
    }
    void OnClick() {
        if (_wheels->IsWheelDue()) _service->ShowDueWheel();
        else ShowMessage(false);
    }

    Ref<SpinWheelIconView> _spinWheelIconView;
    Ref<Object> _badge; // a wheel is waiting
    DESIGN(AddressablePreloadingTrackerView, _spinWheelIconView, _badge)

    Inject<SpinWheelDataProvider> _wheels;
    Inject<SpinWheelService> _service;
    Inject<ICurrentEpisode> _episode;
};
COMPONENT(SpinWheelMiniController)

// Shows the progress on the board for a few seconds.
class SpinWheelAlertPopup : public PassingPopup {
public:
    PopupType Type() const override { return PopupType::SpinWheelAlert; }
    void Created() override {
        PassingPopup::Created();
        ItemObserver::AddListener<ItemEvent::ItemTap>(this, [this](const GridItemPtr& item) {
            if (item) Close(); // it would hide the thing's name and buttons
        });
    }
    void Open() override { _popupManager->CancelOpenAction(Type()); } // the data with the progress is missing
    void Open(PopupDataPtr data) override {
        auto message = std::dynamic_pointer_cast<SpinWheelMessagePopupData>(data);
        if (!message) return Open();
        PopupUi::Open();
        _spinWheelIconView->ShowMessage(message->Step, message->EpisodeId, message->IsAlert);
        CloseLater();
    }
    DESIGN(PassingPopup, _spinWheelIconView)

private:
    Ref<SpinWheelIconView> _spinWheelIconView;
};
COMPONENT(SpinWheelAlertPopup)

} // namespace
