#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Popups/ILoadingScreenManager.h"
#include "Domains/Data/Sound/MusicManager.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Data/Story/StoryDialogPopupData.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "Domains/Story/Views/BaseStorylineController.h"
#include "engine/core/Log.h"
#include "engine/scene/PagesBelow.h"

static constexpr const char* LogTag = "StoryDialogPopup";

namespace {

// Tells one story. Successive lines of the same kind go together to the controller for that kind.
class StoryDialogPopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::StoryDialog; }
    void Open(PopupDataPtr data) override;
    using PopupUi::Open;
    void Close() override;
    void Disabled() override { Reset(); } // however it was closed
    DESIGN(PopupUi, _cutSceneFullscreenStoryController, _cutSceneChatController, _minTransitionTimeMs)

private:
    Task<> Begin();
    Task<> Load();
    void ProcessNextGroup();
    Ref<BaseStorylineController> GetControllerForType(StoryDialogueType type) const;
    void Reset();

    Ref<BaseStorylineController> _cutSceneFullscreenStoryController, _cutSceneChatController;
    int _minTransitionTimeMs = 2000;
    Ref<BaseStorylineController> _telling;
    size_t _currentIndex = 0; // index of the next line
    std::shared_ptr<StoryDialogPopupData> _data;
    std::string _musicBefore; // the scene's, or that of an open sketchbook

    Inject<IPlayerBehavior> _playerBehavior;
    Inject<IPlayerSaveManager> _saveManager;
    Inject<ILoadingScreenManager> _loadingScreenManager;
};
COMPONENT(StoryDialogPopup)

void StoryDialogPopup::Open(PopupDataPtr data) {
    StopTasks(); // an earlier story may have been closed before it began
    _data = std::dynamic_pointer_cast<StoryDialogPopupData>(data);
    _currentIndex = 0;
    if (_data && !_data->DialogueConfigs.empty()) return Begin().Forget();
    _popupManager->CancelOpenAction(Type());
    if (auto none = std::exchange(_data, {}); none && none->OnDialogComplete) none->OnDialogComplete();
}

// Loads the first place and face before the curtain lifts, but doesn't wait for ever.
Task<> StoryDialogPopup::Load() {
    static constexpr float Longest = 10; // seconds
    PagesBelow around(GetObject(), true);
    auto areSent = [around, first = _data->DialogueConfigs.front()] {
        auto pages = BaseStorylineController::ReadAhead(first); // in each frame: unused pages are soon unloaded
        return around.AreReady() && !around.FramesToSend() && std::ranges::all_of(pages, IsPageSent);
    };
    co_await NextFrame();
    co_await Until(areSent, RealSeconds(Longest));
}

Task<> StoryDialogPopup::Begin() {
    auto load = [this](ILoadingScreenManager::Progress) { return Load(); };
    co_await _loadingScreenManager->ShowLoadingScreenForOperation(load, _minTransitionTimeMs,
                                                                  PopupType::TransitionLoading);
    PopupUi::Open();
    if (!PopupActive()) co_return;
    SfxManager::PlayClip("story_opens");
    _musicBefore = MusicManager::Track();
    ProcessNextGroup();
}

Ref<BaseStorylineController> StoryDialogPopup::GetControllerForType(StoryDialogueType type) const {
    if (type == StoryDialogueType::Conversation) return _cutSceneChatController;
    return type == StoryDialogueType::FullScreen ? _cutSceneFullscreenStoryController : nullptr;
}

void StoryDialogPopup::ProcessNextGroup() {
    auto& lines = _data->DialogueConfigs;
    auto first = lines.begin() + ptrdiff_t(_currentIndex);
    if (first == lines.end()) {
        _playerBehavior->History().MarkStoryAsDone(lines.front().StoryId);
        _saveManager->SaveProgress(SavePriority::Medium, "Story told");
        return Close();
    }
    auto end = std::find_if(first, lines.end(), [&](auto& line) { return line.DialogueType != first->DialogueType; });
    _currentIndex = size_t(end - lines.begin());
    auto controller = GetControllerForType(first->DialogueType);
    if (!controller) {
        LogError("No controller for dialogue type: " + std::to_string(int(first->DialogueType)), LogTag);
        return ProcessNextGroup();
    }
    if (auto before = std::exchange(_telling, controller); before && !(before == controller)) before->Unload();
    controller->Setup({first, end}, [this] { ProcessNextGroup(); });
    controller->StartDialog();
}

void StoryDialogPopup::Close() {
    auto told = std::exchange(_data, {}); // the end of one story may begin the next
    PopupUi::Close();
    MusicManager::PlayClip(std::exchange(_musicBefore, {}));
    if (told && told->OnDialogComplete) told->OnDialogComplete();
}

void StoryDialogPopup::Reset() {
    _cutSceneChatController->Unload();
    _cutSceneFullscreenStoryController->Unload();
}

} // namespace
