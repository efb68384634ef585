#pragma once
#include "Domains/Data/Widgets/ItemDisplays.h"

ENUM(CalendarStateType, Inactive, Complete, Done) // the present is still to come, waits, or is collected

// One day of the week. Its three faces are on top of each other.
class CalendarDays : public Component {
public:
    void Setup(int32_t day, const std::vector<ItemRewardData>& rewards);
    void SetState(CalendarStateType state);
    void SetStateAnimating(CalendarStateType state);
    void OpenPresent(); // the present springs open and shines for a moment
    Vec2 PlaceOf(size_t reward) const;
    Ref<Button> CollectButton() const { return GetObject().Get<Button>(); } // the button covers the whole day
    DESIGN(Component, _faces, _labels, _displays, _sparks, _collectedMark, _light)

private:
    std::vector<Ref<Object>> _faces; // one for each state
    std::vector<Ref<Label>> _labels;
    std::vector<Ref<ItemDisplayUI>> _displays;
    Ref<Object> _sparks, _collectedMark, _light;
};

// The prize at the end of a week.
class TargetDay : public Component {
public:
    void Setup(const ItemRewardData& reward, bool isCollected);
    void ToggleSparks(bool on) { _sparks->SetActive(on); } // on: today's present includes this prize
    void SetCollected();
    DESIGN(Component, _icon, _collectedIcon, _sparks, _confetti)

private:
    Ref<Image> _icon;
    Ref<Object> _collectedIcon, _sparks, _confetti;
};

// The last day of a cycle. Its prize flies from the bar to the middle of the screen and waits there for a tap.
class Completed29Days : public Component {
public:
    Event<Vec2> Dismissed; // carries the place of the prize
    void Celebrate(const ItemRewardData& prize, Vec2 from);
    void Created() override;
    DESIGN(Component, _itemWon, _label, _text, _button, _light)

private:
    Ref<Image> _itemWon;
    Ref<Object> _label, _text, _light;
    Ref<Button> _button;
};
