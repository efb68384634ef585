#pragma once
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "engine/scene/Button.h"
#include "engine/scene/Widgets/Bar.h"
#include "engine/scene/Widgets/Image.h"
#include "engine/scene/Widgets/Label.h"

// Shows how many of the episode's tasks are done. Beside the clients, it is also a button that opens
// EpisodeProgressPopup.
class SubTaskEpisode : public Component {
public:
    void Refresh() { ShowEpisode(_tasksDataProvider->CurrentEpisodeId()); }

    void Start() override;
    DESIGN(Component, _progressFill, _progressBar, _progressText, _episodeText, _progressUi, _allDone, _button,
           _titlePrefix)

private:
    void ShowEpisode(const int32_t& episode);
    void ShowProgress();
    void ShowEpisodeProgressPopup();

    Ref<Image> _progressFill; // a ring, used if there is no bar
    Ref<Bar> _progressBar;    // may be none
    Ref<Label> _progressText, _episodeText;
    Ref<Object> _progressUi, _allDone; // _allDone shines when all tasks are done; it may be none
    Ref<Button> _button;               // may be none
    std::string _titlePrefix = "Ep. ";
    Inject<ITasksDataProvider> _tasksDataProvider;
    Inject<IPopupManager> _popupManager;
    Inject<IFtueDataProvider> _ftueDataProvider;
};
