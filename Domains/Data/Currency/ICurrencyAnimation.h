#pragma once

// A place to which collected things fly.
class ICurrencyAnimation {
public:
    virtual ~ICurrencyAnimation() = default;
    virtual Vec2 Position() const = 0; // world units
    virtual void Arrive() {}           // one thing has arrived
    virtual void Animate() = 0;        // the flight is over
};
