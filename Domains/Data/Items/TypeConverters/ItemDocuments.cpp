#include "Domains/Data/Items/TypeConverters/ItemDocuments.h"
#include "Domains/Data/Core/EnumerableExtensions.h"

static int32_t ToNumber(const Json& json) { // older documents have some numbers in a list of one
    if (json.Kind() == JsonKind::List)
        for (auto [name, first] : json) return first.Kind() == JsonKind::Whole ? int32_t(first.Whole()) : 0;
    return json.Kind() == JsonKind::Whole ? int32_t(json.Whole()) : 0;
}

void ItemIdAmountListJsonConverter::WriteJson(JsonWriter& out, const std::vector<ItemIdAmount>& items) {
    std::vector<ItemIdAmount> sums; // because an object can't have a name twice
    for (auto& item : items) {
        if (auto* sum = FindBy(sums, &ItemIdAmount::ItemId, item.ItemId)) sum->Amount += item.Amount;
        else sums.push_back(item);
    }
    out.Open('{');
    for (auto& item : sums) {
        out.Key(std::to_string(item.ItemId));
        out.Whole(item.Amount);
    }
    out.Close('}');
}

std::vector<ItemIdAmount> ItemIdAmountListJsonConverter::ReadJson(const Json& json) {
    std::vector<ItemIdAmount> items;
    if (json.Kind() != JsonKind::Object) return items;
    for (auto [name, amount] : json)
        if (int32_t id; KeyFromText(name, id)) items.push_back({id, ToNumber(amount)});
    return items;
}

void ItemRankAmountListConverter::WriteJson(JsonWriter& out, const std::vector<ItemRankAmount>& items) {
    std::set<std::string> written;
    out.Open('{');
    for (auto& item : items) {
        if (!written.insert(item.Key()).second) continue;
        out.Key(item.Key());
        out.Open('{');
        out.Key("Rank");
        out.Whole(item.Rank);
        out.Key("Amount");
        out.Whole(item.Amount);
        out.Close('}');
    }
    out.Close('}');
}

std::vector<ItemRankAmount> ItemRankAmountListConverter::ReadJson(const Json& json) {
    std::vector<ItemRankAmount> items;
    if (json.Kind() != JsonKind::Object) return items;
    for (auto [name, value] : json) {
        ItemRankAmount item;
        size_t middle = name.find('_');
        if (middle == name.npos || !KeyFromText(name.substr(0, middle), item.Rank) ||
            !KeyFromText(name.substr(middle + 1), item.Amount))
            continue;
        if (auto rank = value.Member("Rank")) item.Rank = ToNumber(*rank);
        if (auto amount = value.Member("Amount")) item.Amount = ToNumber(*amount);
        items.push_back(item);
    }
    return items;
}

void DailyItemsSaveDataListConverter::WriteJson(JsonWriter& out, const std::vector<DailyItemsSaveData>& items) {
    out.Open('{');
    for (size_t i = 0; i < items.size(); ++i) {
        out.Key(std::to_string(i));
        RecordOf<DailyItemsSaveData>().ToJson(out, &items[i]);
    }
    out.Close('}');
}

std::vector<DailyItemsSaveData> DailyItemsSaveDataListConverter::ReadJson(const Json& json) {
    std::vector<DailyItemsSaveData> items;
    if (json.Kind() != JsonKind::Object) return items;
    for (auto [name, value] : json) RecordOf<DailyItemsSaveData>().FromJson(value, &items.emplace_back());
    return items;
}
