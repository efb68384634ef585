/*
 * Adds a script command that makes the listed lessons count as not completed and then saves the
 * progress.
 */
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "tools/play/Commands.h"

#include <sstream>

static PlayCommand resetLessons("resetlessons", "KEY,KEY: these lessons were never given",
                                [](PlayWords& words) -> PlayStep {
                                    std::istringstream keys(words.Rest());
                                    // Empty pieces, as in "A,,B", are skipped. Spaces aren't
                                    // trimmed, so "A, B" looks for " B".
                                    for (std::string key; std::getline(keys, key, ',');)
                                        if (!key.empty()) Inject<IFtueDataProvider>()->ResetByKey(key);
                                    // One save after the loop covers all the keys.
                                    Inject<IPlayerSaveManager>()->SaveProgress(SavePriority::High, "Reset FTUE");
                                    return {};
                                });
