#pragma once

// A place to which collected things fly.
class ICurrencyAnimation {
public:
    virtual ~ICurrencyAnimation() = default;
    virtual Vec2 Position() const = 0; // world units
    virtual void Arrive() {}           // called for each thing that arrives
    virtual void Animate() = 0;        // called when the flight is over
};
