#pragma once
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "Domains/Data/Input/IInputService.h"
#include "Domains/Data/Location/ViewServices.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Tasks/INeededItems.h"
#include "Domains/GameBoard/Views/SetupReference.h"

// While the player does nothing, one thing calls him: what helps most. Two things that could be merged lean to each
// other on two idle signals, then comes the next best pair; what a task needs is never offered. Who can be served calls
// by himself, and then nothing else does; so it is with a lesson's hand.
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
    void CallPlayer();
    void OnHintsToggle(const bool& on) {
        _isHintingOn = on;
        StopHint();
    }
    void BoardUpdated();
    void TogglePanel(bool shown);
    void InputDrag(const InputDragData& drag);
    void FindSimilarItems();
    void StopHint();
    bool ValidateItem(const BaseGridItem& item) const;

    // True: it calls.
    bool ShowHint();
    bool CallPresent();
    bool CallCase();
    bool CallFeature();
    bool Call(UiTagType button, const char* motion = "buttonSprings");

    std::string _hintSounds;
    std::vector<Matches> _foundMatches; // the next one to show stands last
    std::vector<Ref<BaseGridItemView>> _hintingItems;
    bool _isHintingOn = true;
    bool _canServe = false;
    bool _isHeard = false; // it sounds once, however long the player rests
    Running _calling;

    Inject<INeededItems> _tasksDataProvider;
    Inject<IPopupManager> _popupManager;
    Inject<IGridDataProvider> _gridDataProvider;
    Inject<IItemsDataProvider> _itemsDataProvider;
    Inject<ICurrencyDataProvider> _currencyDataProvider;
    Inject<IInputIdleTimer> _inputIdleTimer;
    Inject<IViewTagService> _viewTagService;
};
