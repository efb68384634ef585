#pragma once
#include "engine/draw/Page.h"
#include "engine/scene/Object.h"

namespace engine {

// The pages of all pictures on an object and below it. They are read before the object is shown.
class PagesBelow {
public:
    explicit PagesBelow(const Object& object, bool hiddenToo = false);
    bool AreReady() const;    // if not, the missing pages are being read
    int FramesToSend() const; // to the graphics card, without delaying any frame

private:
    std::set<PageId> _pages;
};

} // namespace engine
