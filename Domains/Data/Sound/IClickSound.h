#pragma once

// On the object of a button: it has a sound of its own and makes no common click.
class IClickSound {
public:
    virtual ~IClickSound() = default;
};
