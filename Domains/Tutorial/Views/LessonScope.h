#pragma once
#include "Domains/Data/Core/SharedLock.h"
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Input/IInputService.h"
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Tutorial/Views/TutorialUI.h"

// All that a running lesson takes from the rest of the game. A lesson takes nothing past it, and when the lesson ends,
// is broken off or goes with its scene, this dies and gives everything back.
class LessonScope : public Owner, private IGridItemSpawner {
public:
    LessonScope();
    ~LessonScope() override;
    void GiveBack(); // everything, now; the lesson goes on

    // ---- what is shown
    void Darken(bool takesTouches); // false: what lies in the dark can still be touched. Then comes the window
    void Dim();                     // a hint of dark, for lessons that stop nobody
    void Lighten();                 // and closes the window
    void OpenWardrobe() { _wardrobe.reset(); } // it takes nothing in the dark
    void ShowSeeThrough(Spot on) { _ui->ShowSeeThrough(std::move(on)); }
    void HideSeeThrough() { _ui->HideSeeThrough(); }
    void ShowTheBoard(); // bright, silent, and free to be touched; the hand goes on
    // As the sheet of the lessons has it. The speaker hides neither what is shown nor what should be seen besides.
    void Say(const std::string& dialogueKey, Spot besides = {});
    void CloseHint() { _ui->CloseHintUI(); }
    TutorialHintUi& Hint() { return _ui->Hint(); } // its button and its case timer
    void Lift(Ref<Object> what);                   // out of the dark: it can be touched
    void PutDown();                                // all that was lifted
    void TapAt(Spot at);                           // the hand
    // The hand begins anew only when they change.
    void PointAt(const std::vector<GridItemPtr>& items);
    void DragTo(Spot from, Spot to);
    void StopHand() { PointAt({}); }
    void ComeAbovePopups(); // above the one that is open now
    // One thing or two: the hand shows what to do with them.
    void Show(const std::vector<GridItemPtr>& items, const std::string& dialogueKey);
    // The same in the dark, and nothing else on the board takes touches.
    void ShowOnly(const std::vector<GridItemPtr>& items, const std::string& dialogueKey);

    // ---- what the player may do meanwhile
    void Hold(SharedLock lock) { _locks.push_back(std::move(lock)); } // anything that is switched off by holding it
    void LockInput() { _touches = _input->LockInput(); }              // of the board. Never wait for the player then!
    void UnlockInput() { _touches.reset(); }
    void RestrictCells(const std::vector<Int2>& open); // all others take no touches
    void BlockPopups();                                // all but the details of things, and what can't wait
    void FreePopups();

    // Where the next things that cases give, or gifts, are put. Without an answer, or where there is no room, the board
    // does as always.
    using Placing = std::function<std::optional<Int2>(const ItemConfig& item)>;
    void PlaceSpawns(Placing placing) { _placing = std::move(placing); }

    // Turns true when that happens: auto merged = _scope->Heard<ItemEvent::ItemMerged>()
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
    std::vector<std::pair<Ref<Object>, std::optional<Sort>>> _lifted; // and where they belong
    std::vector<GridItemPtr> _pointedAt;
    bool _blocksPopups = false;
    Placing _placing;
    Inject<IGridDataProvider> _board;
    Inject<IInputService> _input;
    Inject<IPopupManager> _popups;
    Inject<IFtueDataProvider> _lessons;
};
