// The machine stores nothing, but it takes out things that were stored before.
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"
#include "Domains/Data/Items/Interfaces/IStorageDataProvider.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "tools/play/Machine.h"

static bool CanFetch() {
    static constexpr int32_t RoomToMerge = 3;
    return Inject<IStorageDataProvider>()->ItemsInStorage() > 0 &&
           Inject<IGridDataProvider>()->GridFreeCellsCount() > RoomToMerge;
}

static MachineSkill fetches(MachineTurn::Popup, [](MachineHand& hand) {
    if (Inject<IPopupManager>()->CurrentPresentedPopup() != PopupType::Storage) return false;
    if (!hand.TapOn(CanFetch() ? "slot/content" : "storage/panel/close")) hand.Wait(0.3f); // the popup is still opening
    return true;
});

static MachineSkill looksForMore(MachineTurn::Despair, [](MachineHand& hand) {
    return !Inject<IPopupManager>()->IsPresentingAnyPopup() && CanFetch() && hand.TapOn("footer/storage");
});
