// Plays random days with one player and several devices, using the real cloud service.
#include "Domains/Cloud/Tests/BadLine.h"
#include "Domains/Cloud/Tests/Device.h"
#include "Domains/Core/TimerService.h"
#include "Domains/Store/PurchaseService.h"
#include "platform/purchases/LocalShop.h"

namespace {

// Adds one gift to the saved game for each purchase. Buying counts as playing, but a payment that arrives late doesn't.
class Parcels : public Service,
                public IItemsRewardsController,
                public IPurchaseContents,
                public ICurrentEpisode,
                public IRvDiscountProgress,
                public ISavedDataLoader<GiftsSaveData> {
public:
    inline static std::function<void()> Bought;
    const std::vector<int32_t>& Gifts() const { return _record->UnclaimedGifts.Items; }

private:
    void LoadSavedData(GiftsSaveData& record) override { _record = &record; }
    int32_t CurrentEpisodeId() const override { return 1; }
    bool IsDataReady() const override { return true; }
    RvDiscountProgress DiscountProgress() const override { return {}; }
    std::optional<std::vector<ItemRewardData>> GetRewardsOf(const std::string&) override { return {{{7, 1}}}; }
    std::vector<ItemRewardData> GenerateRewardsListFor(const ItemRewards&) const override { return {}; }
    void CollectCurrencyReward(CurrencyType, int32_t, Vec2, const RewardSource&, RewardPart) override {}
    void CollectReward(const ItemConfigAmount&, Vec2, const RewardSource&, RewardPart) override {}
    void CollectReward(const ItemRewardData& reward, Vec2, const RewardSource&, RewardPart, const std::string&,
                       std::function<void()>) override {
        _record->UnclaimedGifts.Items.push_back(reward.ItemId);
        if (Inject<PurchaseService>()->IsBusy()) Bought();
    }
    void HandleNoAdsReward(Vec2, int32_t, RewardPart, const std::string&, std::function<void()>) override {}
    GiftsSaveData* _record = nullptr;
};

constexpr const char* Products[] = {"gems_handful", "gems_pouch", "gems_chest"};

void AddShop(Services& scope) {
    StoreConfiguration config;
    for (auto* product : Products)
        config.CurrencyPacksConfiguration.GemsOfferSettings.push_back({.OfferName = product, .UsdCost = 2});
    scope.Add<TimerService, ITimerService, ITimerFactory>();
    scope.Add<Parcels, IItemsRewardsController, IPurchaseContents, ICurrentEpisode, IRvDiscountProgress,
              ISavedDataLoader<GiftsSaveData>>();
    scope.Add<StoreDataProvider, ISavedDataLoader<StoreSaveData>>().Load(config);
    scope.Add<LocalShop, IPurchases>();
    scope.Add<PurchaseService>();
}

std::set<std::string> TransactionsIn(const auto& list, auto id) {
    std::set<std::string> ids;
    for (auto& entry : list) ids.insert(entry.*id);
    return ids;
}

// The game with its shop. If another device was played, the game restarts, as it does for players.
struct Run {
    std::string Address;
    std::optional<Studio> Game;
    bool GaveWay = false;

    explicit Run(const std::string& address) : Address(address) { Open(); }
    void Open() {
        GaveWay = false;
        Game.emplace(Address, AddShop);
        Game->Player.Listen(Game->Player.PlayedElsewhere, [this] { GaveWay = true; });
        Inject<PurchaseService>()->Open();
        Settle();
    }
    // Waits until the cloud has answered and purchases have arrived.
    void Settle() {
        for (float seconds : {1, 31, 1}) { // without an answer, the game asks again after half a minute
            Game->Play(seconds);
            AwaitWorkers();
        }
        Game->Play(1);
        if (!GaveWay) return;
        Game->Quit();
        Open();
    }
    void Buy(const char* product, LocalShop::Answer answer, std::vector<ItemRewardData> picked = {}) {
        auto& shop = *Inject<LocalShop>();
        shop.Listen(shop.Asking, [&shop, answer](const ShopProduct&) { shop.Reply(answer); });
        Inject<PurchaseService>()->Buy(product, std::move(picked));
    }
    uint32_t Mark() { return Game->Money.Coins(); }
};

// Whenever the player plays, the coins become a new, higher mark. So the coins show which game continued which.
// Now and then, devices get an update. The others can't read games that were saved with it until they have it, too.
class Days {
public:
    Days(uint32_t seed, size_t devices) : _chance(seed), _devices(devices) {
        Clocks::SetBootClock([this] { return SystemBoot() + _skipped; });
        Parcels::Bought = [this] { Play(); };
        Begin(_devices[0], true);
        Run(_line.Address()).Game->Quit();
        for (size_t i = 1; i < devices; ++i) _devices[i].TakeAccountOf(_devices[0]);
        MeetAll();
    }
    ~Days() {
        Clocks::SetCorrection(0);
        Clocks::SetBootClock({});
        Clocks::SetDeviceClock({});
    }

    void Pass() {
        _skipped += _chance.Range(60, 3 * 86'400);
        auto& device = _devices[size_t(_chance.Next(int(_devices.size())))];
        bool isOnline = Chance(0.7);
        if (Chance(0.1)) _updated.insert(&device);
        _canRead = !_isCopyNewer || _updated.contains(&device);
        Begin(device, Chance(0.8));
        auto here = device.CoinsIn("game_dev"), there = InCloud(), last = _lastMark;
        if (!_canRead) SetNewer(device, true);
        _gaveWay = device.GameIn("game_dev").YieldsToCloud;
        auto newer = device.CoinsIn("newer-game_dev");
        if (!(isOnline && _canRead) && _gaveWay && newer) here = newer;
        Run run(isOnline ? _line.Address() : Nowhere);
        if (isOnline && !_canRead) _opened.try_emplace(&device, here);
        CheckWinner(device, run, here, there, last);
        if (isOnline && _canRead) _opened.erase(&device);
        int acts = _chance.Next(4);
        for (int i = 0; i < acts; ++i) Act(device, run);
        _steps += 1 + acts;
        if (Chance(0.7)) run.Game->Quit(); // otherwise the game is killed
        run.Game.reset();
        _line.Now = BadLine::None;
        _isCopyNewer |= isOnline && _updated.contains(&device);
    }

    int Steps() const { return _steps; } // starts, and everything done during a run

    // With network and the right time, each device has every purchase exactly once, and all devices have the same game.
    void MeetAll() {
        std::set<std::string> paid;
        for (auto& device : _devices) {
            auto shop = ReadFile(device.Folder.Path / "shop.json");
            if (!shop) continue;
            auto books = FromSavedJson<LocalShop::Journal>(*shop);
            for (auto* list : {&books.Confirmed, &books.Unconfirmed})
                paid.merge(TransactionsIn(*list, &ShopTransaction::Id));
        }
        SetNewer(_devices[0], false); // all devices have the update
        _isCopyNewer = false;
        _updated.clear();
        _opened.clear();
        std::set<uint32_t> marks;
        for (size_t i = 0; i < 2 * _devices.size(); ++i) {
            _skipped += 600;
            Begin(_devices[i % _devices.size()], true);
            Run run(_line.Address());
            run.Game->Quit();
            if (i < _devices.size()) continue;
            marks.insert(run.Mark());
            CHECK(TransactionsIn(History(), &StorePurchasedProduct::TransactionId) == paid);
        }
        CHECK(marks.size() == 1);
    }

private:
    static double SystemBoot() {
        return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
    }
    bool Chance(double part) { return _chance.NextDouble() < part; }

    void Begin(Device& device, bool isRight) { // isRight: whether the device's clock is right
        static constexpr int64_t Hour = 3'600'000, errors[] = {3 * Hour, -3 * Hour, 365 * 24 * Hour, -365 * 24 * Hour};
        SetDataFolder(device.Folder.Path);
        _isRight = isRight;
        int64_t error = isRight ? 0 : errors[_chance.Next(4)];
        Clocks::SetDeviceClock([this, error] { return FirstDay + int64_t(_skipped * 1000) + error; });
    }
    GameState LoadFromCloud() {
        if (_isCopyNewer) SetNewer(_devices[0], false);
        CloudDocuments documents;
        REQUIRE(_other.SignIn(_devices[0].Secret())); // a new session, because the service limits the requests of each
        REQUIRE(_other.Load(documents) == ICloud::Answer::Done);
        return FromCloudDocuments(documents);
    }
    uint32_t InCloud() { return LoadFromCloud().UserBalance.CurrenciesBalance[CurrencyType::Coins]; }
    static const std::vector<StorePurchasedProduct>& History() {
        return Inject<StoreDataProvider>()->Saved().StorePurchaseHistory.PurchasedProducts;
    }

    void Play() {
        auto& money = *Inject<Purse>();
        auto before = money.Coins();
        _before[++_lastMark] = {before, _isRight};
        money.Earn(int32_t(_lastMark - before));
    }

    // The game goes to the background, and the player continues on yet another device.
    void PlayElsewhere(const Device& device, Run& run) {
        run.Game->Life.ApplicationPause(true);
        AwaitWorkers();
        _line.Now = BadLine::None;
        _skipped += 300;
        auto state = LoadFromCloud();
        auto& coins = state.UserBalance.CurrenciesBalance[CurrencyType::Coins];
        _before[++_lastMark] = {coins, true};
        coins = _lastMark;
        AddMoment(state, _lastMark, FirstDay + int64_t(_skipped * 1000));
        REQUIRE(_other.Save(ToCloudDocuments(state)) == ICloud::Answer::Done);
        if (!_canRead) SetNewer(device, true);
        _skipped += 300;
        auto here = run.Mark(), there = _lastMark;
        run.Game->Life.ApplicationPause(false);
        run.Settle();
        CheckWinner(device, run, here, there, there);
    }

    void Act(const Device& device, Run& run) {
        static constexpr BadLine::Fault faults[] = {BadLine::CutsRequests, BadLine::LosesAnswers,
                                                    BadLine::AnswersErrors};
        switch (_chance.Next(6)) {
        case 0: return Play();
        case 1: return run.Game->Player.CompleteByKey("seen " + std::to_string(_lastMark)); // the player only looks
        case 2:
            run.Game->Save();
            run.Game->Play(31);
            return AwaitWorkers();
        case 3:
            run.Buy(Products[_chance.Next(3)], LocalShop::Answer(_chance.Next(4)));
            return run.Game->Play(_chance.Range(0, 2));
        case 4: _line.Now = faults[_chance.Next(3)]; return;
        case 5: PlayElsewhere(device, run);
        }
    }

    bool Follows(uint32_t later, uint32_t earlier) {
        while (later > earlier && _before.contains(later)) later = _before[later].Mark;
        return later == earlier;
    }
    bool IsKept(uint32_t mark) {
        return std::ranges::any_of(_given, [&](auto given) { return Follows(given, mark); });
    }
    // The game that continued the other one wins. If both were played, the later one wins by its clock, and the other
    // is kept.
    void CheckWinner(const Device& device, Run& run, uint32_t here, uint32_t there, uint32_t last) {
        CAPTURE(here);
        CAPTURE(there);
        auto begun = run.Mark();
        while (begun > last) begun = _before[begun].Mark; // skips the marks of purchases
        CHECK(Inject<Parcels>()->Gifts().size() == History().size());
        CHECK(TransactionsIn(History(), &StorePurchasedProduct::TransactionId).size() == History().size());
        // A device without the latest update counts as it was when it needed this update for the first time.
        auto opened = _opened.contains(&device) ? _opened[&device] : here;
        if (run.Address == Nowhere || !_canRead || Follows(opened, there)) CHECK(begun == here);
        else if (Follows(there, here)) CHECK(begun == there);
        else { // both were played
            CHECK((begun == here || begun == there));
            auto loser = here + there - begun;
            bool isDecided = IsKept(loser); // another device has compared these two games before
            if (!isDecided && !_gaveWay && _isRight && _before[opened].IsRight && _before[there].IsRight)
                CHECK((begun == there) == (there > opened));
            _given.insert(device.ReplacedCoins());
            CHECK(IsKept(loser));
        }
    }

    struct Moment {
        uint32_t Mark; // the mark before this one
        bool IsRight;  // whether the device's clock is right
    };
    static constexpr int64_t FirstDay = 1'767'603'600'000; // 2026-01-05 09:00 UTC
    TestFolder _home;                                      // the data folder after the devices' folders are deleted
    Random _chance;
    BadLine _line{Server().Port()};
    CloudClient _other{Server().Address()};
    std::vector<Device> _devices;
    double _skipped = 0; // seconds
    bool _isRight = true;
    bool _gaveWay = false; // whether this device's game had to give way before the run
    std::set<const Device*> _updated;
    std::map<const Device*, uint32_t> _opened; // marks at which devices needed an update for the first time
    bool _isCopyNewer = false;                 // true: a device with the update saved the copy
    bool _canRead = true;                      // whether the running device can read the cloud's copy
    uint32_t _lastMark = 1000;
    int _steps = 0;
    std::map<uint32_t, Moment> _before;
    std::set<uint32_t> _given; // marks of replaced games that are kept on some device
};

void Live(int steps) {
    auto* chosen = std::getenv("SEED");
    auto seed = uint32_t(chosen ? std::atoi(chosen) : 1);
    CAPTURE(seed);
    Days life(seed, 2 + seed % 2);
    for (int day = 1; life.Steps() < steps; ++day) {
        CAPTURE(day);
        life.Pass();
        if (day % 20 == 0) life.MeetAll();
    }
    life.MeetAll();
}

} // namespace

TEST_CASE("cloud: whatever players do with several devices, the last game continues and has all purchases") {
    Live(30);
}

TEST_CASE("cloud: what was picked on the phone arrives on the tablet, even if the payment is there before the cloud") {
    Device phone, tablet;
    phone.Play(Server().Address(), 1);
    tablet.TakeAccountOf(phone);
    tablet.Play(Server().Address());
    {
        SetDataFolder(phone.Folder.Path);
        Run run(Server().Address());
        run.Buy(Products[0], LocalShop::Answer::PaysLater, {{8, 1}});
        run.Game->Save(); // the shop asks for money once the choice is on the disk
        run.Game->Play(1);
        run.Game->Quit();
    }
    std::filesystem::copy(phone.Folder.Path / "shop.json",
                          tablet.Folder.Path / "shop.json"); // one shop for all devices
    SetDataFolder(tablet.Folder.Path);
    BadLine line(Server().Port());
    line.Now = BadLine::CutsRequests;
    Run run(line.Address());
    auto& gifts = Inject<Parcels>()->Gifts();
    CHECK(gifts.empty());
    line.Now = BadLine::None;
    run.Settle();
    CHECK(gifts == std::vector{8});
}

TEST_CASE("cloud: a reward on the tablet reaches the phone, even if a late payment has arrived there since") {
    Device phone, tablet;
    phone.Play(Server().Address(), 1);
    tablet.TakeAccountOf(phone);
    tablet.Play(Server().Address());
    auto start = [](const Device& device, const std::string& address, auto act) {
        SetDataFolder(device.Folder.Path);
        Run run(address);
        act(run);
        run.Game->Quit();
    };
    start(phone, Server().Address(), [](Run& run) {
        run.Buy(Products[0], LocalShop::Answer::PaysLater);
        run.Game->Save();
        run.Game->Play(1);
    });
    start(tablet, Nowhere, [](Run& run) { run.Game->Player.ChangeUnplayed([&] { run.Game->Money.Earn(10); }); });
    start(phone, Server().Address(), [](Run& run) { CHECK(run.Mark() == 101); });
    for (auto* device : {&tablet, &phone})
        start(*device, Server().Address(), [](Run& run) {
            CHECK(run.Mark() == 111);
            CHECK(Inject<Parcels>()->Gifts() == std::vector{7});
        });
}

TEST_CASE("cloud: 10,000 steps with several devices" * doctest::test_suite("long") * doctest::skip()) { Live(10'000); }
