#pragma once
#include "Domains/Data/Popups/IPopupsAssetsProvider.h"

// Reads the templates of popups ahead, a little each frame, so that the first one opens as fast as the second. What was
// read stays.
class PopupPrefabCache : public Service {
public:
    void Initialize(const std::vector<PopupType>& preloadTypes);
    Task<> PreloadPopups();
    Task<> PreloadPopup(PopupType popupType);

private:
    std::set<PopupType> _preloadSet;
    Inject<IPopupsAssetsProvider> _popupsAssetsProvider;
};
