#pragma once
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"

// One thing on a cell of the board: its catalogue entry and what the player does with it. Views follow its events.
class BaseGridItem : public Owner {
public:
    BaseGridItem(Int2 coordinates, const ItemConfig& config) : Coordinates(coordinates), _config(&config) {}

    Int2 Coordinates;         // only the board changes it
    bool Interactable = true; // false while its view moves
    Event<ItemTaskReadyStatus> OnTaskReadyStatus;
    Event<bool> OnRelease; // carries whether the item was being dragged
    Event<bool> OnHighlight;

    const ItemConfig& ConfigData() const { return *_config; }
    int32_t Id() const;
    bool IsBoxItem() const;
    int32_t MaxRank() const;
    bool IsAtMaxRank() const;

    ItemTaskReadyStatus TaskReadyStatus() const { return _taskReadyStatus; }
    void SetTaskReadyStatus(ItemTaskReadyStatus status);
    bool Highlighted() const { return _highlighted; }
    void HighlightItem(bool highlight);
    bool Dragged() const { return _dragged; }
    virtual void SetDragged(bool dragged) { _dragged = dragged; }
    virtual void Release(); // ends a drag
    // Already selected, so the next tap uses it. The board keeps this up to date.
    bool PreviouslyClicked() const { return _previouslyClicked; }
    virtual void SetPreviouslyClicked(bool clicked) { _previouslyClicked = clicked; }
    void Unselect() { SetPreviouslyClicked(false); }

    virtual void Load(const GridItemSaveData&) {}
    virtual GridItemSaveData GetItemSaveData() const;
    void LoadFromStorage(const StorageSaveData& stored);
    StorageSaveData GetStorageSaveData() const;

protected:
    Inject<IItemsDataProvider> ItemsDataProvider;

private:
    const ItemConfig* _config;
    ItemTaskReadyStatus _taskReadyStatus{};
    bool _highlighted = false, _dragged = false, _previouslyClicked = false;
};
