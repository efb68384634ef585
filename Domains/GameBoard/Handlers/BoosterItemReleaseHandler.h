#pragma once
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Data/Items/Grid/GridItems.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/GameBoard/Handlers/BaseGridItemHandler.h"

// Players drop some boosters on the item to improve, and tap the others. A booster that would do nothing isn't used up.
class BoosterItemReleaseHandler final : public BaseGridItemHandler {
public:
    BoosterItemReleaseHandler() : BaseGridItemHandler(typeid(BoosterGridItem)) {}
    bool HandleRelease(const GridItemPtr& draggedItem, const GridItemPtr& targetItem) override;

private:
    using Booster = std::shared_ptr<BoosterGridItem>;
    bool ActivateItem(const GridItemPtr& item) override;
    bool BoostCase(const Booster& booster, const std::shared_ptr<CaseGridItem>& target);
    bool RankUp(const Booster& booster, const GridItemPtr& target);
    bool SkipTime(const Booster& booster);
    void FreeEnergy(const Booster& booster);
    void Report(const Booster& booster);

    Inject<IPlayerSaveManager> _playerProgress;
};
