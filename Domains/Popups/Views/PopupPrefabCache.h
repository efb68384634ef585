#pragma once
#include "Domains/Data/Popups/IPopupsAssetsProvider.h"

// Reads the templates of all popups ahead, a little in each frame, so that the first popup opens as fast as later ones.
// They stay in memory.
class PopupPrefabCache : public Service {
public:
    void Initialize(const std::vector<PopupType>& preloadTypes);
    Task<> PreloadPopups();
    Task<> PreloadPopup(PopupType popupType);

private:
    std::set<PopupType> _preloadSet;
    Inject<IPopupsAssetsProvider> _popupsAssetsProvider;
};
