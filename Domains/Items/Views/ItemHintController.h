#pragma once
#include "Domains/Data/Input/IInputService.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Tasks/INeededItems.h"
#include "Domains/GameBoard/Views/SetupReference.h"

// While the player does nothing, two things that could be merged lean to each other. Each pair does it on two idle
// signals, then comes the next best one; what a task needs is never offered.
class ItemHintController : public SetupReference {
public:
    void Created() override;
    DESIGN(SetupReference, _hintSounds)

private:
    struct Matches {
        std::array<GridItemPtr, 2> Pairs;
        int VisitedCount = 0;
    };
    void OnPlayerIdle(bool idle);
    void OnHintsToggle(const bool& on) {
        _isHintingOn = on;
        StopHint();
    }
    void BoardUpdated();
    void TogglePanel(bool shown);
    void InputDrag(const InputDragData& drag);
    void FindSimilarItems();
    void ShowHint();
    void CallCase();
    void StopHint();
    bool ValidateItem(const BaseGridItem& item) const;

    std::string _hintSounds;
    std::vector<Matches> _foundMatches; // the next one to show stands last
    std::vector<Ref<BaseGridItemView>> _hintingItems;
    bool _isHintingOn = true;
    bool _isHeard = false; // it sounds once, however long the player rests

    Inject<INeededItems> _tasksDataProvider;
    Inject<IPopupManager> _popupManager;
    Inject<IGridDataProvider> _gridDataProvider;
    Inject<IItemsDataProvider> _itemsDataProvider;
    Inject<IInputIdleTimer> _inputIdleTimer;
};
