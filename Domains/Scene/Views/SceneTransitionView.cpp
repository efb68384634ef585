#include "Domains/Scene/Views/SceneTransitionView.h"
#include "Domains/Data/Common/FirstTimeBool.h"
#include "Domains/Data/Scene/SceneEvent.h"
#include "Domains/Data/Scene/SceneTypeExtensions.h"
#include "Domains/Data/UI/UIEvents.h"
#include "engine/scene/Moves.h"
#include "engine/scene/Pointer.h"
#include "engine/scene/Scenes.h"

void SceneTransitionView::Created() {
    GetObject().SetAlpha(_opens ? 1 : 0);
    UiEventsObserver::AddListener<UIEvents::UiGoToBoard>(this, &SceneTransitionView::OnGameBoardClick);
    UiEventsObserver::AddListener<UIEvents::UiGoToLobby>(this, &SceneTransitionView::OnLobbyClick);
    Listen(Pointer::OnPress, [this](Vec2) { _touched = true; });
    Listen(_popupManager->OnPopupEvent, [this](PopupType, bool isOpen) {
        if (isOpen && _leaving && _touched) Stay();
    });
}

void SceneTransitionView::Start() {
    if (_opens) Lift();
}

void SceneTransitionView::Lift() {
    _moving.Stop();
    _moving = Play(FadeTo(this, 0, _fadeTime).Ease(Ease::InSine));
}

Running SceneTransitionView::Fall() {
    _moving.Stop();
    return _moving = Play(FadeTo(this, 1, _fadeTime).Ease(Ease::OutSine));
}

void SceneTransitionView::OnGameBoardClick() {
    FirstTimeBool("first_play_btn").Completed();
    Leave(SceneType::BoardScene).Forget();
}
void SceneTransitionView::OnLobbyClick() { Leave(SceneType::LobbyScene).Forget(); }

namespace {
struct Preparing { // stops the work if its caller is destroyed
    Task<> Work;
    ~Preparing() { Work.Cancel(); }
};
} // namespace

Task<> SceneTransitionView::Leave(SceneType scene) {
    static constexpr float LongestTouch = 5; // seconds
    if (_sceneDataProvider->CurrentScene() == scene || std::exchange(_leaving, true)) co_return;
    _touched = false;
    Preparing next{Scenes::Prepare(SceneTypeExtensions::GetSceneName(scene))};
    co_await Fall();
    co_await Until([] { return !Pointer::Down(); }, RealSeconds(LongestTouch)); // the player may be holding something
    if (_leaving) SceneObserver::FireEvent<SceneEvent::LoadScene>(scene);
}

void SceneTransitionView::Stay() {
    _leaving = false;
    Lift();
}

COMPONENT(SceneTransitionView)
