#pragma once
#include "engine/draw/Page.h"
#include "engine/scene/Object.h"

namespace engine {

// The pages of all pictures on an object and below it. They are read before the object is shown.
class PagesBelow {
public:
    explicit PagesBelow(const Object& object, bool hiddenToo = false);
    bool AreReady() const;    // false: the missing pages are being read
    int FramesToSend() const; // how many frames it takes to send the pages to the graphics card without delaying any

private:
    std::set<PageId> _pages;
};

} // namespace engine
