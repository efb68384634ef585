#pragma once
#include "engine/scene/Widgets/PictureButton.h"

// A row of buttons, one of which is selected. All children with a PictureButton belong to it. The selected one adds an
// ending to the name of its look, and may be a little higher.
class Tabs : public Component {
public:
    Event<int> Chosen;      // the player has tapped a tab, even if it was already selected
    void Choose(int index); // doesn't fire Chosen
    int Current() const { return _current; }
    Ref<PictureButton> Tab(int index) const { return _tabs.at(size_t(index)); }
    void Created() override;
    DESIGN(Component, _ending, _rise, _current, &Tabs::Choose)

private:
    std::string _ending = "-open";
    float _rise = 0;
    int _current = 0;
    std::vector<Ref<PictureButton>> _tabs;
    std::vector<std::string> _looks;
    std::vector<Vec2> _sizes;
};
