#pragma once
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Store/IPurchaseService.h"
#include "Domains/Store/StoreContents.h"

// One of today's specials.
struct DailySpecial {
    LimitedTimeOfferSetting Setting;
    DateTime EndTime;
    bool HasEnd() const { return EndTime != DateTime(); } // the first offer stays until it is bought
};

// Draws the specials. The result depends only on these members and on chance.
struct SpecialsDraw {
    const LimitedTimeOffersConfiguration& Config;
    uint32_t Count = 0; // how many offers there are, including offer 1
    bool DidPurchaseFirst = false;
    DateTime Now, NextTurnover;

    // Specials that are still running stay, the rest is drawn.
    std::vector<DailySpecialSaveData> From(const std::vector<DailySpecialSaveData>& running) const;
    DateTime EndOf(const LimitedTimeOfferSetting& setting) const;

private:
    std::vector<const LimitedTimeOfferSetting*> OptionsOf(int32_t offerId) const;
    std::optional<DailySpecialSaveData> Draw(int32_t offerId) const; // none: the sheet has no such offer
    std::vector<int32_t> OtherIds(const std::vector<DailySpecialSaveData>& specials) const;
};

// The offers at the top of the store. They change at 12:00 UTC, and each has an end of its own.
class TodaysSpecials : public Service {
public:
    std::vector<DailySpecial> Specials(); // the cheapest first

private:
    void Start() override;
    void OnGranting(const Purchase& purchase);
    void Draw();

    bool _isDrawn = false; // whether they were drawn since the game started, or since noon
    Inject<StoreDataProvider> _store;
    Inject<IPurchaseService> _purchases;
    Inject<StoreContents> _contents;
    Inject<IPlayerSaveManager> _playerProgress;
};
