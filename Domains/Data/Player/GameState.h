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

// All that the game keeps about one player. Older features have members of their own here and change them in place, so
// the one live state never moves; a new one is a SavedPart.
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
    bool YieldsToCloud = false; // the cloud has a better one, or may have: that one wins at the next start
    std::map<std::string, std::string> Parts; // see SavedPart

    FIELDS(PlayerId, PlayerAdId, TasksSaveData, BoardSaveData, GiftsSavedData, NotificationSavedData, StoreSaveData,
           SketchBookSaveData, TutorialSaveData, UserBalance, CalendarSaveData, OneTimeFlags, PlayerHistory,
           UpdateTimeUtc, PiggyBankSaveData, DailyChallengeSaveData, YieldsToCloud AS("GivesWay"), Parts)
    bool operator==(const GameState&) const = default;
    void Migrate() { TasksSaveData.Migrate(); } // after reading

    // Back to the first lesson, for players who had older ones. What was bought stays: the balances, the purchases and
    // the time without ads.
    void ResetUser();
};
// Each is a document of its own in the cloud.
template <class... Records> inline constexpr bool AreBaseSaveData = (IBaseSaveData<Records> && ...);
static_assert(AreBaseSaveData<TasksSaveData, BoardSaveData, GiftsSaveData, StoreSaveData, SketchBookSaveData,
                              TutorialSaveData, CurrencyBalanceData, CalendarSaveData, OneTimeFlags, PlayerHistory,
                              PiggyBankSaveData, DailyChallengeSaveData, NotificationSavedData>);

// Who plays here, as the cloud keeps it.
struct UserData {
    std::string PlayerAdId;
    std::string PlayerId;
    int64_t UpdateTimeUtc = 0;
    std::string Hash;

    FIELDS(PlayerAdId, PlayerId AS("pid"), UpdateTimeUtc AS("utc"), Hash AS("hsh"))
    bool operator==(const UserData&) const = default;
};
