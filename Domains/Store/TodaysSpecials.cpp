#include "Domains/Store/TodaysSpecials.h"
#include "Domains/Data/Common/WeightedItem.h"
#include "Domains/Data/Core/EnumerableExtensions.h"

static constexpr int32_t FirstOfferId = 1;
static constexpr int64_t HourMs = 3'600'000;

static DateTime HoursAfter(DateTime date, int64_t hours) {
    return DateTime::FromUnixMs(date.UnixMs() + hours * HourMs);
}

// ---- the draw

std::vector<const LimitedTimeOfferSetting*> SpecialsDraw::OptionsOf(int32_t offerId) const {
    std::vector<const LimitedTimeOfferSetting*> options;
    for (auto& setting : Config.LimitedTimeOfferSettings)
        if (setting.OfferId == offerId && !setting.IsFirstTimeOffer()) options.push_back(&setting);
    return options;
}

// A special of 24 hours ends at the next turnover. If the drawn end has already passed, draw again.
DateTime SpecialsDraw::EndOf(const LimitedTimeOfferSetting& setting) const {
    static constexpr int64_t UsualHours = 72;
    auto rows = Config.LimitedTimeProbabilities;
    while (!rows.empty()) {
        std::vector<WeightedItem<size_t>> hours;
        for (size_t i = 0; i < rows.size(); ++i) hours.push_back({i, rows[i].Weight});
        size_t drawn = GetRandomWeightedItem(hours);
        auto end = HoursAfter(NextTurnover, (setting.OptionId == 0 ? UsualHours : int64_t(rows[drawn].Hours)) - 24);
        if (end > Now) return end;
        rows.erase(rows.begin() + int64_t(drawn));
    }
    return HoursAfter(NextTurnover, 48);
}

std::optional<DailySpecialSaveData> SpecialsDraw::Draw(int32_t offerId) const {
    auto options = OptionsOf(offerId);
    if (options.empty()) return {};
    auto* setting = EnumerableExtensions::RandomItem(options);
    return DailySpecialSaveData{setting->OfferId, setting->OptionId, EndOf(*setting)};
}

std::vector<int32_t> SpecialsDraw::OtherIds(const std::vector<DailySpecialSaveData>& specials) const {
    std::vector<int32_t> ids;
    for (auto& setting : Config.LimitedTimeOfferSettings)
        if (setting.OfferId != FirstOfferId && !std::ranges::count(ids, setting.OfferId) &&
            !std::ranges::count(specials, setting.OfferId, &DailySpecialSaveData::OfferID))
            ids.push_back(setting.OfferId);
    return EnumerableExtensions::Shuffle(ids);
}

std::vector<DailySpecialSaveData> SpecialsDraw::From(const std::vector<DailySpecialSaveData>& running) const {
    std::vector<DailySpecialSaveData> specials;
    auto isFirst = [](auto& setting) { return setting.IsFirstTimeOffer(); };
    if (!DidPurchaseFirst && std::ranges::any_of(Config.LimitedTimeOfferSettings, isFirst))
        specials.push_back({FirstOfferId, 0, {}});
    for (auto& special : running) {
        bool isKnown = std::ranges::any_of(Config.LimitedTimeOfferSettings, [&](auto& setting) {
            return setting.OfferId == special.OfferID && setting.OptionId == special.OptionID;
        });
        bool isThere = std::ranges::count(specials, special.OfferID, &DailySpecialSaveData::OfferID);
        if (isKnown && !isThere && !special.IsFirstTimeOffer() && special.EndTime > Now) specials.push_back(special);
    }
    if (!std::ranges::count(specials, FirstOfferId, &DailySpecialSaveData::OfferID))
        if (auto special = Draw(FirstOfferId)) specials.push_back(*special);
    for (int32_t id : OtherIds(specials))
        if (specials.size() < Count)
            if (auto special = Draw(id)) specials.push_back(*special);
    return specials;
}

// ---- the specials of this player

void TodaysSpecials::Start() {
    Listen(_store->TurnedOver, [this] { _isDrawn = false; });
    Listen(_purchases->Granting, &TodaysSpecials::OnGranting);
}

void TodaysSpecials::Draw() {
    auto& saved = _store->Saved();
    auto offers = _store->Config().LimitedTimeOffersConfiguration;
    std::erase_if(offers.LimitedTimeOfferSettings, [this](auto& setting) {
        return !setting.IsFirstTimeOffer() &&
               !std::ranges::all_of(setting.Items, [this](auto& thing) { return _contents->HasMet(thing); });
    });
    SpecialsDraw draw{offers, saved.DailySpecialItemCount, saved.DidPurchaseFirstLimitedTimeOffer, TimeUtils::UtcNow(),
                      _store->TargetUTC12Time()};
    saved.DailySpecialItems = draw.From(saved.DailySpecialItems);
    _isDrawn = true;
}

std::vector<DailySpecial> TodaysSpecials::Specials() {
    if (!_isDrawn) {
        Draw();
        _playerProgress->SaveProgress(SavePriority::Low, "Setup offers for store");
    }
    auto& saved = _store->Saved().DailySpecialItems;
    auto now = TimeUtils::UtcNow();
    std::erase_if(saved, [=](auto& special) { return special.EndTime != DateTime() && special.EndTime <= now; });
    std::vector<DailySpecial> specials;
    for (auto& special : saved)
        for (auto& setting : _store->Config().LimitedTimeOffersConfiguration.LimitedTimeOfferSettings)
            if (setting.OfferId == special.OfferID && setting.OptionId == special.OptionID)
                specials.push_back({setting, special.EndTime});
    std::ranges::sort(specials, {},
                      [](auto& special) { return std::pair(special.Setting.UsdCost, special.Setting.OfferId); });
    return specials;
}

// Each player can buy the first offer once. Then another offer takes its place.
void TodaysSpecials::OnGranting(const Purchase& purchase) {
    for (auto& setting : _store->Config().LimitedTimeOffersConfiguration.LimitedTimeOfferSettings)
        if (setting.IsFirstTimeOffer() && setting.Product().ProductId == purchase.ProductId) {
            _store->Saved().DidPurchaseFirstLimitedTimeOffer = true;
            Draw();
        }
}
