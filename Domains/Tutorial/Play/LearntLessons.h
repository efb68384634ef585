#pragma once
#include "Domains/Game.h"

// As if the player had learnt every lesson but these. The scene has to be entered anew.
void LearnAllLessons(const std::set<std::string>& without = {});
std::set<std::string> AllLessons();
std::set<std::string> OpenLessons();
