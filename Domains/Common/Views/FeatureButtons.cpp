#include "engine/core/ContentFolders.h"
#include "engine/scene/Motions.h"
#include "engine/scene/Template.h"

namespace {

// On a button for FeatureButtons: the smaller comes first.
class ButtonPlace : public Component {
public:
    int Order() const { return _order; }
    DESIGN(Component, _order)

private:
    int _order = 0;
};
COMPONENT(ButtonPlace)

// Shows every button of a folder of templates. A feature that wants one here puts its template into the folder; a
// layout beside this component places them.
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
        float wait = 0.05f; // seconds: they arrive one after the other
        for (auto* button : GetObject().Children())
            if (!_arrival.empty() && button->Active()) Play(Motion(_arrival, button, wait += 0.05f));
    }
    std::string _folder;
    std::string _arrival; // a motion; none: they are simply there
    DESIGN(Component, _folder, _arrival)
};
COMPONENT(FeatureButtons)

} // namespace
