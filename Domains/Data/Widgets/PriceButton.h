#pragma once
#include "engine/scene/Widgets/Image.h"
#include "engine/scene/Widgets/Label.h"

// What stands on a button that costs something: "75" and a coin, "Sell 4" and a coin, "$1.99", "FREE",
// a play sign and "Watch".
class PriceButton : public Component {
public:
    // The sign is "coin", "gem" or "video"; none: the text alone.
    void SetPrice(const std::string& text, const std::string& sign = {});
    void Created() override { SetPrice(_text, _sign); }
    void Resized() override { SetPrice(_text, _sign); }
    DESIGN(Component, _text, _sign, _price, _priceSign)

private:
    std::string _text, _sign;
    Ref<Label> _price;
    Ref<Image> _priceSign;
};
