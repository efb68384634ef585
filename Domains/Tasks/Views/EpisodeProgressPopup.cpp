#include "Domains/Data/Widgets/ItemDisplays.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "Domains/Tasks/Views/SubTaskEpisode.h"

namespace {

// The progress of the episode, and what will be in its chest.
class EpisodeProgressPopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::EpisodeProgress; }
    void Created() override { Listen(_closeButton->Clicked, &EpisodeProgressPopup::Close); }
    using PopupUi::Open;
    void Open() override {
        _episodeView->Refresh();
        DestroyChildren(_cells);
        if (auto* episode = _tasksDataProvider->CurrentEpisodeConfig())
            for (auto& reward : episode->TaskRewards)
                Instantiate<ItemDisplayUI>(_itemDisplayUI, _cells)->Setup(reward.Count, reward.ItemConfigData->ID);
        PopupUi::Open();
    }
    DESIGN(PopupUi, _episodeView, _closeButton, _cells, _itemDisplayUI)

private:
    Ref<SubTaskEpisode> _episodeView;
    Ref<Button> _closeButton;
    Ref<Object> _cells;
    std::string _itemDisplayUI; // a template
    Inject<ITasksDataProvider> _tasksDataProvider;
};
COMPONENT(EpisodeProgressPopup)

} // namespace
