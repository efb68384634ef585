#pragma once
#include "Domains/Data/Configuration/IWardrobeConfiguration.h"
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "Domains/Data/Currency/IUserBalanceService.h"
#include "Domains/Data/Input/IInputService.h"
#include "Domains/Data/Items/Interfaces/IGridController.h"
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
#include "Domains/Data/Items/Interfaces/IStorageDataProvider.h"
#include "Domains/Data/Items/Storage/IStorageController.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"

// Moves things between the board and the wardrobe. The thing leaves the board at the same moment as its record is
// stored, so that no save contains both or neither.
class StorageController : public Service, public IStorageController {
public:
    void Start() override;
    bool PutInsideStorage(const GridItemPtr& item) override;
    GridItemPtr TryRestoreGridItemFromStorage(const StorageSaveData& stored, std::optional<Int2> cell) override;
    GridItemPtr TryMergeStorageItemWith(const StorageSaveData& stored, const GridItemPtr& item) override;
    GridItemPtr TrySwapStorageWithGridItemAt(const StorageSaveData& stored, const GridItemPtr& item) override;
    uint32_t PriceOf(const WardrobeSlotSetting& offer) const override;
    bool TryBuy(const WardrobeSlotSetting& offer) override;

private:
    void OnDrag(const InputDragData& drag);
    void OnRelease(const InputReleaseData& release);
    GridItemPtr DraggedItem() const; // nullptr: nothing is dragged
    bool MayStore(const GridItemPtr& item) const;
    void Report(const char* name, const GridItemPtr& item) const;

    Inject<IGridController> _gridController;
    Inject<IGridDataProvider> _gridDataProvider;
    Inject<IStorageDataProvider> _storageDataProvider;
    Inject<IItemsDataProvider> _itemsDataProvider;
    Inject<IWardrobeConfiguration> _configuration;
    Inject<ICurrencyDataProvider> _currencyDataProvider;
    Inject<IUserBalanceService> _userBalanceService;
    Inject<ICurrentEpisode> _currentEpisode;
    Inject<IInputService> _inputService;
    Inject<IPlayerSaveManager> _playerProgress;
};
