#pragma once
#include "Domains/Game.h"

// Marks all lessons as learnt, except for these. Takes effect when the scene opens again.
void LearnAllLessons(const std::set<std::string>& without = {});
std::set<std::string> AllLessons();
std::set<std::string> OpenLessons();
