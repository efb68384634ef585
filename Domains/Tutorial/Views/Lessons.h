#pragma once

// One line for each group of lessons. The order is that in which they are asked whether their moment has come.
void AddMergeLessons(Services& services);
void AddCaseLessons(Services& services);
void AddTaskLessons(Services& services);
void AddGiftsLesson(Services& services);
void AddRefillLessons(Services& services);
void AddBoosterLessons(Services& services);
void AddRoomLessons(Services& services);
