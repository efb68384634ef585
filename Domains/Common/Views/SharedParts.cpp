/*
 * Small parts that many screens can use: a price with its sign, a row of tabs, a count that pops
 * and a text that follows a timer. They don't depend on each other. Some remember what they need
 * for later: the tabs their first looks and sizes, the badge its last count, the timer text its
 * last whole second.
 */
#include "Domains/Data/Widgets/CountBadge.h"
#include "Domains/Data/Widgets/PriceButton.h"
#include "Domains/Data/Widgets/Tabs.h"
#include "Domains/Data/Widgets/TimerText.h"
#include "engine/scene/Motions.h"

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
    // Text and sign may take 78% of the width. A button of 200 units leaves 156, so a content of
    // 208 is scaled to 0.75.
    float room = GetObject().Size().X * 0.78f, width = _price->GetObject().Size().X + (sign.empty() ? 0 : size);
    _price->GetObject().Parent()->SetScale(std::min(1.f, room / std::max(width, 1.f))); // narrow buttons shrink it
}

void Tabs::Created() {
    for (auto* child : GetObject().Children())
        if (auto tab = child->Get<PictureButton>()) {
            int index = int(_tabs.size());
            _tabs.push_back(tab);
            // Kept without the ending, because Choose builds the look from it each time.
            _looks.push_back(tab->Look());
            _sizes.push_back(child->Size());
            Listen(tab->Clicked, [this, index] {
                Choose(index);
                Chosen(index);
            });
        }
    Choose(_current);
}
void Tabs::Choose(int index) {
    _current = index;
    for (size_t i = 0; i < _tabs.size(); ++i) {
        bool on = int(i) == index;
        _tabs[i]->SetLook(_looks[i] + (on ? _ending : ""));
        _tabs[i]->GetObject().SetSize(_sizes[i] + Vec2{0, on ? _rise : 0});
    }
}

void CountBadge::SetCount(int count) {
    SetActive(count > 0);
    _count->SetText(std::to_string(count));
    // Pops only when the count rises: 2 to 3 pops, 3 to 1 doesn't.
    if (count > std::exchange(_shown, count)) Play(Motion("pop", this));
}

void TimerText::Follow(TimerPtr timer) {
    _timer = std::move(timer);
    // No time left of zero or more equals -1, so the next Update writes the new timer's text.
    _shownSeconds = -1;
}
void TimerText::Update(float) {
    if (!_timer) return;
    int seconds = int(_timer->SecondsLeft);
    if (std::exchange(_shownSeconds, seconds) != seconds) _time->SetText(_timer->GetTimeLeftFormatted());
}

COMPONENT(PriceButton)
COMPONENT(Tabs)
COMPONENT(CountBadge)
COMPONENT(TimerText)
