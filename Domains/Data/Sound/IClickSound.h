#pragma once

// A component that gives its button another sound. The button then doesn't click.
class IClickSound {
public:
    virtual ~IClickSound() = default;
};
