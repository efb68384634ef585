#include "Domains/Player/StateChoice.h"

using enum CloudCopy::Answer;

Deeds DeedsOf(const GameState& state) {
    auto& history = state.PlayerHistory;
    Deeds deeds{.Spent = history.CurrencySpendHistory,
                .Merges = history.MergeCount,
                .TakenFromCases = history.GenerationsCount,
                .Episode = state.TasksSaveData.CurrentEpisodeId,
                .CompletedTasks = state.TasksSaveData.CompletedTasks,
                .Gifts = state.GiftsSavedData.UnclaimedGifts,
                .Sketchbook = state.SketchBookSaveData,
                .Purchases = state.StoreSaveData.StorePurchaseHistory.PurchasedProducts.size()};
    for (auto& [currency, amount] : state.UserBalance.CurrenciesBalance)
        if (currency != CurrencyType::Energy) deeds.Balances[currency] = amount; // that one comes by itself
    return deeds;
}

// In which runs of the program a game was played, the latest last, with the last moment of each. Those of the games
// that gave way to it stand before its own.
struct Course {
    static constexpr const char* SavedAs = "course"; // among the parts
    static constexpr size_t Longest = 100;
    std::vector<PlayedMoment> Runs;
    int64_t Time = 0; // the game's own then
    FIELDS(Runs, Time)
};

static Course CourseOf(const GameState& game) {
    Course course;
    auto saved = game.Parts.find(Course::SavedAs);
    if (saved != game.Parts.end()) FromJson(saved->second, course);
    if (course.Runs.empty() ||
        course.Time != game.UpdateTimeUtc) // an older version has played, and noted the time alone
        course.Runs.push_back({uint32_t(game.UpdateTimeUtc), 1});
    return course;
}

static void SetCourse(GameState& game, Course course) {
    auto& runs = course.Runs;
    if (runs.size() > Course::Longest) runs.erase(runs.begin(), runs.end() - Course::Longest);
    course.Time = game.UpdateTimeUtc;
    game.Parts[Course::SavedAs] = ToJson(course);
}

PlayedMoment LastMoment(const GameState& game) { return CourseOf(game).Runs.back(); }

void AddMoment(GameState& game, uint32_t run, int64_t now) {
    auto course = CourseOf(game);
    auto& runs = course.Runs;
    if (runs.back().Run != run) runs.push_back({run});
    ++runs.back().Number;
    game.UpdateTimeUtc = now;
    SetCourse(game, std::move(course));
}

static bool Holds(const GameState& game, const PlayedMoment& moment) {
    return std::ranges::any_of(CourseOf(game).Runs,
                               [&](auto& last) { return last.Run == moment.Run && last.Number >= moment.Number; });
}

bool HasNews(const CloudCopy& cloud, const GameState& local) {
    return cloud.Kind == Copy && !Holds(local, LastMoment(cloud.State));
}

// A time that lies ahead is a wrong clock's, and counts less than any other.
static bool IsLater(int64_t time, int64_t other, int64_t now) {
    return std::pair(time <= now, time) > std::pair(other <= now, other);
}

static bool CloudWins(const std::optional<GameState>& local, const CloudCopy& cloud, int64_t now) {
    if (cloud.Kind != Copy) return false;
    if (!local || local->GivesWay) return true;
    return HasNews(cloud, *local) &&
           (Holds(cloud.State, LastMoment(*local)) || IsLater(cloud.State.UpdateTimeUtc, local->UpdateTimeUtc, now));
}

static bool PlayedApart(const GameState& local, const CloudCopy& cloud) {
    return HasNews(cloud, local) && !Holds(cloud.State, LastMoment(local));
}

static bool MayHoldBetter(const CloudCopy& cloud) { return cloud.Kind != None && cloud.Kind != Damaged; }

bool MayReplace(const CloudCopy& cloud, const GameState& local) {
    return !local.GivesWay && cloud.Kind != Newer && cloud.Kind != Failed;
}

bool GivesWay(const GameState& running, const CloudCopy& cloud, const TakenUp& takenUp, int64_t now) {
    if (cloud.Kind != Copy) return running.GivesWay && MayHoldBetter(cloud);
    auto there = cloud.State.UpdateTimeUtc;
    bool wasPlayed = LastMoment(running) != takenUp.Moment;
    bool isNewer =
        HasNews(cloud, running) && (Holds(cloud.State, takenUp.Moment) || IsLater(there, takenUp.StateTime, now));
    bool isPlayedNow = there >= takenUp.Now && there <= now;
    return running.GivesWay || (isNewer && !(wasPlayed && isPlayedNow));
}

void Replace(const GameState& loser, GameState& winner) {
    auto course = CourseOf(winner), lost = CourseOf(loser);
    std::erase_if(lost.Runs, [&](auto& moment) { return Holds(winner, moment); });
    course.Runs.insert(course.Runs.begin(), lost.Runs.begin(), lost.Runs.end());
    SetCourse(winner, std::move(course));

    auto& store = winner.StoreSaveData;
    auto isKnown = [&](auto& id) {
        return store.StorePurchaseHistory.KnowsTransaction(id) ||
               std::ranges::count(store.OwedPurchases, id, &StorePurchasedProduct::TransactionId);
    };
    for (auto* paid : {&loser.StoreSaveData.StorePurchaseHistory.PurchasedProducts, &loser.StoreSaveData.OwedPurchases})
        for (auto& product : *paid)
            if (!isKnown(product.TransactionId)) store.OwedPurchases.push_back(product);
}

// What players chose for a payment that is still on its way to this device.
static void KeepChoices(const StoreSaveData& from, StoreSaveData& to) {
    auto choices = from.LatePurchases;
    choices.push_back(from.PendingPurchase);
    for (auto& choice : choices)
        if (!choice.Rewards.empty() &&
            !std::ranges::count(to.LatePurchases, choice.ProductId, &PendingPurchase::ProductId))
            to.LatePurchases.push_back(choice);
}

static GameState NewPlayer(const SignedInPlayer& player) {
    GameState state;
    state.PlayerId = player.PlayerId;
    state.PlayerAdId = player.PlayerAdId;
    AddMoment(state, player.Run, player.Now);
    state.PlayerHistory.MarkFirstLogin(player.Now);
    return state;
}

ChosenState ChooseState(std::optional<GameState> local, CloudCopy cloud, const SignedInPlayer& player) {
    ChosenState chosen;
    bool differs = local && !local->PlayerId.empty() && !player.PlayerId.empty() && local->PlayerId != player.PlayerId;
    if (differs) chosen.MismatchedPlayerId = local->PlayerId;

    bool apart = local && PlayedApart(*local, cloud);
    bool cloudWins = CloudWins(local, cloud, player.Now);
    if (cloudWins || local) {
        auto other = cloudWins ? std::move(local) : std::optional(cloud.State);
        chosen.State = cloudWins ? std::move(cloud.State) : std::move(*local);
        if (other && cloud.Kind == Copy) Replace(*other, chosen.State);
        if (other && cloudWins) KeepChoices(other->StoreSaveData, chosen.State.StoreSaveData);
        if (apart) chosen.Loser = std::move(other);
        chosen.State.GivesWay &= MayHoldBetter(cloud);
    } else {
        chosen.IsNewPlayer = true;
        chosen.State = NewPlayer(player);
        chosen.State.GivesWay = MayHoldBetter(cloud); // it was begun without knowing better
    }
    auto& state = chosen.State;
    auto& history = state.PlayerHistory;
    if (!player.PlayerId.empty()) state.PlayerId = player.PlayerId;
    if (state.PlayerAdId.empty()) state.PlayerAdId = player.PlayerAdId;
    if (history.IsUpgradingToVersion(player.Version)) {
        chosen.UpgradedFrom = history.GetLatestVersion();
        history.AddVersionMigrationData(player.Version, history.CurrentEpisodeId);
    }
    history.UpdateVersion(player.Version);
    history.UpdateLoginTime(player.Now);
    return chosen;
}
