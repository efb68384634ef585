/*
 * Makes a row of tabs from the child objects that have a PictureButton; the chosen one gets
 * another look and height.
 */
#include "Domains/Data/Widgets/Tabs.h"

void Tabs::Created() {
    for (auto* child : GetObject().Children())
        if (auto tab = child->Get<PictureButton>()) {
            // Counts only children with a button, so other children leave no gaps in the indices.
            int index = int(_tabs.size());
            _tabs.push_back(tab);
            _looks.push_back(tab->Look());
            _sizes.push_back(child->Size());
            Listen(tab->Clicked, [this, index] {
                Choose(index);
                Chosen(index);
            });
        }
    // Shows the first choice without calling Chosen.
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

COMPONENT(Tabs)
