#pragma once
#include "Domains/Data/Popups/PopupData.h"
#include "Domains/Data/Popups/PopupType.h"

// What opens by itself, without a tap of the player.
enum class Interruption {
    Follows,  // follows what the player has just done: the chest after an episode, then its story and wheel
    Greets,   // greets players who have just arrived: the calendar, the challenge
    Disturbs, // interrupts play: offers, ads, requests
};

// The data of a popup that may wait until the player's next visit. Only this much of a popup is saved.
class WaitingPopupData : public PopupData {
public:
    explicit WaitingPopupData(int32_t id, std::string trigger) : Id(id), Trigger(std::move(trigger)) {}
    int32_t Id;          // tells apart popups of the same type, like offers; otherwise 0
    std::string Trigger; // the reason for the popup, for statistics
};

// Decides whether something may interrupt the player now. A popup that stays due until it was seen, like the calendar,
// asks in every frame, and opens as soon as the answer is true:
//     while (IsDue() && !_moment->Take(Interruption::Greets)) co_await NextFrame();
// A popup whose reason won't come again, like an offer, is left here with Present().
class IFreeMoment {
public:
    virtual ~IFreeMoment() = default;
    virtual bool Take(Interruption what, std::optional<PopupType> over = {}) = 0; // `over`: even above this popup
    // Keeps a popup until play may be interrupted, even in another scene. It is also saved for the next visit if it has
    // no data or WaitingPopupData. If players open the same popup themselves before, it doesn't appear again.
    virtual void Present(PopupType type, PopupDataPtr data = {}) = 0;
};
