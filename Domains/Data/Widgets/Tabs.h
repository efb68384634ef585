#pragma once
#include "engine/scene/Widgets/PictureButton.h"

// Buttons of which one is on. They are the children that have a PictureButton; the one that is on takes the picture of
// its look with another ending, and may stand higher.
class Tabs : public Component {
public:
    Event<int> Chosen;      // by the player, also the one that is on already
    void Choose(int index); // tells nobody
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
