#pragma once
#include "Domains/Data/Mediation/IPlayersAds.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "Domains/Store/StoreCashier.h"

// One thing on a shelf.
struct ItemDeal {
    StoreDealSettings Setting;
    const ItemConfig* Item = nullptr;
    size_t Slot = 0; // its place in the saved record
    int32_t TimesBought = 0;
    bool IsSoldOut() const { return TimesBought >= std::max(Setting.DailyCapCount, 1); } // nothing is sold without end
};

// A shelf of the store that sells single things: free, for coins, for gems or for a video. The saved record holds the
// things, and Deals updates it.
class ItemsStore : public Service {
public:
    std::vector<ItemDeal> Deals();                // refills the shelf first if its time is over
    void Replace() { Refill(Saved().Stores); }    // prefers things that aren't on the shelf now
    bool TryBuy(const ItemDeal& deal, Vec2 from); // false: too few coins or gems
    void Give(const ItemDeal& deal, Vec2 from);   // called after a video. The shelf may have changed in the meantime

protected:
    virtual const char* Source() const = 0;     // names the shelf for analytics
    virtual std::string NameAndEnd() const = 0; // names the shelf and the end of its offers, for the log
    virtual size_t MaxItemsCount() const = 0;
    virtual const DealsConfigurationData& Config() const = 0;
    virtual ItemStoreData& Saved() const = 0;
    virtual bool IsOver() const = 0;
    virtual void Renew() = 0; // sets how long the new things stay
    virtual ItemConfigs ItemsFor(const StoreDealSettings& setting) const;
    virtual const ItemConfig* Choose(ItemConfigs offered); // `offered` is never empty

    Inject<StoreDataProvider> _store;
    Inject<IItemsDataProvider> _items;

private:
    struct Option {
        const StoreDealSettings* Setting;
        ItemConfigs Items;
    };
    using Slots = std::vector<DailyItemsSaveData>;
    std::vector<Option> OptionsWithout(const Slots& taken, const std::vector<const StoreDealSettings*>& all) const;
    void Refill(Slots unwanted = {}); // unwanted things only come back if nothing else fits
    int32_t SlotForVideo() const;     // the slot that asks for a video today. 0: none
    std::optional<ItemDeal> Resolve(size_t slot) const;

    bool _isFirst = false;
    Inject<StoreCashier> _cashier;
    Inject<IItemsRewardsController> _rewards;
    Inject<IPlayerSaveManager> _playerProgress;
    Inject<IPlayerStateSaver> _saver;
    Inject<IPlayersAds> _ads;
};

// New deals appear at 12:00 UTC.
class DailyDeals : public ItemsStore {
    const char* Source() const override { return "purchase_dailydeals"; }
    std::string NameAndEnd() const override {
        return "DailyDeals, expired at: " + DateTime::FromUnixMs(Saved().ExpireTime).Text();
    }
    size_t MaxItemsCount() const override { return 3; }
    const DealsConfigurationData& Config() const override { return _store->Config().DailyDealsConfigurationData; }
    ItemStoreData& Saved() const override { return _store->Saved().DailyDeals; }
    bool IsOver() const override { return Saved().ExpireTime <= TimeUtils::GetCurrentUtcTimestampMillis(); }
    void Renew() override { Saved().ExpireTime = _store->TargetUTC12Time().UnixMs(); }
};

// New samples appear with each episode, preferably things that its tasks still need.
class SampleStore : public ItemsStore {
    const char* Source() const override { return "purchase_samplestore"; }
    std::string NameAndEnd() const override {
        return "SampleStore, expired at episode: " + std::to_string(Saved().Episode + 1);
    }
    size_t MaxItemsCount() const override { return 6; }
    const DealsConfigurationData& Config() const override { return _store->Config().SampleStoreConfigurationData; }
    ItemStoreData& Saved() const override { return _store->Saved().SampleStore; }
    bool IsOver() const override { return Saved().Episode != _tasks->CurrentEpisodeId(); }
    void Renew() override { Saved().Episode = _tasks->CurrentEpisodeId(); }
    ItemConfigs ItemsFor(const StoreDealSettings& setting) const override;
    const ItemConfig* Choose(ItemConfigs offered) override;
    const ItemConfig* NeededAmong(const ItemConfigs& offered) const;

    Inject<ITasksDataProvider> _tasks;
};
