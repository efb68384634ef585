/*
 * Answers a click on a button of the lower menu: a locked feature bounces its lock, and an open
 * one shows a "coming soon" hint.
 */
#include "Domains/Data/Widgets/BoardLowerMenuItemView.h"
#include "Domains/Data/UI/Hints.h"

void BoardLowerMenuItemView::Created() {
    Listen(_button->Clicked, [this] { OnClick(); });
}

bool BoardLowerMenuItemView::TryClickLockedFeature() {
    if (!_lockUi || !_lockUi->IsLocked()) return true;
    _lockUi->BounceLock();
    return false;
}

void BoardLowerMenuItemView::OnClick() {
    if (TryClickLockedFeature()) ShowTextHint("COMING\nSOON!", _button->GetObject().WorldPosition());
}

COMPONENT(BoardLowerMenuItemView)
