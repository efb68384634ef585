#include "Domains/Data/Configuration/IConfigurationService.h"
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Sketchbook/ISketchBookDataProvider.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "Domains/Data/UI/UIEvents.h"
#include "engine/scene/Moves.h"

namespace {

// A tile of the row beside the clients. It takes no touches while it moves.
class PopOutViewElement : public Component {
public:
    PopUpElementType Type() const { return _popUpElementType; }
    bool Active() const { return _active; }

    void Show(Vec2 slot, float seconds, Ease ease) {
        if (!std::exchange(_active, true)) Play(FadeTo(this, 1, seconds).Ease(Ease::OutSine));
        SetActive(true);
        Play(MoveTo(this, slot, seconds).Ease(ease).OnDone([this] { GetObject().SetInteractable(_active); }));
    }
    void Hide(Vec2 hidden, float seconds, Ease ease) {
        if (!std::exchange(_active, false)) return;
        GetObject().SetInteractable(false);
        Play(FadeTo(this, 0, seconds).Ease(Ease::OutSine));
        Play(MoveTo(this, hidden, seconds).Ease(ease).OnDone([this] { SetActive(_active); })); // it may be shown again
    }
    void Created() override {
        GetObject().SetAlpha(0);
        SetActive(false);
    }
    DESIGN(Component, _popUpElementType)

private:
    PopUpElementType _popUpElementType{};
    bool _active = false;
};
COMPONENT(PopOutViewElement)

// The row of tiles beside the clients: gifts, episode, sketchbook, challenge, offers. A tile slides in when its feature
// asks for it. The template gives the order, and the clients make room.
class PopOutView : public Component {
    void Created() override {
        UiEventsObserver::AddListener<UIEvents::UiPopOutElementToggle>(this, &PopOutView::Toggle);
        Listen(_ftueDataProvider->OnFtueKeyCompleted, &PopOutView::ShowEpisodeBar); // appears after the basic lessons
    }
    void Start() override { // tiles requested while the scene fades in are in place at once
        float duration = std::exchange(_moveDuration, 0.f);
        ShowEpisodeBar();
        After(GameSeconds(0.25f), [this, duration] { _moveDuration = duration; });
    }

    void ShowEpisodeBar() {
        if (_ftueDataProvider->FinishedTutorial()) Toggle(PopUpElementType::EpisodeBar, true);
    }

    void Toggle(PopUpElementType type, bool shown) {
        if (type == PopUpElementType::EpisodeBar && _featureFlag->IsTaskPanelEnabled()) return; // the panel shows it
        if (type == PopUpElementType::EpisodeBar && _tasks->IsOutOfContent()) shown = false;
        if (type == PopUpElementType::SketchBook && _sketchBookDataProvider->IsOutOfContent()) shown = false;
        size_t open = 0;
        for (auto& element : GetObject().All<PopOutViewElement>()) {
            bool stays = element->Type() == type ? shown : element->Active();
            if (stays) element->Show(AtMost(_slots, open++), _moveDuration, _moveEase);
            else element->Hide(_hidden, _moveDuration, _moveEase);
        }
        MakeRoom(open, !shown);
        UiEventsObserver::FireEvent(UIEvents::UiPopOutToggle);
    }

    // The clients take no touches while they move, so that players don't serve the wrong one.
    void MakeRoom(size_t open, bool movesUnderTheFinger) {
        float width = AtMost(_widths, open);
        if (!_taskBar || width == std::exchange(_width, width)) return;
        // Computed in each frame, because the window may become narrower while a tile moves.
        auto rightHalf = [this] { return _taskBar->Parent()->Size().X / 2; };
        auto widen = [=, this](float left) { _taskBar->SetSize({left + rightHalf(), _taskBar->Size().Y}); };
        _widening.Stop();
        _widening = Play(Animate(_taskBar->Size().X - rightHalf(), width, _moveDuration, widen).Ease(_moveEase));
        if (!movesUnderTheFinger) return;
        _taskBar->SetInteractable(false);
        _blocked.Stop();
        _blocked = After(GameSeconds(_moveDuration), [this] { _taskBar->SetInteractable(true); });
    }
    template <class T> static T AtMost(const std::vector<T>& values, size_t at) {
        return values.at(std::min(at, values.size() - 1));
    }

    std::vector<Vec2> _slots;
    Vec2 _hidden;
    Ref<Object> _taskBar;
    std::vector<float> _widths; // widths of the task bar left of the middle, by the number of open tiles
    float _moveDuration = 0.5f; // seconds
    Ease _moveEase = Ease::OutSine;
    DESIGN(Component, _slots, _hidden, _taskBar, _widths, _moveDuration, _moveEase)

    float _width = 0;
    Running _widening, _blocked;
    Inject<IFeatureFlag> _featureFlag;
    Inject<IFtueDataProvider> _ftueDataProvider;
    Inject<ISketchBookDataProvider> _sketchBookDataProvider;
    Inject<ITasksDataProvider> _tasks;
};
COMPONENT(PopOutView)

} // namespace
