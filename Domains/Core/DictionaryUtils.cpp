/*
 * Compares JSON values by content. Objects are sorted by name first, so the order of their members
 * doesn't matter, while that of array items does.
 */
#include "Domains/Data/Core/DictionaryUtils.h"

static std::vector<JsonItem> ItemsOf(const Json& json) {
    std::vector<JsonItem> items;
    for (auto item : json) items.push_back(item);
    if (json.Kind() == JsonKind::Object) std::ranges::sort(items, {}, &JsonItem::Name);
    return items;
}

static bool IsNumber(const Json& json) { return json.Kind() == JsonKind::Whole || json.Kind() == JsonKind::Real; }

bool DictionaryUtils::DeepEquals(const Json& a, const Json& b) {
    // Whole and real numbers are compared alike, to four decimals: 1 equals 1.00001 but not
    // 1.0001.
    if (IsNumber(a) && IsNumber(b)) return std::nearbyint(a.Real() * 1e4) == std::nearbyint(b.Real() * 1e4);
    if (a.Kind() != b.Kind()) return false;
    if (a.Kind() == JsonKind::Bool) return a.Yes() == b.Yes();
    if (a.Kind() == JsonKind::Text) return a.Text() == b.Text();
    return std::ranges::equal(ItemsOf(a), ItemsOf(b), [](const JsonItem& x, const JsonItem& y) {
        return x.Name == y.Name && DeepEquals(x.Value, y.Value);
    });
}
