/*
 * Applies a lesson's changes to the board, the popups and the tutorial display, and remembers what
 * it needs to undo them: locks, a flag for blocked popups, and the former drawing order of lifted
 * objects. GiveBack() works through all of this, either between two steps of a lesson or from the
 * destructor. The scope also registers itself as the board's spawner, which lets a lesson choose
 * cells through SpawnItemAt().
 */
#include "Domains/Tutorial/Views/LessonScope.h"
#include "Domains/Data/Tutorial/TutorialFlags.h"

static constexpr int LiftedOrder = 9; // the dark layer has 8, popups begin at 10

LessonScope::LessonScope() { _board->SetSpawnOverride(Ref<IGridItemSpawner>(this, Life())); }
LessonScope::~LessonScope() { GiveBack(); }

// Locks, board and popups come first because they must be released even without a scene. The rest
// needs the display, except the wardrobe lock, which Lighten() would otherwise release. Calling
// this twice does no harm to the popups, as their flag is already cleared.
void LessonScope::GiveBack() {
    _locks.clear();
    _touches.reset();
    _placing = {};
    _board->RemoveAllRestrictions();
    FreePopups();
    PutDown();
    if (!_ui) return _wardrobe.reset(); // the scene is gone
    Lighten();
    CloseHint();
    StopHand();
    _ui->GoBelowPopups();
}

// ---- what is shown

void LessonScope::Darken(bool takesTouches) {
    _wardrobe = TutorialFlags::StopWardrobe.Hold();
    _ui->DarkenBackground(takesTouches);
}

void LessonScope::Dim() {
    static constexpr float Depth = 0.3f;
    _ui->DarkenBackground(false, Depth);
}

void LessonScope::Lighten() {
    _wardrobe.reset();
    _ui->StopDarkeningBackground();
}

void LessonScope::ShowTheBoard() {
    Lighten();
    CloseHint();
    _board->RemoveAllRestrictions();
    FreePopups();
}

void LessonScope::Say(const std::string& dialogueKey, std::vector<Spot> besides) {
    _ui->ShowHintUI(_lessons->GetFtueDialogue(dialogueKey), _lessons->GetFtueCharacter(dialogueKey),
                    std::move(besides));
}

void LessonScope::TapAt(Spot at) {
    // The hand now does something else, so a later PointAt() with the same items has to start it
    // again.
    _pointedAt.clear();
    _ui->SimulateDoubleTapping(std::move(at));
}

void LessonScope::DragTo(Spot from, Spot to) {
    _pointedAt.clear();
    _ui->SimulateDragging(std::move(from), std::move(to));
}

void LessonScope::ComeAbovePopups() { _ui->ComeAbovePopups(); }

void LessonScope::PointAt(const std::vector<GridItemPtr>& items) {
    if (items.empty()) _ui->StopAnimatingHand();
    else if (items != _pointedAt) _ui->PointAt(items);
    // The order counts: after {a, b}, another {a, b} changes nothing, but {b, a} restarts the
    // hand.
    _pointedAt = items;
}

void LessonScope::Show(const std::vector<GridItemPtr>& items, const std::string& dialogueKey) {
    Say(dialogueKey);
    // With one item, front and back are the same cell. The list must not be empty.
    ShowSeeThrough(Spot(items.front()->Coordinates).With(items.back()->Coordinates));
    PointAt(items);
}

void LessonScope::ShowOnly(const std::vector<GridItemPtr>& items, const std::string& dialogueKey) {
    BlockPopups();
    Darken(false);
    Show(items, dialogueKey);
    RestrictCells({items.front()->Coordinates, items.back()->Coordinates});
}

void LessonScope::Lift(Ref<Object> what) {
    if (!what) return;
    _lifted.emplace_back(what, what->Sorting());
    what->SetSorting(Sort{0, LiftedOrder, true});
}

void LessonScope::PutDown() {
    // The list is emptied first, and objects that have been destroyed meanwhile are skipped.
    for (auto& [what, sorting] : std::exchange(_lifted, {}))
        if (what) what->SetSorting(sorting);
}

// ---- what the player may do meanwhile

void LessonScope::RestrictCells(const std::vector<Int2>& open) {
    // Without this, cells from an earlier call could still affect what is open.
    _board->RemoveAllRestrictions();
    _board->RestrictCells(open);
}

void LessonScope::BlockPopups(std::optional<PopupType> except) {
    using enum PopupType;
    std::vector allowed = {ItemDetails, GoodyBagDetails, NotEnoughDiskSpace, NetworkError, GeneralError};
    if (except) allowed.push_back(*except);
    _blocksPopups = true;
    _popups->BlockAllPopupsExcept(allowed);
}

void LessonScope::FreePopups() {
    // Unblocks only what this scope has blocked, so it can be called at any time.
    if (std::exchange(_blocksPopups, false)) _popups->UnblockAllPopupsExcept({});
}

bool LessonScope::SpawnItemAt(Int2, Int2 source, const ItemConfig* item, bool, bool) {
    // The proposed target is ignored. Without a rule or an item there is no cell, and the result
    // is false.
    auto cell = _placing && item ? _placing(*item) : std::nullopt;
    return cell && _board->IsFreeSpace(*cell) && _board->SpawnItemAt(*cell, source, item, false, false);
}
