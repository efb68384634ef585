#pragma once
// What most source files of the rules include, precompiled: that halves the time of a build.
#include "Domains/Game.h"

#include "Domains/Data/Core/Observer.h"
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
