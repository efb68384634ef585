/*
 * Shows a button from the name of its look. Changed picks picture, grey, label style and content
 * shift, and Draw relies on the picture and grey chosen there, so Changed has to run after a new
 * look, size or state. The calling motion is held in _breath: Breathe starts it where allowed,
 * Rest ends it, and a press interrupts it.
 */
#include "engine/scene/Widgets/PictureButton.h"
#include "engine/core/Log.h"
#include "engine/draw/DrawList.h"
#include "engine/scene/Motions.h"
#include "engine/scene/Widgets/Image.h"
#include "engine/scene/Widgets/Label.h"

namespace engine {

// Keeps the text of small buttons readable.
static float LabelSize(float height) { return height * std::clamp(0.58f - height * 0.00094f, 0.42f, 0.5f); }
static constexpr float DepthPart = 0.085f, LeastDepth = 6;
static constexpr float ShineEvery = 4, ShineTime = 0.6f;

void PictureButton::SetLook(std::string look) {
    _look = std::move(look);
    Changed();
}

// A "button-berry" that is switched off looks like "button-off". Looks without such a picture turn grey.
static std::string OffLook(const std::string& look) { return look.substr(0, look.rfind('-')) + "-off"; }

void PictureButton::Changed() {
    float height = GetObject().Size().Y;
    bool on = Interactable(), pressed = IsPressed();
    // A look without a dash keeps its whole name: "close" gives "close-off".
    const Sprite* off = FindSized(OffLook(_look), height);
    // Has to be asked before _picture is replaced. It lets the calling begin again when the button
    // is switched on.
    bool wasOff = off && _picture == off;
    if (on) off = nullptr;
    _picture = off ? off : FindSized(_look, height, pressed ? "-pressed" : "");
    if (!_picture) _picture = FindSized(_look, height);
    if (!_picture) LogError("There is no picture for the look \"" + _look + "\" of " + GetObject().Path());
    _grey = on || off ? 0 : 1;

    // A height of 100 gives 8.5 and moves the content by -6.5 while pressed. A height of 40 would
    // give 3.4, so the least depth of 6 counts.
    float depth = std::max(LeastDepth, height * DepthPart);
    GetObject().ShiftContent({0, pressed ? 2 - depth : 0});
    std::string style = on ? _look : OffLook(_look);
    for (auto& label : GetObject().All<Label>())
        label->Inherit(HasTextStyle(style) ? FindTextStyle(style) : nullptr, LabelSize(height));
    for (auto& image : GetObject().All<Image>()) image->SetGrey(on ? 0 : 1);
    if (on && wasOff) Breathe();
    if (!on && _breath.Active()) Rest();
}

void PictureButton::SetCalling(bool on) {
    if (std::exchange(_calling, on) == on) return;
    _time = 0;
    if (on) return Breathe();
    Rest();
}

void PictureButton::Rest() {
    _breath.Stop();
    Play(Motion("buttonUp", this));
}

void PictureButton::Breathe() {
    // Several calls lead here, so the check of _breath keeps a second motion from starting on top
    // of the first.
    if (_calling && Interactable() && !_breath.Active()) _breath = Play(Motion("buttonCalls", this).Repeat(-1));
}

void PictureButton::Pressed(const Touch& touch) {
    _breath.Stop();
    Button::Pressed(touch);
}
void PictureButton::Released(const Touch& touch) {
    Button::Released(touch);
    // Breathe asks for the state when the delay is over, so a button that was switched off
    // meanwhile stays still.
    After(GameSeconds(0.3f), [this] { Breathe(); });
}
void PictureButton::Cancelled() {
    Button::Cancelled();
    After(GameSeconds(0.3f), [this] { Breathe(); });
}

void PictureButton::Tapped() {
    if (!Interactable()) Play(Motion("buttonRefuses", this).Real());
    Button::Tapped();
}

void PictureButton::Draw(DrawList& list, const DrawContext& context) {
    if (!_picture) return;
    Color tint = Color{}.Faded(context.Alpha);
    list.Panel(context.Matrix, context.Area, *_picture, {.Tint = tint, .Grey = _grey});
    // Runs from 0 to about 6.67 in 4 seconds. The band is drawn below 1, so during the first 0.6
    // seconds of a round.
    float shine = std::fmod(_time, ShineEvery) / ShineTime;
    if (_calling && shine < 1 && Interactable() && !IsPressed())
        list.Shine(context.Matrix, context.Area, *_picture, shine, 70, tint.Faded(0.35f));
}

COMPONENT(PictureButton)

} // namespace engine
