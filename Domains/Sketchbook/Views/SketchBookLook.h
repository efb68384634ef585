#pragma once
#include "Domains/Data/Assets/AddressableLoadingTracker.h"
#include "Domains/Data/Sketchbook/ISketchBookDataProvider.h"

// The model of a page in all that the player has designed for it. What each piece consists of, and what it leaves to be
// seen of the slip, stands in content/values/looks.json.
class SketchBookLook : public Component {
public:
    void Show(int32_t outfitId);
    int32_t LastDesigned() const; // the last outfit of which nothing is missing; 0: none
    void Bow();
    void Created() override;

private:
    bool IsDesigned(int32_t sketch) const;
    void Wear(const std::string& picture);
    Inject<ISketchBookDataProvider> _books;
};
