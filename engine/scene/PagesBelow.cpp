#include "engine/scene/PagesBelow.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Drawable.h"

namespace engine {

PagesBelow::PagesBelow(const Object& object, bool hiddenToo) {
    for (auto& drawable : object.All<Drawable>())
        if (hiddenToo || drawable->GetObject().ActiveInTree())
            if (auto* picture = drawable->ShownPicture()) _pages.insert(picture->Page);
    AreReady();
}

int PagesBelow::FramesToSend() const { return Renderer::FramesToSend(_pages); }

bool PagesBelow::AreReady() const {
    bool ready = true;
    for (PageId page : _pages) {
        ReadAhead(page);
        ready &= IsPageReady(page);
    }
    return ready;
}

} // namespace engine
