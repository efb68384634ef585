#pragma once
// What every source file of the game's views sees, precompiled.
#include "Domains/Game.h"
#include "engine/scene/Precompiled.h"
