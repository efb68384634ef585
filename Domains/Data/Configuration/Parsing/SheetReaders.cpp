/*
 * Lists the game's sheets with the function that reads each one, and loads a sheet's text from the
 * content folders. Some entries hold nullptr, so a caller must test Read before calling it.
 */
#include "Domains/Data/Configuration/Parsing/Parsers.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Files.h"

std::span<const SheetReader> SheetReaders() {
    static const SheetReader readers[] = {
        {"CalendarNew", nullptr},
        {"FtueNew", Exported<ParseFtueSheet>},
        {"GeneralNew", Exported<ParseGeneralSheet>},
        {"AllCollectionsNew", Exported<ParseItemsSheet>},
        {"NotificationsNew", nullptr},
        {"StoreNew", nullptr},
        {"SketchbookNew", nullptr},
        {"TasksNew", Exported<ParseTasksSheet>},
        {"StorylineNew", Exported<ParseStorylineSheet>},
        {"DailyChallengeNew", nullptr},
        {"SpinWheelsNew", nullptr},
    };
    // The array is static, so the span stays valid after the call.
    return readers;
}

Sheet OpenSheet(std::string_view file) {
    // The name comes without folder or extension: TasksNew becomes sheets/TasksNew.csv.
    return {file, ReadFile(ContentFolders::Find("sheets/" + std::string(file) + ".csv")).value()};
}
