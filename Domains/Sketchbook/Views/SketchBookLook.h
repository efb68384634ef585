#pragma once
#include "Domains/Data/Assets/AddressableLoadingTracker.h"
#include "Domains/Data/Sketchbook/ISketchBookDataProvider.h"

// The model of an outfit, wearing everything that the player has designed for it.
class SketchBookLook : public Component {
public:
    void Show(int32_t outfitId, int32_t newestSketch = 0);
    void Bow();
    void Created() override;

private:
    Inject<ISketchBookDataProvider> _books;
};
