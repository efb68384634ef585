#pragma once
// Headers that most source files of the rules need. Precompiling them halves the time of a build.
#include "Domains/Game.h"

#include "Domains/Data/Core/Observer.h"
#include "Domains/Data/Items/Interfaces/IItemsDataProvider.h"
