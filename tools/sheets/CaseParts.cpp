#include "tools/sheets/CaseParts.h"
#include "Domains/Data/Core/EnumerableExtensions.h"

static int64_t ValueOf(const ItemConfig& item) { return int64_t(1) << std::clamp(item.Rank - 1, 0, 40); }

CaseParts::CaseParts(const ItemCollectionsConfiguration& items, const FtueConfiguration& lessons,
                     const TasksConfiguration& episodes)
    : _items(items), _lessons(lessons) {
    for (auto* item : items.ItemConfigs()) _things.emplace(item->ID, item);
    auto add = [&](int32_t id, int32_t amount, int32_t episode) {
        if (auto item = _things.find(id); item != _things.end())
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

std::set<ItemCollectionType> CaseParts::GivenBy(const CaseItemConfig& box) const {
    std::set<ItemCollectionType> given;
    for (auto& output : box.CaseSpawnData)
        if (auto item = _things.find(output.ID); item != _things.end()) given.insert(item->second->ItemCollectionType);
    return given;
}

// The sheet can hold a case to one of its collections, up to an order.
std::optional<ItemCollectionType> CaseParts::OnlyCollectionOf(int32_t caseId, int32_t episode, int32_t order) const {
    auto* held = FindBy(_lessons.FtueCaseProgressions, &FtueCaseProgression::CaseId, caseId);
    if (!held || std::pair(held->MaxEpisodeId, held->MaxTaskOptionId) < std::pair(episode, order)) return {};
    return ItemCollectionType(held->MainCollectionId);
}

std::set<ItemCollectionType> CaseParts::Give(int32_t episode, std::optional<int32_t> order) const {
    std::set<ItemCollectionType> all;
    for (auto& box : _items.CaseItemConfigurations) {
        if (ValueBy(box.ItemCollectionType, episode) < ValueOf(box)) continue;
        auto given = GivenBy(box);
        auto only = order ? OnlyCollectionOf(box.ID, episode, *order) : std::nullopt;
        if (only && given.contains(*only)) given = {*only};
        all.merge(given);
    }
    return all;
}
