#pragma once
#include "Domains/Data/Calendar/CalendarSaveData.h"
#include "Domains/Data/Challenge/DailyChallengeSaveData.h"
#include "Domains/Data/Common/IBaseSaveData.h"
#include "Domains/Data/Gifts/GiftsSaveData.h"
#include "Domains/Data/Items/BoardSaveData.h"
#include "Domains/Data/Notifications/NotificationSavedData.h"
#include "Domains/Data/PiggyBank/PiggyBankSaveData.h"
#include "Domains/Data/Player/PlayerHistory.h"
#include "Domains/Data/Sketchbook/SketchBookSaveData.h"
#include "Domains/Data/Store/StoreSaveData.h"
#include "Domains/Data/Tasks/TasksSaveData.h"
#include "Domains/Data/Tutorial/TutorialSaveData.h"

// Everything that the game saves for one player. Older features have members here and change them in place, so this
// record must not move while the game runs. New features use SavedPart.
struct GameState {
    std::string PlayerId;
    std::string PlayerAdId;
    ::TasksSaveData TasksSaveData;
    ::BoardSaveData BoardSaveData;
    GiftsSaveData GiftsSavedData;
    ::NotificationSavedData NotificationSavedData;
    ::StoreSaveData StoreSaveData;
    ::SketchBookSaveData SketchBookSaveData;
    ::TutorialSaveData TutorialSaveData;
    CurrencyBalanceData UserBalance;
    ::CalendarSaveData CalendarSaveData;
    ::OneTimeFlags OneTimeFlags;
    ::PlayerHistory PlayerHistory;
    int64_t UpdateTimeUtc = 0;
    ::PiggyBankSaveData PiggyBankSaveData;
    ::DailyChallengeSaveData DailyChallengeSaveData;
    bool YieldsToCloud = false;               // the cloud has a newer game, or may have one: it wins at the next start
    std::map<std::string, std::string> Parts; // see SavedPart

    FIELDS(PlayerId, PlayerAdId, TasksSaveData, BoardSaveData, GiftsSavedData, NotificationSavedData, StoreSaveData,
           SketchBookSaveData, TutorialSaveData, UserBalance, CalendarSaveData, OneTimeFlags, PlayerHistory,
           UpdateTimeUtc, PiggyBankSaveData, DailyChallengeSaveData, YieldsToCloud AS("GivesWay"), Parts)
    bool operator==(const GameState&) const = default;
    void Migrate() { // call after reading
        TasksSaveData.Migrate();
        StoreSaveData.Migrate();
    }

    // Starts again at the first lesson, for players from before these lessons. Balances, purchases and the time without
    // ads stay.
    void ResetUser();
};
// In the cloud, each of these records is a separate document.
template <class... Records> inline constexpr bool AreBaseSaveData = (IBaseSaveData<Records> && ...);
static_assert(AreBaseSaveData<TasksSaveData, BoardSaveData, GiftsSaveData, StoreSaveData, SketchBookSaveData,
                              TutorialSaveData, CurrencyBalanceData, CalendarSaveData, OneTimeFlags, PlayerHistory,
                              PiggyBankSaveData, DailyChallengeSaveData, NotificationSavedData>);

// The player, as saved in the cloud.
struct UserData {
    std::string PlayerAdId;
    std::string PlayerId;
    int64_t UpdateTimeUtc = 0;
    std::string Hash;

    FIELDS(PlayerAdId, PlayerId AS("pid"), UpdateTimeUtc AS("utc"), Hash AS("hsh"))
    bool operator==(const UserData&) const = default;
};
