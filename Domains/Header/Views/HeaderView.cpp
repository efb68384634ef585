#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Scene/ISceneDataProvider.h"
#include "Domains/Data/Store/IStoreViewState.h"
#include "Domains/Data/UI/StandInHint.h"
#include "Domains/Data/UI/UIEvents.h"
#include "Domains/Data/Widgets/CanvasSettingsUI.h"
#include "engine/scene/Button.h"

namespace {

// The bar at the top of the screen. A popup that needs the balances in sight lifts it in front of itself; the last one
// to close puts it back.
class HeaderView : public Component {
    void Created() override {
        Listen(_settingsButton->Clicked, &HeaderView::OpenSettingsPopup);
        Listen(_coinsButton->Clicked, [this] { OpenStoreWithTrigger(StoreOpeningType::CoinBar, _coinsButton); });
        Listen(_gemsButton->Clicked, [this] { OpenStoreWithTrigger(StoreOpeningType::GemBar, _gemsButton); });
        UiEventsObserver::AddListener<UIEvents::UiHighlightHeader>(this, &HeaderView::HandleHeaderHighlight);
    }

    void HandleHeaderHighlight(const CanvasEventData& data) {
        if (data.IsOn) Highlight(data.SortingOrder, data.SortingLayerName);
        else StopHighlighting();
    }
    void Highlight(int sortingOrder, const std::string& sortingLayerName) {
        ++_instancesOpen;
        _lowering.Stop();
        _canvasSettings->Highlight(sortingOrder, sortingLayerName);
    }
    void StopHighlighting() {
        static constexpr float PopupFades = 0.25f; // seconds in which it would shine through the header
        _instancesOpen = std::max(_instancesOpen - 1, 0); // some popups say so without ever having asked for it
        if (_instancesOpen > 0) return;
        _lowering = After(RealSeconds(PopupFades), [this] { _canvasSettings->StopHighlight(); });
    }

    void OpenSettingsPopup() {
        if (IsStillClosed(PopupType::Settings, _settingsButton)) return;
        _popupManager->PresentPopup(PopupType::Settings, {}, -1, PopupPresentationMode::Additive);
    }
    void OpenStoreWithTrigger(StoreOpeningType trigger, Ref<Button> button) {
        if (IsStillClosed(PopupType::Store, button)) return;
        _storeViewState->TryPresentStoreWithData(std::make_shared<StorePopupData>(trigger, ScreenName()));
    }
    std::string ScreenName() const {
        switch (_sceneDataProvider->CurrentScene()) {
        case SceneType::LobbyScene: return "Lobby";
        case SceneType::BoardScene: return "Board";
        default: return "Unknown";
        }
    }
    static bool IsStillClosed(PopupType popup, Ref<Button> button) {
        return ShowHintInPlaceOf(popup, "COMING\nSOON!", button->GetObject().WorldPosition());
    }

    Ref<CanvasSettingsUI> _canvasSettings;
    Ref<Button> _settingsButton, _coinsButton, _gemsButton;
    DESIGN(Component, _canvasSettings, _settingsButton, _coinsButton, _gemsButton)

    int _instancesOpen = 0;
    Running _lowering;
    Inject<IPopupManager> _popupManager;
    Inject<ISceneDataProvider> _sceneDataProvider;
    Inject<IStoreViewState> _storeViewState;
};
COMPONENT(HeaderView)

} // namespace
