#pragma once
#include "Domains/Data/Popups/PopupData.h"
#include "Domains/Data/Popups/PopupType.h"

// What comes without being asked for.
enum class Interruption {
    Follows,  // what the player has just done: the chest of his episode, then its story and its wheel
    Greets,   // him who has just come: the calendar, the challenge
    Disturbs, // him at play: offers, ads, requests
};

// The one answer to whether the player may be interrupted. Whoever wants to come asks in every frame until he may, and
// comes in the same call: `while (!_moment->Take(Interruption::Disturbs)) co_await NextFrame();`
class IFreeMoment {
public:
    virtual ~IFreeMoment() = default;
    virtual bool Take(Interruption what, std::optional<PopupType> over = {}) = 0; // that popup may be open
    // Keeps a popup until it may come, across scenes. The player may open one of this type himself before: then he has
    // seen it.
    virtual void Present(Interruption what, PopupType type, PopupDataPtr data = {}) = 0;
};
