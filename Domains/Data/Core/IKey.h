#pragma once

// Something that a registry finds by its key.
template <class T> class IKey {
public:
    virtual ~IKey() = default;
    virtual T Key() const = 0;
};
