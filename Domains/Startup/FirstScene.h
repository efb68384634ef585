#pragma once
#include "Domains/Data/Calendar/ICalendarDataProvider.h"
#include "Domains/Data/Notifications/Configs/NotificationsConfiguration.h"
#include "Domains/Data/Scene/ISceneDataProvider.h"

// A new player begins on the board, and so does who comes because there is something to play with; whoever finds a
// present in the calendar, in the studio.
inline SceneType FirstScene(const ICalendarDataProvider& calendar, bool finishedTutorial, NotificationType openedBy) {
    using enum NotificationType;
    if (openedBy == FullEnergy || openedBy == FullCases) return SceneType::BoardScene;
    bool present = !calendar.IsFirstTime() && calendar.CanShowCalendar();
    return present && finishedTutorial ? SceneType::LobbyScene : SceneType::BoardScene;
}
