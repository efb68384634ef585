#pragma once
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Tutorial/Views/Spot.h"
#include "Domains/Tutorial/Views/TutorialHintUi.h"
#include "engine/scene/Widgets/Shade.h"

// What a lesson shows above the game: the dark with a bright window, somebody who speaks, and the hand. Lessons use it
// through their LessonScope alone; others may borrow the hand while no lesson has it.
class TutorialUI : public Component {
public:
    static constexpr const char* LessonsHand = "tutorial"; // the source that always gets it
    static constexpr int HandOrder = 9;                    // popups lie above it

    void Created() override;
    void Update(float seconds) override;

    void SimulateDoubleTapping(Spot at, const std::string& source = LessonsHand, int order = HandOrder) {
        ShowHand(at, at, source, order);
    }
    void SimulateDragging(Spot from, Spot to, const std::string& source = LessonsHand) {
        ShowHand(from, to, source, HandOrder);
    }
    // It drags the first thing onto the second one, or taps a single one, which answers from the first tap on.
    void PointAt(const std::vector<GridItemPtr>& items, const std::string& source = LessonsHand);
    void StopAnimatingHand(const std::string& source = LessonsHand);  // only one's own
    const std::string& ActiveSource() const { return _activeSource; } // empty: nobody has it
    // From where to where it shows the way now, in the world; twice the same place: it taps there.
    std::optional<std::pair<Vec2, Vec2>> HandMovement() const;
    bool StepsAside() const { return !_activeSource.empty() && _aside > 0 && !IsCovered(); } // and comes back

    void ComeAbovePopups(); // those that are open; a later one covers it
    void GoBelowPopups();
    // Without a window yet. It stops touches, or lets them through to what lies in the dark.
    void DarkenBackground(bool takesTouches, float depth = 1);
    void StopDarkeningBackground();
    void ShowSeeThrough(Spot on);
    void HideSeeThrough() { ShowSeeThrough({}); }

    void ShowHintUI(const std::string& text, const std::string& character, Spot besides);
    void CloseHintUI() { _hintUI->Close(); }
    TutorialHintUi& Hint() { return *_hintUI; }
    DESIGN(Component, _dark, _window, _windowFrame, _trail, _hand, _finger, _hintUI, _frameWidth, _dragDelay,
           _dragSeconds, _timeToShow, _soon, _windowOpens)

private:
    bool IsCovered() const; // by a popup
    void ShowHand(Spot from, Spot to, const std::string& source, int order);
    void MoveHand(float seconds);
    void HideHand();
    void MoveWindow(float seconds);
    void PlaceHint();

    Ref<Object> _dark, _window, _windowFrame, _trail;
    Ref<Object> _hand, _finger; // the finger moves within the hand's place
    Ref<TutorialHintUi> _hintUI;
    float _frameWidth = 40;                     // around the window, in units
    float _dragDelay = 0.35f, _dragSeconds = 1; // of each way of a dragging hand
    float _timeToShow = 2, _soon = 0.5f;        // seconds without a touch until the hand comes back
    float _windowOpens = 0.35f;                 // seconds
    std::optional<int> _above;                  // the popup with this order; nothing: all popups lie over it
    std::string _activeSource;                  // who has the hand; empty: nobody
    Spot _from, _to, _seen, _besides;
    float _aside = 0, _since = 0, _windowSince = 0;
    float _depth = 1; // of the dark: a part of the usual one
    bool _hintIsPlaced = false;
    Running _moving, _darkening;
    SharedLock _calls; // while it shows what to do
    Inject<IGridDataProvider> _board;
    Inject<IPopupManager> _popupManager;
    Services _scope; // lessons find it here
};
