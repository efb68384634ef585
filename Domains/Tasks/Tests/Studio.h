#pragma once
#include "Domains/Core/ApplicationLifeCycleService.h"
#include "Domains/Core/TimerService.h"
#include "Domains/Currency/CurrencyDataProvider.h"
#include "Domains/Currency/UserBalanceService.h"
#include "Domains/Items/Gifts/GiftsDataProvider.h"
#include "Domains/Items/Gifts/ItemGiftsController.h"
#include "Domains/Items/ItemsRewardController.h"
#include "Domains/Items/Tests/Studio.h"
#include "Domains/Mediation/Tests/ClosedMediation.h"
#include "Domains/Tasks/TaskController.h"
#include "Domains/Tasks/TasksDataProvider.h"
#include "Domains/Tasks/TasksService.h"

// Everything outside the rules, which tests can change.
struct Surroundings : IEnergyBarConfiguration,
                      ISceneDataProvider,
                      IEpisodeProgression,
                      IPlayerSaveManager,
                      INoAdsDataProvider {
    ::EnergyBarSetting Bar{1, 120, 100, 15};
    std::map<int32_t, int32_t> Triggers; // by option id: the task that has to be done before
    int32_t FirstOpenTask = -1;
    std::vector<std::string> Saves;

    const ::EnergyBarSetting& EnergyBarSetting() const override { return Bar; }
    SceneType CurrentScene() const override { return SceneType::BoardScene; }
    int32_t GetTriggerOfTask(int32_t, int32_t optionId) const override {
        auto found = Triggers.find(optionId);
        return found == Triggers.end() ? 0 : found->second;
    }
    void SetCaseDifficulty(int32_t) override {}
    void InvalidateCaseProgressionWithEpisode(int32_t, int32_t firstOpen) override { FirstOpenTask = firstOpen; }
    void SaveProgress(SavePriority, const std::string& reason, bool) override { Saves.push_back(reason); }
    void ToggleSaveLock(bool) override {}
    bool IsSaveLocked() const override { return false; }
    void SetNoAdsPurchased(double) override {}
    std::vector<ItemRewardData> InvalidateRewardsWithNoAdsState(std::vector<ItemRewardData> rewards) const override {
        return rewards;
    }
};

// All rules of the board together: items, tasks, balances and gifts.
struct GameRules : BoardRules, Surroundings {
    CurrencyBalanceData Balances;
    GiftsSaveData WaitingGifts;
    TasksSaveData SavedTasks;

    Services Game;
    ApplicationLifeCycleService& Life = Game.Add<ApplicationLifeCycleService, IApplicationLifeCycleService>();
    TimerService& Timers = Game.Add<TimerService, ITimerService, ITimerFactory>();
    CurrencyDataProvider& Purse = Game.Add<CurrencyDataProvider, ICurrencyDataProvider>();
    UserBalanceService& Bank = Game.Add<UserBalanceService, IUserBalanceService, IBalanceUpdates>();
    GiftsDataProvider& Gifts = Game.Add<GiftsDataProvider, IGiftsDataProvider>();
    ItemGiftsController& GiftsButton = Game.Add<ItemGiftsController, IItemsGiftsController>();
    ItemsRewardController& Rewards = Game.Add<ItemsRewardController, IItemsRewardsController>();
    TasksDataProvider& Tasks = Game.Add<TasksDataProvider, ITasksDataProvider, ICurrentEpisode, INeededItems>();
    TasksService& Episodes = Game.Add<TasksService, ITasksService>();

    GameRules() {
        Game.Offer<IEnergyBarConfiguration, ISceneDataProvider, IEpisodeProgression, IPlayerSaveManager,
                   INoAdsDataProvider>(*this);
        Game.Add<ClosedMediation, IMediationManager, IMediationBannerController>();
        Game.Start();
    }
    void LoadPlayer() { // loads the saved records
        Bank.LoadSavedData(Balances);
        Items.LoadSavedData(Save);
        Wardrobe.LoadSavedData(Save);
        Model.LoadSavedData(Save);
        Episodes.SetupTasksDataFromEpisode();
        Tasks.LoadSavedData(SavedTasks);
        Gifts.LoadSavedData(WaitingGifts);
        for (auto& item : std::vector(Save.ItemData)) Board.LoadItem(item);
    }
    uint32_t Amount(CurrencyType currency) const { return Purse.GetCurrencyAmount(currency); }
};
