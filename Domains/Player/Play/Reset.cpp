#include "Domains/Data/Player/IFireStoreService.h"
#include "Domains/Data/Player/IPersistentDataManager.h"
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "app/Program.h"
#include "engine/core/Log.h"
#include "tools/play/Commands.h"

static PlayCommand startAgain("startagain", "quits, and the game starts anew", [](PlayWords&) -> PlayStep {
    Program::StartsAgain = true;
    return {};
});

static Task<bool> DeleteFromCloud() {
    try {
        co_return co_await Inject<IFireStoreService>()->DeleteUserData();
    } catch (const std::exception& fault) { LogWarning(fault.what(), "ResetPlayer"); }
    co_return false;
}

// Deletes the cloud's copy first, or it would bring the old game back. The running game is no longer saved.
static Task<> ResetPlayer() {
    Inject<IPlayerSaveManager> saves;
    saves->ToggleSaveLock(true);
    if (!co_await DeleteFromCloud()) {
        saves->ToggleSaveLock(false);
        throw PlayFault("the cloud doesn't answer, so nothing was reset");
    }
    Inject<IPersistentDataManager>()->DeleteAll();
    Program::StartsAgain = true;
}

static PlayCommand resetPlayer("resetplayer", "begins as a new player", [](PlayWords&) -> PlayStep {
    return [reset = ResetPlayer()](float) {
        if (reset.Done()) reset.State()->Rethrow();
        return reset.Done();
    };
});

static PlayCommand resetStories("resetstories", "forgets which stories were told", [](PlayWords&) -> PlayStep {
    Inject<IPlayerBehavior>()->History().ClearStoryVisits();
    Inject<IPlayerSaveManager>()->SaveProgress(SavePriority::High, "Reset Visited Stories");
    return {};
});
