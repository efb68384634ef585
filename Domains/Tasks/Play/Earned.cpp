// Adds up again what the clients have paid, from the completed tasks.
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Configuration/ConfigurationParsingUtils.h"
#include "Domains/Data/Currency/ICurrencyDataProvider.h"
#include "Domains/Data/Sketchbook/ISketchBookDataProvider.h"
#include "Domains/Data/Tasks/Configs/TasksConfiguration.h"
#include "Domains/Data/Tasks/ITasksDataProvider.h"
#include "tools/play/Commands.h"

// Works from the configuration, not from a record of payments. Completed marks are cleared when an
// episode ends, so earlier episodes count in full and only the current one is checked task by
// task: in episode 3, all of 1 and 2 count. Any currency but Xp is summed as coins.
static int64_t PaidByClients(CurrencyType currency) {
    auto tasks = ConfigurationParsingUtils::GetConfigurationObject<TasksConfiguration>(*Inject<IRemoteConfiguration>());
    Inject<ITasksDataProvider> player;
    int32_t now = player->CurrentEpisodeId();
    int64_t paid = 0;
    for (auto& episode : tasks.EpisodeSettings)
        for (auto& task : episode.TaskSettings)
            if (episode.EpisodeId < now || (episode.EpisodeId == now && player->IsTaskCompleted(task.OptionId)))
                paid += currency == CurrencyType::Xp ? task.XpRewards : task.CoinsRewards;
    return paid;
}

// Sketches are bought with Xp, so their price is missing from the balance although clients paid
// it.
static int64_t SpentOnSketches() {
    Inject<ISketchBookDataProvider> books;
    int64_t spent = 0;
    for (auto& [id, book] : books->Books())
        for (auto& [set, sketches] : book.BookSets)
            for (auto* sketch : sketches) spent += books->IsPurchased(sketch->SketchId) ? sketch->SketchXp : 0;
    return spent;
}

static PlayQuestion
    earned("earned", "N: fails unless the player has what the clients have paid, and N coins from elsewhere",
           [](PlayCall& call) {
               // The amounts must match exactly: too much fails just like too little.
               auto check = [](CurrencyType currency, int64_t more) {
                   int64_t owed = PaidByClients(currency) + more;
                   int64_t held = Inject<ICurrencyDataProvider>()->GetCurrencyAmount(currency);
                   if (owed != held)
                       throw PlayFault(Format("the player should have %d %s, but has %d", int(owed),
                                              EnumUtils<CurrencyType>::GetDisplayName(currency).c_str(), int(held)));
               };
               // Spending goes in as a negative extra: 50 Xp from clients with 20 spent must leave
               // 30.
               check(CurrencyType::Xp, -SpentOnSketches());
               check(CurrencyType::Coins, int64_t(call.Number()));
           });
