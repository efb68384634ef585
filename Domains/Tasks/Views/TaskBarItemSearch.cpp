// The magnifier on a needed item. It shows players which case gives the item.
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Gifts/IGiftsDataProvider.h"
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Data/Items/Interfaces/IStorageDataProvider.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "Domains/Tasks/Views/TaskBarItemUI.h"
#include "engine/core/Log.h"
#include "engine/scene/Motions.h"

void TaskBarItemUI::ShowSpawningCase() {
    LogGameEvent("magnify_tap", {{"item_id", std::to_string(_itemConfig->ID)},
                                 {"dpt_id", std::to_string(int(_itemConfig->ItemDepartmentType))}});
    auto sources = Inject<IItemsDataProvider>()->GetSourcesForCollectionsOfType(_itemConfig->ItemCollectionType);
    auto isSource = [&](int32_t id) { return sources.contains(id); };
    auto best = SelectPreferredCaseFrom(
        _gridDataProvider->GetGridItems<CaseGridItem>([&](auto& item) { return isSource(item.Id()); }));
    if (best) {
        _gridDataProvider->SelectGridItem(best, true);
        auto view = Inject<IGridViewDataProvider>()->GetViewFor(best);
        return PlayTrailTo(view->CurrentWorldPosition(), [view] {
            if (view) view->CallAttention();
        });
    }
    LogInfo(Format("No cases found on the grid that can spawn item %d of collection %s", int(_itemConfig->ID),
                   EnumUtils<ItemCollectionType>::GetDisplayName(_itemConfig->ItemCollectionType).c_str()),
            "TaskBarItemUI");
    int32_t episode = Inject<ITasksDataProvider>()->CurrentEpisodeId();
    if (Inject<IFtueDataProvider>()->IsFeatureActive(FeatureType::Wardrobe, episode) &&
        std::ranges::any_of(Inject<IStorageDataProvider>()->StorageItems(), isSource, &StorageSaveData::ID))
        return PlayTrailToButton(UiTagType::Storage);
    if (std::ranges::any_of(sources, [](int32_t id) { return Inject<IGiftsDataProvider>()->HasGift(id); }))
        return PlayTrailToButton(UiTagType::Gift);
    ShowInfo();
}

// The case with the most items. If all cases are empty, the one that is ready first.
std::shared_ptr<CaseGridItem>
TaskBarItemUI::SelectPreferredCaseFrom(const std::vector<std::shared_ptr<CaseGridItem>>& cases) {
    auto key = [](const std::shared_ptr<CaseGridItem>& item) {
        bool isEmpty = item->CurrentStatus() == ItemCaseChargingStatus::OutOfItems;
        return std::tuple(!isEmpty, isEmpty ? 0 : item->AvailableSpawnCount(),
                          isEmpty ? -item->RoundEndTimestamp() : 0);
    };
    auto best = std::ranges::max_element(cases, {}, key);
    return best == cases.end() ? nullptr : *best;
}

void TaskBarItemUI::PlayTrailToButton(UiTagType tag) {
    auto view = Inject<IViewTagService>()->Get(tag);
    if (!view) return;
    auto button = view->Container();
    PlayTrailTo(button->WorldPosition(), [this, button] { Play(PunchPosition(button, {0, -30}, 0.5f, 10, 0.25f)); });
}

void TaskBarItemUI::PlayTrailTo(Vec2 world, std::function<void()> onArrived) {
    _trailSequence.Finish();
    auto trail = Instantiate(_trail, &GetObject());
    Vec2 from = _searchButtonIcon->WorldPosition();
    std::vector<Vec2> way;
    for (Vec2 point : PathUtils::GenerateRandomCurvedPath(from, world, _trailPathSettings)) {
        trail->SetWorldPosition(point);
        way.push_back(trail->Position());
    }
    trail->SetPosition(way.front());
    auto flight = MoveAlong(trail, way, _trailPathDuration).Ease(Ease::InOutSine);
    _trailSequence = Play(std::move(flight).OnDone([trail, onArrived] {
        if (onArrived) onArrived();
        trail->After(GameSeconds(0.5f), [trail] { Destroy(trail); }); // time for the last sparks
    }));
}
