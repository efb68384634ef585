#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Scene/IAppLaunchHandler.h"
#include "Domains/Data/Scene/ScreenType.h"
#include "Domains/Data/Store/IStoreViewState.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "Domains/Data/UI/UIEvents.h"
#include "engine/scene/Button.h"
#include "engine/scene/Widgets/Label.h"

namespace {

// Shows the current episode and greets the player. New players have no shop yet, so the footer that leads there is
// hidden.
class LobbyManager : public Component {
    void Start() override {
        _playerDataLoader->TryReportGameLoadingTime();
        LogGameEvent("merge_lobby_start");
        _ftueDataProvider->CompleteByKey("first_lobby_loaded");
        _episodePanel->SetActive(!_episode->IsOutOfContent());
        _episodeCount->SetText(_episode->IsOutOfContent() ? "All clients are happy!"
                                                          : "Episode " + std::to_string(_episode->CurrentEpisodeId()));
        ShowFooter();
        Listen(_ftueDataProvider->OnFtueKeyCompleted, &LobbyManager::ShowFooter);
        _greeting = After(RealSeconds(_popupDelay), [this] { Greet(); });
        UiEventsObserver::AddListener<UIEvents::UiGoToBoard>(this, [this] { _greeting.Stop(); });
    }
    void ShowFooter() {
        static constexpr int32_t LastEpisodeWithoutShop = 2;
        _footer->SetActive(_ftueDataProvider->FinishedTutorial() ||
                           _episode->CurrentEpisodeId() > LastEpisodeWithoutShop);
    }
    void Greet() {
        for (auto* feature : Services::All<ILobbyLaunchHandler>()) feature->TryHandleLobbyLaunch();
    }

    Ref<Label> _episodeCount;
    Ref<Object> _episodePanel, _footer;
    float _popupDelay = 0.5f; // seconds
    Running _greeting;
    DESIGN(Component, _episodeCount, _episodePanel, _footer, _popupDelay)

    Inject<IPlayerDataLoader> _playerDataLoader;
    Inject<IFtueDataProvider> _ftueDataProvider;
    Inject<ITasksDataProvider> _episode;
};
COMPONENT(LobbyManager)

// The buttons that lead to the shop and the board.
class LobbyFooterView : public Component {
    void Created() override {
        Listen(_shopButton->Clicked, &LobbyFooterView::OpenShopPopup);
        Listen(_boardButton->Clicked, [] { UiEventsObserver::FireEvent(UIEvents::UiGoToBoard); });
    }
    void OpenShopPopup() {
        auto screen = EnumUtils<ScreenType>::GetDisplayName(ScreenType::Board); // statistics count both footers as one
        _storeViewState->TryPresentStoreWithData(std::make_shared<StorePopupData>(StoreOpeningType::StoreBtn, screen));
    }

    Ref<Button> _shopButton, _boardButton;
    DESIGN(Component, _shopButton, _boardButton)

    Inject<IStoreViewState> _storeViewState;
};
COMPONENT(LobbyFooterView)

} // namespace
