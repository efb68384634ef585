#pragma once

// One line for each group of lessons. If several lessons could begin, the first in this order does.
void AddMergeLessons(Services& services);
void AddCaseLessons(Services& services);
void AddTaskLessons(Services& services);
void AddGiftsLesson(Services& services);
void AddRefillLessons(Services& services);
void AddBoosterLessons(Services& services);
void AddRoomLessons(Services& services);
