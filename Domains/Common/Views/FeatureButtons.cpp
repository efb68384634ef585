#include "engine/core/ContentFolders.h"
#include "engine/scene/Motions.h"
#include "engine/scene/Template.h"

namespace {

// The order of a button in FeatureButtons. Smaller numbers come first.
class ButtonPlace : public Component {
public:
    int Order() const { return _order; }
    DESIGN(Component, _order)

private:
    int _order = 0;
};
COMPONENT(ButtonPlace)

// Shows the buttons of all templates in a folder. To add a button, a feature puts its template into the folder. A
// layout on the same object places them.
class FeatureButtons : public Component {
    void Created() override {
        std::multimap<int, Object*> buttons;
        for (auto& name : ContentFolders::Names("templates/" + _folder))
            Guarded("a feature's button", [&] {
                auto* made = Template::Make(_folder + "/" + name);
                auto place = made->Get<ButtonPlace>();
                buttons.emplace(place ? place->Order() : 0, made);
            });
        for (auto& [order, button] : buttons) Template::Bring(button, &GetObject());
    }
    void Start() override {
        float wait = 0.05f; // seconds, so that the buttons appear one after another
        for (auto* button : GetObject().Children())
            if (!_arrival.empty() && button->Active()) Play(Motion(_arrival, button, wait += 0.05f));
    }
    std::string _folder;
    std::string _arrival; // the motion with which buttons appear. Without it, they are there at once
    DESIGN(Component, _folder, _arrival)
};
COMPONENT(FeatureButtons)

} // namespace
