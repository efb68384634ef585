#pragma once
#include "engine/scene/Fields.h"
#include "engine/scene/Touchable.h"

namespace engine {

// Something to tap. Other components on the same object and below show its pictures and texts.
class Button : public Touchable {
public:
    Event<> Clicked;
    static Event<Ref<Button>> AnyClicked; // fires after Clicked, for what all buttons have in common
    void Click();                         // does what a tap does, but only while the button is interactable
    void SetInteractable(bool on);
    bool Interactable() const { return _interactable; }
    bool IsPressed() const { return _pressed; }

    void Pressed(const Touch&) override;
    void Released(const Touch&) override;
    void Cancelled() override;
    void Tapped() override { Click(); }
    DESIGN(Component, _interactable, _onClick, &Button::Click, &Button::SetInteractable)

protected:
    virtual void Changed() {} // called when the button is pressed, released, switched on or off

private:
    void Hold(bool pressed);
    bool _interactable = true, _pressed = false;
    Calls _onClick;
};

} // namespace engine
