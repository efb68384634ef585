/*
 * Lifts an object above others for a while and puts it back. Created() remembers the sorting, and
 * all later changes are measured against it or return to it.
 */
#include "Domains/Data/Widgets/CanvasSettingsUI.h"

void CanvasSettingsUI::Created() {
    _standard = GetObject().Sorting();
    _standardSize = GetObject().Size();
}
void CanvasSettingsUI::SetSortingOrder(int order, bool isSameSortingLayer) {
    Sort sort = GetObject().Sorting().value_or(Sort{});
    // In the same layer the order never falls below the remembered one: 30 against 40 gives 40.
    sort.Order = isSameSortingLayer ? std::max(order, _standard.value_or(Sort{}).Order) : order;
    GetObject().SetSorting(sort);
}
void CanvasSettingsUI::ResetSortingOrder() { SetSortingOrder(_standard.value_or(Sort{}).Order, false); }
void CanvasSettingsUI::OverrideCanvas(const std::string& sortingLayer) {
    Sort sort = GetObject().Sorting().value_or(Sort{});
    sort.Layer = SortLayer(sortingLayer);
    sort.Lifted = true;
    GetObject().SetSorting(sort);
}
// Restores the absence of a sorting as well.
void CanvasSettingsUI::StopOverridingCanvas() { GetObject().SetSorting(_standard); }
void CanvasSettingsUI::Highlight(int layer, const std::string& sortingLayer) {
    OverrideCanvas(sortingLayer);
    // Changes the order only; layer and lift stay as just set.
    SetSortingOrder(layer, SortLayer(sortingLayer) == _standard.value_or(Sort{}).Layer);
}
void CanvasSettingsUI::StopHighlight() { StopOverridingCanvas(); }

COMPONENT(CanvasSettingsUI)
