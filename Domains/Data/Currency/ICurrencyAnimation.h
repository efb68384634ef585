#pragma once

// A bar in the header that collected things fly to.
class ICurrencyAnimation {
public:
    virtual ~ICurrencyAnimation() = default;
    virtual Vec2 Position() const = 0; // in the world
    virtual void Animate() = 0;        // something has arrived
};
