#pragma once
#include "Domains/Data/Calendar/ICalendarDataProvider.h"
#include "Domains/Data/Notifications/Configs/NotificationsConfiguration.h"
#include "Domains/Data/Scene/ISceneDataProvider.h"

// The game begins on the board. If a present waits in the calendar, it begins in the studio, unless the player is new
// or a reminder about full energy or cases opened the game.
inline SceneType FirstScene(const ICalendarDataProvider& calendar, bool finishedTutorial, NotificationType openedBy) {
    using enum NotificationType;
    if (openedBy == FullEnergy || openedBy == FullCases) return SceneType::BoardScene;
    bool present = !calendar.IsFirstTime() && calendar.CanShowCalendar();
    return present && finishedTutorial ? SceneType::LobbyScene : SceneType::BoardScene;
}
