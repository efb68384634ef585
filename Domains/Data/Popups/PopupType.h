#pragma once

// Every dialog of the game. Statistics and the sheet with the priorities use the display names.
ENUM(PopupType, Calendar AS("calendar"), ContactUs AS("contact"), EpisodeComplete AS("ep_complete"),
     GoodyBagDetails AS("gb_details"), GoodyBagItem AS("gb_item"), HowToPlay AS("howto"),
     ItemDetails AS("item_details"), ItemDetailsBooster, NotEnoughDiskSpace AS("no_disk"), Notification AS("notif"),
     OutOfEnergy AS("ooe"), PiggyBank AS("piggy"), PiggyBankAnnouncement AS("piggy_intro"),
     PiggyBankHowTo AS("piggy_howto"), RateUs AS("rateus"), Settings AS("settings"), SketchBook AS("sb"),
     SketchBookHowTo AS("sb_howto"), Store AS("store"), Storage AS("wardrobe"), Tasks AS("tasks"),
     UnlimitedEnergy AS("unlimited_energy"), NetworkError AS("net_error"), EmptyCase AS("empty_case"),
     NoAds AS("noads"), Debug AS("debug"), GeneralError AS("general_error"),
     StoreDiscountOffer AS("storediscountoffer"), Loading AS("loading"), EpisodeProgress AS("episode_progress"),
     PersonalOffer AS("po"), StoryDialog AS("dialog"), TransitionLoading AS("transition_loading"), TidyUp AS("tidy_up"),
     PickAPack AS("pap"), DailyChallenge AS("dc"), DailyChallengeTaskComplete AS("dc_task_complete"),
     DailyChallengeComplete AS("dc_complete"), SpinWheel AS("gs"), SpinWheelAlert AS("gs_alert"))

// What happens to a request while other popups are open. An open popup of the same type is closed first. With
// AdditiveSingle it stays, and the request is dropped.
ENUM(PopupPresentationMode, Single /* waits until all are closed */, Additive /* on top at once */, AdditiveSingle)

inline std::string AnalyticsName(PopupType type) {
    std::string name(EnumTableOf<PopupType>().ByValue(int(type))->Display);
    for (char& letter : name)
        if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
    return name;
}
