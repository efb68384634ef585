#pragma once
#include "Domains/Items/Views/BaseGridItemView.h"

// The golden frame around the selected thing.
class HighlightedItem : public Component {
public:
    void Created() override { Deactivate(); }
    void Selected(Ref<BaseGridItemView> view, Vec2 world); // none hides the frame; fires ItemTap in both cases
    void Deactivate();
    bool Frames(Ref<BaseGridItemView> view) const { return view && view == _framed; }
    DESIGN(Component, _selectionItem)

private:
    Ref<Object> _selectionItem;
    Ref<BaseGridItemView> _framed;
};
