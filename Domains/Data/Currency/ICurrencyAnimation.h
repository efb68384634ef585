#pragma once

// A place that collected things fly to.
class ICurrencyAnimation {
public:
    virtual ~ICurrencyAnimation() = default;
    virtual Vec2 Position() const = 0; // in the world
    virtual void Arrive() {}           // one of them is there
    virtual void Animate() = 0;        // the flight is over
};
