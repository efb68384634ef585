/*
 * Decides when a popup may open without the player asking for it, and holds popups back until
 * then. Present() adds to the waiting list, Tick() tries that list on each call, and Take() both
 * checks the moment and claims it by restarting the minute. Keep() copies the list into the saved
 * data, and Loaded() fills it again from there.
 */
#include "Domains/Popups/Views/FreeMoment.h"
#include "engine/scene/Pointer.h"

static double Now() { return Clocks::Now(Clock::Game); }

void FreeMoment::Start() {
    _lifeCycle->RegisterHandler(this);
    Listen(Pointer::OnPress, [this](Vec2) {
        _touched = Now();
        _hasMoved |= !IsCovered() && _scene->CurrentScene() > SceneType::SplashScreen;
    });
    Listen(_popupManager->OnPopupOpenEvent, [this](PopupType type, const PopupDataPtr& data) {
        if (std::erase(_waiting, Waiting{type, data})) Keep();
    });
}

void FreeMoment::Tick(float) {
    // Take() comes before its popup is open, so Tick() gives it this long to appear. While it
    // covers the screen, _interrupted moves along: taken at 100 and closed at 130, the next
    // disturbance may come at 190.
    static constexpr double Opens = 1; // seconds that a popup needs at most until it is open
    if (Pointer::Down()) _touched = Now();
    bool isTaught = !_ftueDataProvider->ActiveFtue().empty();
    // The minute begins when the lesson or popup ends.
    if (isTaught || (IsCovered() && Now() - _interrupted < Opens)) _interrupted = Now();
    PresentNext();
}

// ---- waiting popups

static std::shared_ptr<WaitingPopupData> KeptOf(const PopupDataPtr& data) {
    return std::dynamic_pointer_cast<WaitingPopupData>(data);
}

bool FreeMoment::Waiting::operator==(const Waiting& other) const {
    // Data of another kind, or none, counts as id 0, so such popups are equal if their types are.
    auto id = [](auto& popup) { return KeptOf(popup.Data) ? KeptOf(popup.Data)->Id : 0; };
    return Type == other.Type && id(*this) == id(other);
}

void FreeMoment::Present(PopupType type, PopupDataPtr data) {
    Waiting popup{type, std::move(data)};
    if (std::ranges::count(_waiting, popup)) return;
    _waiting.push_back(std::move(popup));
    Keep();
}

void FreeMoment::Loaded() {
    _waiting.clear();
    for (auto& popup : _saved.Popups)
        _waiting.push_back({popup.Type, std::make_shared<WaitingPopupData>(popup.Id, popup.Trigger)});
}

// Popups with data other than WaitingPopupData are left out, so they don't outlast the session.
void FreeMoment::Keep() {
    _saved.Popups.clear();
    for (auto& popup : _waiting) {
        auto kept = KeptOf(popup.Data);
        if (kept) _saved.Popups.push_back({popup.Type, kept->Id, kept->Trigger});
        else if (!popup.Data) _saved.Popups.push_back({popup.Type});
    }
    _playerProgress->SaveProgress(SavePriority::High, "Waiting popups");
}

void FreeMoment::PresentNext() {
    // Take() has to come last, as its success restarts the minute. That success also ends the
    // search, so at most one popup opens per call.
    auto next = std::ranges::find_if(_waiting, [this](auto& popup) {
        return !_popupManager->IsPopupBlocked(popup.Type) && Take(Interruption::Disturbs);
    });
    if (next == _waiting.end()) return;
    auto popup = std::move(*next);
    _waiting.erase(next);
    Keep();
    _popupManager->PresentPopup(popup.Type, popup.Data);
}

void FreeMoment::OnReturnedFromBackground(float seconds) {
    if (double(seconds) >= Minute) _hasMoved = false;
    // After 40 seconds away, an _interrupted of 100 becomes 60, so the minute is over at 120
    // instead of 160.
    _interrupted -= double(seconds); // nothing interrupted the player in that time
}

// Follows skips the checks for rest and the minute, but its success still restarts the minute for
// the others.
bool FreeMoment::Take(Interruption what, std::optional<PopupType> over) {
    if (!IsFree(over) || (what != Interruption::Follows && !MayBeDisturbed(what))) return false;
    _interrupted = Now();
    return true;
}

bool FreeMoment::IsFree(std::optional<PopupType> over) const {
    bool isCovered = IsCovered() && (!over || _popupManager->CurrentPresentedPopup() != over);
    bool isTaught = _popupManager->IsPopupBlocked(PopupType::StoryDialog);
    bool isStarting = _scene->CurrentScene() <= SceneType::SplashScreen;
    return !isStarting && !isCovered && !isTaught && !Pointer::Down();
}

bool FreeMoment::MayBeDisturbed(Interruption what) const {
    static constexpr double Rest = 1; // seconds
    return (_hasMoved || what == Interruption::Greets) && Now() - _touched >= Rest && Now() - _interrupted >= Minute &&
           _inputService->InputActive() && _ftueDataProvider->ActiveFtue().empty() &&
           !_ftueDataProvider->AreFtuesBlocked();
}
