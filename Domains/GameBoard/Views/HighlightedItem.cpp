/*
 * Moves one frame between the views on the board and reports every selection to the item bus, with
 * an empty item if no view was given.
 */
#include "Domains/GameBoard/Views/HighlightedItem.h"
#include "Domains/Data/Items/Events/ItemEvent.h"
#include "engine/core/Preferences.h"
#include "engine/scene/Motions.h"

void HighlightedItem::Selected(Ref<BaseGridItemView> view, Vec2 world) {
    Deactivate();
    if (view) {
        _framed = view;
        _framed->SetFramed(true);
        GetObject().SetWorldPosition(world);
        _selectionItem->SetActive(true);
        Play(Motion("framePops", _selectionItem));
        Preferences::Secret().Set("first_item_selector", false);
    }
    ItemObserver::FireEvent<ItemEvent::ItemTap>(view ? view->GridItem() : GridItemPtr());
}

void HighlightedItem::Deactivate() {
    _selectionItem->SetActive(false);
    // Emptying _framed before the call means that a second Deactivate finds no view to unframe.
    if (auto framed = std::exchange(_framed, {})) framed->SetFramed(false);
}
COMPONENT(HighlightedItem)
