#pragma once
#include "Domains/Data/Gifts/IItemsGiftsController.h"
#include "Domains/Data/Items/Interfaces/IGridDataProvider.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"

// Turns won items into gifts. Each tap on the gifts button puts one on the board, if there is room.
class ItemGiftsController : public Service, public IItemsGiftsController {
public:
    void Start() override;
    void BindView(IGiftsView* view) override;

    // For developers.
    void AutoMergeGifts();
    void ClearAllGifts();

private:
    void OnItemGiftAdded(int32_t itemId);
    void TryShowNextGift();
    void ShowNextGift();
    void ShowNoGifts();
    void HandleGiftCollectRequest(Vec2 position);

    static constexpr float InitialDelaySeconds = 1; // until the board has appeared
    IGiftsView* _view = nullptr;
    Running _firstShow;

    Inject<IItemsDataProvider> _itemsDataProvider;
    Inject<IGiftsDataProvider> _giftsDataProvider;
    Inject<ICurrentEpisode> _currentEpisode;
    Inject<IGridDataProvider> _gridDataProvider;
    Inject<IPlayerSaveManager> _playerProgress;
};
