/*
 * Adds a play command that copies the Mixpanel log to a new file named after the current time and
 * answers with the path of the copy.
 */
#include "engine/core/Files.h"
#include "platform/analytics/LocalEventLog.h"
#include "tools/play/Commands.h"

static PlayCommand saveLog("savelog", "copies all events of the game to a new file, which can be sent to others",
                           [](PlayWords&) -> PlayStep {
                               auto events = ReadFile(LocalEventLog::Folder() / "Mixpanel.txt");
                               if (!events) throw PlayFault("there are no events yet");
                               auto time = DateTime::FromUnixMs(Clocks::UtcNow()).Text();
                               // Windows doesn't allow colons in file names, so a time such as
                               // 12:30:05 becomes 12-30-05.
                               std::ranges::replace(time, ':', '-');
                               auto file = DataFolder() / "DebugLogs" / ("analytics_" + time + ".txt");
                               // Creates the folder for the first copy. If it exists already,
                               // nothing happens.
                               std::filesystem::create_directories(file.parent_path());
                               WriteFile(file, *events);
                               Answer(file.string());
                               return {};
                           });
