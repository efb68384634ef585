#pragma once
#include "Domains/Data/Core/SharedLock.h"
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Input/IInputService.h"
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Tutorial/Views/TutorialUI.h"

// Everything that a running lesson changes in the rest of the game goes through this scope. When the lesson ends, is
// cancelled or disappears with its scene, the scope is destroyed and gives everything back.
class LessonScope : public Owner, private IGridItemSpawner {
public:
    LessonScope();
    ~LessonScope() override;
    void GiveBack(); // gives everything back at once, while the lesson goes on

    // ---- what the player sees
    void Darken(bool takesTouches); // false: players can still touch what is dark. Call it before ShowSeeThrough()
    void Dim();                     // darkens the game a little, for lessons that leave the player free
    void Lighten();                 // also removes the window of ShowSeeThrough()
    void OpenWardrobe() { _wardrobe.reset(); } // it accepts nothing while the screen is dark
    void ShowSeeThrough(Spot on) { _ui->ShowSeeThrough(std::move(on)); }
    void HideSeeThrough() { _ui->HideSeeThrough(); }
    void ShowTheBoard(); // no dark, no speaker, all cells free; only the hand stays
    // Shows a text from FtueNew.csv. The panel keeps clear of the window, the hand, and `besides`.
    void Say(const std::string& dialogueKey, std::vector<Spot> besides = {});
    void CloseHint() { _ui->CloseHintUI(); }
    TutorialHintUi& Hint() { return _ui->Hint(); } // gives access to its button and its case timer
    void Lift(Ref<Object> what);                   // puts it above the dark, so that it can be touched
    void PutDown();                                // puts back everything that was lifted
    void TapAt(Spot at);                           // moves the hand there
    // May be called in every frame: the hand only starts again if the items have changed.
    void PointAt(const std::vector<GridItemPtr>& items);
    void DragTo(Spot from, Spot to);
    void StopHand() { PointAt({}); }
    void ComeAbovePopups(); // only above the popup that is open now
    // The hand taps one item, or drags the first of two onto the second.
    void Show(const std::vector<GridItemPtr>& items, const std::string& dialogueKey);
    // The same, but everything else is dark and can't be touched.
    void ShowOnly(const std::vector<GridItemPtr>& items, const std::string& dialogueKey);

    // ---- what the player may do meanwhile
    void Hold(SharedLock lock) { _locks.push_back(std::move(lock)); } // keeps it until GiveBack()
    // Locks input on the board. Don't wait for the player meanwhile!
    void LockInput() { _touches = _input->LockInput(); }
    void UnlockInput() { _touches.reset(); }
    void RestrictCells(const std::vector<Int2>& open);      // players can touch only these
    void BlockPopups(std::optional<PopupType> except = {}); // item details and errors can always open
    void FreePopups();

    // Chooses cells for things that come out of cases and gifts. If it returns nothing or a taken cell, the board
    // chooses.
    using Placing = std::function<std::optional<Int2>(const ItemConfig& item)>;
    void PlaceSpawns(Placing placing) { _placing = std::move(placing); }

    // Turns true when the event fires: auto merged = _scope->Heard<ItemEvent::ItemMerged>()
    template <auto Event> std::shared_ptr<bool> Heard() {
        auto heard = std::make_shared<bool>(false);
        Observer<decltype(Event)>::template AddListener<Event>(this, [heard](auto&&...) { *heard = true; });
        return heard;
    }

private:
    bool SpawnItemAt(Int2 target, Int2 source, const ItemConfig* item, bool silent, bool allowOverride) override;

    Ref<TutorialUI> _ui = &*Inject<TutorialUI>();
    std::vector<SharedLock> _locks;
    SharedLock _touches, _wardrobe;
    std::vector<std::pair<Ref<Object>, std::optional<Sort>>> _lifted; // objects with their usual drawing order
    std::vector<GridItemPtr> _pointedAt;
    bool _blocksPopups = false;
    Placing _placing;
    Inject<IGridDataProvider> _board;
    Inject<IInputService> _input;
    Inject<IPopupManager> _popups;
    Inject<IFtueDataProvider> _lessons;
};
