#include "Domains/Tasks/Views/TaskClientUi.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "engine/core/Format.h"
#include "engine/scene/Motions.h"

void TaskClientUi::Setup(int number) {
    _client->SetPicture(FindPicture(Format("client-%d", number)));
    _shut = FindPicture(Format("client-%d-shut", number));
    _down = FindPicture(Format("client-%d-down", number));
}

void TaskClientUi::Start() {
    Breathe().Forget();
    Blink();
}

// Stops while a popup is open. Nobody would see it, and everything above the client would have to be drawn again.
Task<> TaskClientUi::Breathe() {
    Inject<IPopupManager> popups;
    float seconds = _random.Range(_breath.X, _breath.Y);
    for (;;) {
        if (popups->IsPresentingAnyPopup()) co_await GameSeconds(0.5f);
        else co_await Play(Motion("clientBreathes", _client, 0, seconds));
    }
}

void TaskClientUi::Blink() {
    After(GameSeconds(_random.Range(_shortest, _longest)), [this] {
        if (!_open.Active()) Lay(_shut, _blinking);
        Blink();
    });
}

void TaskClientUi::Rejoice(float seconds) {
    Lay(_shut, seconds);
    Play(Motion("clientRejoices", this));
}

void TaskClientUi::Lay(const Sprite* eyes, float seconds) {
    _eyes->SetPicture(eyes);
    _eyes->SetActive(true);
    _open.Stop();
    _open = After(GameSeconds(seconds), [this] { _eyes->SetActive(false); });
}
COMPONENT(TaskClientUi)
