#include "Domains/Sketchbook/Views/SketchBookLook.h"
#include "Domains/Sketchbook/Looks.h"
#include "engine/scene/Motions.h"

void SketchBookLook::Created() {
    Listen(AddressableLoadingTracker::Of(GetObject())->OnAllSpritesLoaded, [this] { GetObject().SetHidden(false); });
}

void SketchBookLook::Show(int32_t outfitId, int32_t newestSketch) {
    DestroyChildren(&GetObject());
    for (auto& picture : Looks::OnModel(*_books, outfitId, newestSketch))
        Instantiate<AddressableUiImage>("book/layer", &GetObject())->Show(picture);
    GetObject().SetHidden(true); // until all pictures are loaded, or she would be half dressed
    AddressableLoadingTracker::Of(GetObject())->StartTracking();
}

void SketchBookLook::Bow() { Play(Motion("bows", this)); }

COMPONENT(SketchBookLook)
