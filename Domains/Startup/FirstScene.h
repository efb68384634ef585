#pragma once
#include "Domains/Data/Calendar/ICalendarDataProvider.h"
#include "Domains/Data/Scene/ISceneDataProvider.h"

// A new player begins on the board; whoever finds a present in the calendar, in the studio.
inline SceneType FirstScene(const ICalendarDataProvider& calendar, bool finishedTutorial) {
    bool present = !calendar.IsFirstTime() && calendar.CanShowCalendar();
    return present && finishedTutorial ? SceneType::LobbyScene : SceneType::BoardScene;
}
