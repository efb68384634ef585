#include "tools/sheets/CaseParts.h"

static int64_t ValueOf(const ItemConfig& item) { return int64_t(1) << std::clamp(item.Rank - 1, 0, 40); }

CaseParts::CaseParts(const ItemCollectionsConfiguration& items, const FtueConfiguration& lessons,
                     const TasksConfiguration& episodes)
    : _items(items) {
    std::map<int32_t, const ItemConfig*> byId;
    for (auto* item : items.ItemConfigs()) byId.emplace(item->ID, item);
    auto add = [&](int32_t id, int32_t amount, int32_t episode) {
        if (auto item = byId.find(id); item != byId.end())
            _parts.push_back({item->second->ItemCollectionType, episode, ValueOf(*item->second) * amount});
    };
    for (auto& thing : lessons.InitialBoardItems) add(thing.ItemId, 1, 0);
    for (auto& episode : episodes.EpisodeSettings)
        for (auto& row : episode.RewardsSetting)
            for (auto& thing : row.ItemRewards.value_or(std::vector<ItemIdAmount>()))
                add(thing.ItemId, thing.Amount, episode.EpisodeId);
}

int64_t CaseParts::ValueBy(ItemCollectionType collection, int32_t episode) const {
    int64_t value = 0;
    for (auto& part : _parts)
        if (part.Collection == collection && part.Episode < episode) value += part.Value;
    return value;
}

bool CaseParts::Give(ItemCollectionType collection, int32_t episode) const {
    auto gives = [&](const CaseSpawnData& output) {
        return std::ranges::any_of(_items.ItemConfigurations, [&](auto& item) {
            return item.ID == output.ID && item.ItemCollectionType == collection;
        });
    };
    return std::ranges::any_of(_items.CaseItemConfigurations, [&](auto& box) {
        return ValueBy(box.ItemCollectionType, episode) >= ValueOf(box) &&
               std::ranges::any_of(box.CaseSpawnData, gives);
    });
}
