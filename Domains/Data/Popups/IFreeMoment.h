#pragma once
#include "Domains/Data/Popups/PopupData.h"
#include "Domains/Data/Popups/PopupType.h"

// What comes without being asked for.
enum class Interruption {
    Follows,  // what the player has just done: the chest of his episode, then its story and its wheel
    Greets,   // him who has just come: the calendar, the challenge
    Disturbs, // him at play: offers, ads, requests
};

// Of a popup that may wait until the player's next visit: this much of it is kept.
class WaitingPopupData : public PopupData {
public:
    explicit WaitingPopupData(int32_t id, std::string trigger) : Id(id), Trigger(std::move(trigger)) {}
    int32_t Id;          // which of several, as offers are; otherwise 0
    std::string Trigger; // what brought it, for statistics
};

// The one answer to whether the player may be interrupted. Whoever is due until he was seen, like the calendar, asks in
// every frame until he may, and comes in the same call:
//     while (IsDue() && !_moment->Take(Interruption::Greets)) co_await NextFrame();
// Whoever belongs to a moment that won't come again, like an offer, leaves his popup here.
class IFreeMoment {
public:
    virtual ~IFreeMoment() = default;
    virtual bool Take(Interruption what, std::optional<PopupType> over = {}) = 0; // that popup may be open
    // Keeps a popup until the player at play may be disturbed, also across scenes, and across visits if it has no data
    // or the kind above. He may open the same himself before: then he has seen it.
    virtual void Present(PopupType type, PopupDataPtr data = {}) = 0;
};
