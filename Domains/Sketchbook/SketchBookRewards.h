#pragma once
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Sketchbook/ISketchBookDataProvider.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"

// Pays the rewards of a finished outfit or book once, with the bonus for a video. Returns false if the outfit or book
// isn't complete, or was collected before.
class SketchBookRewards : public Service {
public:
    bool CollectOutfit(int32_t bookId, int32_t pageId, const ItemConfigAmount& bonus = {});
    bool CollectBook(int32_t bookId, const ItemConfigAmount& bonus = {});
    // The outfit that was collected since the last call; 0: none.
    int32_t TakeNewOutfit() { return std::exchange(_newOutfit, 0); }

private:
    void Pay(const std::vector<ItemRewardData>& rewards, const ItemConfigAmount& bonus, const std::string& source);
    int32_t _newOutfit = 0;
    Inject<ISketchBookDataProvider> _books;
    Inject<IItemsRewardsController> _rewards;
    Inject<IPlayerSaveManager> _playerProgress;
    Inject<ICurrentEpisode> _episode;
};
