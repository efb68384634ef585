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

// The cloud first: what it kept would come back. Nothing of the running game is written any more.
static Task<> ResetPlayer() {
    Inject<IPlayerSaveManager> saves;
    saves->ToggleSaveLock(true);
    if (co_await Inject<IFireStoreService>()->DeleteUserData()) {
        Inject<IPersistentDataManager>()->DeleteAll();
        Program::StartsAgain = true;
    } else {
        saves->ToggleSaveLock(false);
        LogWarning("The cloud doesn't answer: the player stays as he is", "ResetPlayer");
    }
}

static PlayCommand resetPlayer("resetplayer", "begins as a new player", [](PlayWords&) -> PlayStep {
    return [reset = ResetPlayer()](float) { return reset.Done(); };
});

static PlayCommand resetStories("resetstories", "forgets which stories were told", [](PlayWords&) -> PlayStep {
    Inject<IPlayerBehavior>()->History().ClearStoryVisits();
    Inject<IPlayerSaveManager>()->SaveProgress(SavePriority::High, "Reset Visited Stories");
    return {};
});
