#pragma once
#include "engine/scene/Deliberate.h"
#include "engine/scene/Widgets/Image.h"
#include "engine/scene/Widgets/Label.h"

// The price on a button, like "75" with a coin, "Sell 4" with a coin, "$1.99", "FREE", or a play sign with "Watch".
class PriceButton : public Deliberate {
public:
    // The sign is "coin", "gem", "video", or empty for only the text.
    void SetPrice(const std::string& text, const std::string& sign = {});
    void Created() override { SetPrice(_text, _sign); }
    void Resized() override { SetPrice(_text, _sign); }
    DESIGN(Deliberate, _text, _sign, _price, _priceSign)

private:
    std::string _text, _sign;
    Ref<Label> _price;
    Ref<Image> _priceSign;
};
