#pragma once

class IMultiDataSetCsvParser;

// The files in content/sheets.
struct ConfigFileName {
    static constexpr std::string_view Calendar = "CalendarNew", FTUE = "FtueNew", General = "GeneralNew",
                                      AllCollections = "AllCollectionsNew", Notifications = "NotificationsNew",
                                      Store = "StoreNew", Sketchbook = "SketchbookNew", Tasks = "TasksNew",
                                      Storyline = "StorylineNew", DailyChallenge = "DailyChallengeNew",
                                      SpinWheel = "SpinWheelsNew";

    struct Entry {
        std::string_view File;
        const IMultiDataSetCsvParser& Parser;
    };
    // One entry for each sheet. A new parser needs one, too.
    static std::span<const Entry> ConfigParserMap();
};
