/*
 * Passes text and visibility on to all labels of the view, which therefore always match.
 */
#include "Domains/Data/Widgets/IconLabelView.h"

void IconLabelView::SetLabel(const std::string& text) {
    for (auto& label : _labels) label->SetText(text);
}
void IconLabelView::ShowHideLabel(bool show) {
    for (auto& label : _labels) label->SetActive(show);
}

COMPONENT(IconLabelView)
