#pragma once
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Popups/IPopupManager.h"

// Warns players when the disk is too full to save. The next warning appears only after a save has worked in between.
class DiskSpaceWarning : public Service {
public:
    void Start() override { Listen(_stateSaver->Saved, &DiskSpaceWarning::OnSaved); }

private:
    void OnSaved(bool kept) {
        if (!kept && !_isWarned) _popupManager->PresentAbove(PopupType::NotEnoughDiskSpace);
        _isWarned = !kept;
    }

    bool _isWarned = false;
    Inject<IPlayerStateSaver> _stateSaver;
    Inject<IPopupManager> _popupManager;
};
