#include "Domains/Scene/Views/SceneTransitionView.h"
#include "Domains/Data/Common/FirstTimeBool.h"
#include "Domains/Data/Scene/SceneEvent.h"
#include "Domains/Data/UI/UIEvents.h"
#include "engine/scene/Moves.h"

void SceneTransitionView::Created() {
    GetObject().SetAlpha(_opens ? 1 : 0);
    UiEventsObserver::AddListener<UIEvents::UiGoToBoard>(this, &SceneTransitionView::OnGameBoardClick);
    UiEventsObserver::AddListener<UIEvents::UiGoToLobby>(this, &SceneTransitionView::OnLobbyClick);
}

void SceneTransitionView::Start() {
    if (_opens) Play(FadeTo(this, 0, _fadeTime).Ease(Ease::InSine));
}

Running SceneTransitionView::Fall() { return Play(FadeTo(this, 1, _fadeTime).Ease(Ease::OutSine)); }

void SceneTransitionView::OnGameBoardClick() {
    FirstTimeBool("first_play_btn").Completed();
    Leave(SceneType::BoardScene).Forget();
}
void SceneTransitionView::OnLobbyClick() { Leave(SceneType::LobbyScene).Forget(); }

Task<> SceneTransitionView::Leave(SceneType scene) {
    if (_sceneDataProvider->CurrentScene() == scene || std::exchange(_leaving, true)) co_return;
    co_await Fall();
    SceneObserver::FireEvent<SceneEvent::LoadScene>(scene);
}

COMPONENT(SceneTransitionView)
