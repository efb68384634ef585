/*
 * Connects the buttons of the header to the settings popup and the store, and moves the header's
 * canvas up or down when HeaderLift changes. Created only sets up the listeners, and everything
 * else runs from their callbacks.
 */
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Scene/ScreenType.h"
#include "Domains/Data/Store/IStoreViewState.h"
#include "Domains/Data/UI/HeaderLift.h"
#include "Domains/Data/Widgets/CanvasSettingsUI.h"
#include "engine/scene/Button.h"

namespace {

// The bar at the top of the screen. It is drawn above popups for which players need to see their balances.
class HeaderView : public Component {
    void Created() override {
        Listen(_settingsButton->Clicked, &HeaderView::OpenSettingsPopup);
        Listen(_coinsButton->Clicked, [this] { OpenStoreWithTrigger(StoreOpeningType::CoinBar); });
        Listen(_gemsButton->Clicked, [this] { OpenStoreWithTrigger(StoreOpeningType::GemBar); });
        Listen(HeaderLift::Changed, &HeaderView::StandWhereNeeded);
    }

    // Rising happens at once, but sinking waits for the popup to fade. The pending sinking is
    // stopped first. Otherwise, if a second popup asked for the header 0.1 seconds after the first
    // one closed, the old timer would still lower it 0.15 seconds later.
    void StandWhereNeeded() {
        static constexpr float PopupFades = 0.25f; // seconds; until then, the popup would shine through the header
        _lowering.Stop();
        if (auto order = HeaderLift::Order()) _canvasSettings->Highlight(*order, "Default");
        else _lowering = After(RealSeconds(PopupFades), [this] { _canvasSettings->StopHighlight(); });
    }

    void OpenSettingsPopup() {
        _popupManager->PresentPopup(PopupType::Settings, {}, -1, PopupPresentationMode::Additive);
    }
    // The store receives both the button that opened it and the name of the current screen, which
    // is worked out at the time of the click.
    void OpenStoreWithTrigger(StoreOpeningType trigger) {
        auto screen =
            EnumUtils<ScreenType>::GetDisplayName(ScreenUtils::ToScreenType(_sceneDataProvider->CurrentScene()));
        _storeViewState->TryPresentStoreWithData(std::make_shared<StorePopupData>(trigger, screen));
    }

    Ref<CanvasSettingsUI> _canvasSettings;
    Ref<Button> _settingsButton, _coinsButton, _gemsButton;
    DESIGN(Component, _canvasSettings, _settingsButton, _coinsButton, _gemsButton)

    Running _lowering;
    Inject<IPopupManager> _popupManager;
    Inject<ISceneDataProvider> _sceneDataProvider;
    Inject<IStoreViewState> _storeViewState;
};
COMPONENT(HeaderView)

} // namespace
