#pragma once
#include "engine/draw/Page.h"
#include "engine/scene/Object.h"

namespace engine {

// The pages of all pictures that an object and what is below it show, to be read before they are seen.
class PagesBelow {
public:
    explicit PagesBelow(const Object& object, bool hiddenToo = false);
    bool AreReady() const;    // the others are being read
    int FramesToSend() const; // to the graphics card, without holding up any of them

private:
    std::set<PageId> _pages;
};

} // namespace engine
