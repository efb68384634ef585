#pragma once
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Tutorial/Views/Spot.h"
#include "Domains/Tutorial/Views/TutorialHintUi.h"
#include "engine/scene/Widgets/Shade.h"

// What a lesson shows above the game: a dark layer with a bright window, a speaker and the pointing hand. Lessons use
// it only through their LessonScope. Others may borrow the hand while no lesson needs it.
class TutorialUI : public Component {
public:
    static constexpr const char* LessonsHand = "tutorial"; // this source always gets the hand
    static constexpr int HandOrder = 9;                    // popups cover it

    void Created() override;
    void Update(float seconds) override;

    void SimulateDoubleTapping(Spot at, const std::string& source = LessonsHand, int order = HandOrder) {
        ShowHand(at, at, source, order);
    }
    void SimulateDragging(Spot from, Spot to, const std::string& source = LessonsHand) {
        ShowHand(from, to, source, HandOrder);
    }
    // The hand drags the first thing onto the second, or taps a single thing. That thing is selected at once, so that
    // the player's first tap uses it.
    void PointAt(const std::vector<GridItemPtr>& items, const std::string& source = LessonsHand);
    void StopAnimatingHand(const std::string& source = LessonsHand);  // does nothing if another source has the hand
    const std::string& ActiveSource() const { return _activeSource; } // empty: the hand is free
    // From where to where the hand moves, in the world. Both are the same place if it taps there.
    std::optional<std::pair<Vec2, Vec2>> HandMovement() const;
    // Whether the hand is hidden for a moment, because the player is busy.
    bool StepsAside() const { return !_activeSource.empty() && _aside > 0 && !IsCovered(); }

    void ComeAbovePopups(); // only above those open now
    void GoBelowPopups();
    // ShowSeeThrough() adds the window. Without takesTouches, players can still touch what lies in the dark.
    void DarkenBackground(bool takesTouches, float depth = 1);
    void StopDarkeningBackground();
    void ShowSeeThrough(Spot on);
    void HideSeeThrough() { ShowSeeThrough({}); }

    void ShowHintUI(const std::string& text, const std::string& character, std::vector<Spot> besides);
    void CloseHintUI() { _hintUI->Close(); }
    TutorialHintUi& Hint() { return *_hintUI; }
    DESIGN(Component, _dark, _window, _windowFrame, _trail, _hand, _finger, _hintUI, _frameWidth, _dragDelay,
           _dragSeconds, _timeToShow, _soon, _windowOpens)

private:
    bool IsCovered() const; // whether a popup covers the hand
    void ShowHand(Spot from, Spot to, const std::string& source, int order);
    void MoveHand(float seconds);
    void HideHand();
    void MoveWindow(float seconds);
    void PlaceHint();

    Ref<Object> _dark, _window, _windowFrame, _trail;
    Ref<Object> _hand, _finger; // the finger moves within the hand
    Ref<TutorialHintUi> _hintUI;
    float _frameWidth = 40;                     // the width of the frame around the window, in units
    float _dragDelay = 0.35f, _dragSeconds = 1; // in seconds, for each movement of a dragging hand
    float _timeToShow = 2, _soon = 0.5f;        // seconds without a touch until the hand comes back
    float _windowOpens = 0.35f;                 // seconds
    std::optional<int> _above;                  // above the popup with this order; not set: below all popups
    std::string _activeSource;                  // the source that has the hand. Empty: the hand is free
    Spot _from, _to, _seen;
    std::vector<Spot> _besides; // what else the speaker keeps clear of
    float _aside = 0, _since = 0, _windowSince = 0;
    float _depth = 1; // how dark the dark layer is, as a part of the usual
    bool _hintIsPlaced = false;
    Running _moving, _darkening;
    SharedLock _calls; // nothing else on the screen calls for a tap meanwhile
    Inject<IGridDataProvider> _board;
    Inject<IPopupManager> _popupManager;
    Services _scope; // LessonScope finds this object through it
};
