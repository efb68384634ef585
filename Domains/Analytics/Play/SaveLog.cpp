#include "engine/core/Files.h"
#include "platform/analytics/LocalEventLog.h"
#include "tools/play/Commands.h"

static PlayCommand saveLog("savelog", "puts all that happened in the game into a file of its own, to be sent on",
                           [](PlayWords&) -> PlayStep {
                               auto events = ReadFile(LocalEventLog::Folder() / "Mixpanel.txt");
                               if (!events) throw PlayFault("nothing has happened yet");
                               auto time = DateTime::FromUnixMs(Clocks::UtcNow()).Text();
                               std::ranges::replace(time, ':', '-');
                               auto file = DataFolder() / "DebugLogs" / ("analytics_" + time + ".txt");
                               std::filesystem::create_directories(file.parent_path());
                               WriteFile(file, *events);
                               Answer(file.string());
                               return {};
                           });
