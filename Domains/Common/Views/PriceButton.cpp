#include "Domains/Data/Widgets/PriceButton.h"

void PriceButton::SetPrice(const std::string& text, const std::string& sign) {
    float part = sign == "video" ? 0.48f : 0.56f; // part of the button's height
    _text = text;
    _sign = sign;
    float size = GetObject().Size().Y * part;
    _price->SetText(text);
    _priceSign->SetActive(!sign.empty());
    _priceSign->SetPicture(sign.empty() ? nullptr : FindSized(sign, size));
    _priceSign->GetObject().SetSize({size, size});
    _priceSign->GetObject().SetSiblingIndex(sign == "video" ? 0 : 1); // the play sign comes before the text
    float room = GetObject().Size().X * 0.78f, width = _price->GetObject().Size().X + (sign.empty() ? 0 : size);
    _price->GetObject().Parent()->SetScale(std::min(1.f, room / std::max(width, 1.f))); // narrow buttons shrink it
}

COMPONENT(PriceButton)
