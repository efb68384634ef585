#pragma once
#include "engine/scene/Fields.h"
#include "engine/scene/Touchable.h"

namespace engine {

// A switch with a sliding knob.
class Toggle : public Touchable {
public:
    Event<bool> Switched; // fires when the player uses the switch
    bool On() const { return _on; }
    void SetOn(bool on); // without a movement, and without firing Switched
    bool Interactable() const { return _interactable; }
    void SetInteractable(bool on) { _interactable = on; }

    void Created() override { SetOn(_on); }
    void Tapped() override;
    void Draw(DrawList& list, const DrawContext& context) override;
    DESIGN(Component, _on, _interactable, _onSwitch, &Toggle::SetOn, &Toggle::SetInteractable)

protected:
    virtual void MoveKnob(float to) { _knob = to; } // 0: off, 1: on

private:
    bool _on = false, _interactable = true;
    float _knob = 0;
    Running _slide;
    Calls _onSwitch;
};

// A value that the player changes by pulling a knob along a bar.
class Slider : public Touchable {
public:
    Event<float> Moved; // fires while the player moves the knob
    float Value() const { return _value; }
    void SetValue(float value); // without firing Moved

    void Created() override { SetValue(_value); }
    void Pressed(const Touch& touch) override { Follow(touch); }
    void Dragged(const Touch& touch) override { Follow(touch); }
    bool TakesDrag(Vec2 direction) const override { return std::abs(direction.X) > std::abs(direction.Y); }
    void Draw(DrawList& list, const DrawContext& context) override;
    DESIGN(Component, _value, _from, _to, _step, _color, &Slider::SetValue)

private:
    void Follow(const Touch& touch);
    float _value = 0, _from = 0, _to = 1;
    float _step = 0; // 0: any value
    std::string _color = "berry";
};

} // namespace engine
