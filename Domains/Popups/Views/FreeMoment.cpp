#include "Domains/Popups/Views/FreeMoment.h"
#include "engine/scene/Pointer.h"

static double Now() { return Clocks::Now(Clock::Game); }

void FreeMoment::Start() {
    _lifeCycle->RegisterHandler(this);
    Listen(Pointer::OnPress, [this](Vec2) {
        _touched = Now();
        _hasMoved |= !IsCovered() && _scene->CurrentScene() > SceneType::SplashScreen;
    });
    Listen(_popupManager->OnPopupEvent, [this](PopupType type, bool isOpen) {
        if (!isOpen) return;
        std::erase_if(_waiting, [type](auto& popup) { return popup.Type == type; });
        using enum PopupType; // these come without asking, and the others keep their distance
        static const std::vector<PopupType> first{SpinWheel, Calendar, DailyChallenge, PersonalOffer, PickAPack};
        if (std::ranges::count(first, type)) _interrupted = Now();
    });
}

void FreeMoment::Tick(float) {
    static constexpr double Opens = 1; // seconds until it can be seen at the latest
    if (Pointer::Down()) _touched = Now();
    if (IsCovered() && Now() - _interrupted < Opens) _interrupted = Now(); // the minute begins at its end
    PresentNext();
}

void FreeMoment::Present(Interruption what, PopupType type, PopupDataPtr data) {
    if (!std::ranges::count(_waiting, type, &Waiting::Type)) _waiting.push_back({what, type, std::move(data)});
}

void FreeMoment::PresentNext() {
    auto next = std::ranges::find_if(
        _waiting, [this](auto& popup) { return !_popupManager->IsPopupBlocked(popup.Type) && Take(popup.What); });
    if (next == _waiting.end()) return;
    auto popup = std::move(*next);
    _waiting.erase(next);
    _popupManager->PresentPopup(popup.Type, popup.Data);
}

void FreeMoment::OnReturnedFromBackground(float seconds) {
    if (double(seconds) >= Minute) _hasMoved = false;
    _interrupted -= double(seconds); // that time was his own
}

bool FreeMoment::Take(Interruption what, std::optional<PopupType> over) {
    if (!IsFree(over) || (what != Interruption::Follows && !MayBeDisturbed(what))) return false;
    _interrupted = Now();
    return true;
}

bool FreeMoment::IsFree(std::optional<PopupType> over) const {
    bool isCovered = IsCovered() && (!over || _popupManager->CurrentPresentedPopup() != over);
    bool isTaught = _popupManager->IsPopupBlocked(PopupType::StoryDialog);
    return !isCovered && !isTaught && !Pointer::Down();
}

bool FreeMoment::MayBeDisturbed(Interruption what) const {
    static constexpr double Rest = 1; // seconds
    return (_hasMoved || what == Interruption::Greets) && Now() - _touched >= Rest && Now() - _interrupted >= Minute &&
           _inputService->InputActive() && _ftueDataProvider->ActiveFtue().empty() &&
           !_ftueDataProvider->AreFtuesBlocked();
}
