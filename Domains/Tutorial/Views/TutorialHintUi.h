#pragma once
#include "Domains/Items/Views/CaseTimer.h"
#include "Domains/Story/Views/StoryPerson.h"
#include "engine/scene/Button.h"

// A panel on which somebody says what to do. It moves to the place where it hides least of what matters, with the
// speaker on its left or right side.
class TutorialHintUi : public Component {
public:
    Event<> Tapped; // fires when the player taps "Next", or a place around it

    void Created() override;
    void Setup(const std::string& text, const std::string& character); // no character: the last speaker goes on
    void Close();
    bool IsOpen() const { return _open; }
    void ToggleTapButton(bool on);
    CaseTimer& ShowCaseTimer(std::shared_ptr<CaseGridItem> item); // stays visible until the panel closes
    void KeepClearOf(const std::vector<Rect>& places);            // moves the box away from these places in the world
    DESIGN(Component, _box, _speaker, _person, _text, _tapButton, _anywhere, _caseTimer, _caseIcon, _places)

private:
    void WidenLater(); // after a touch, it waits for a pause
    // How much of these places it would hide there.
    float Hides(Vec2 place, float side, const std::vector<Rect>& places) const;

    Ref<Object> _box, _speaker; // the speaker is drawn left of the middle
    Ref<StoryPerson> _person;
    Ref<Label> _text;
    Ref<Button> _tapButton, _anywhere; // "Next", and an invisible button behind it
    Ref<CaseTimer> _caseTimer;
    Ref<Image> _caseIcon;
    std::vector<Vec2> _places; // the best one first
    Vec2 _left;                // the speaker's position on the left side
    bool _open = false;
    double _isReadAt = 0; // from then on, taps anywhere lead on. In seconds of Clock::Real
    Running _moving, _widening;
};
