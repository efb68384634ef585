#pragma once
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "Domains/Data/Input/IInputService.h"
#include "Domains/Data/Location/ViewServices.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Tasks/INeededItems.h"
#include "Domains/GameBoard/Views/SetupReference.h"

// While players do nothing, the thing that helps them most calls for attention. Two things that can merge lean towards
// each other for two idle events, then it's the turn of the next best pair. Things that a task needs are left out.
// While a client can be served or a lesson's hand is shown, nothing else calls.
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

    // Both return true if something calls now.
    bool ShowHint();
    bool CallPresent();
    bool CallCase();
    bool CallFeature();
    bool Call(UiTagType button, const char* motion = "buttonSprings");

    std::string _hintSounds;
    std::vector<Matches> _foundMatches; // shown from the last to the first
    std::vector<Ref<BaseGridItemView>> _hintingItems;
    bool _isHintingOn = true;
    bool _canServe = false;
    bool _isHeard = false; // the sound plays only once, however long the player rests
    Running _calling;

    Inject<INeededItems> _tasksDataProvider;
    Inject<IPopupManager> _popupManager;
    Inject<IGridDataProvider> _gridDataProvider;
    Inject<IItemsDataProvider> _itemsDataProvider;
    Inject<ICurrencyDataProvider> _currencyDataProvider;
    Inject<IInputIdleTimer> _inputIdleTimer;
    Inject<IViewTagService> _viewTagService;
};
