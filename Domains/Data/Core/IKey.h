#pragma once

// An object that can be looked up by its key.
template <class T> class IKey {
public:
    virtual ~IKey() = default;
    virtual T Key() const = 0;
};
