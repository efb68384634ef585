#pragma once
#include "Domains/Data/Sketchbook/ISketchBookDataProvider.h"
#include "engine/scene/Widgets/Image.h"

// The model of a page in all that the player has designed for it. What each piece consists of, and what it leaves to be
// seen of the slip, stands in content/values/looks.json.
class SketchBookLook : public Component {
public:
    void Show(int32_t outfitId);
    void Bow();

private:
    void Wear(const std::string& picture);
    Inject<ISketchBookDataProvider> _books;
};
