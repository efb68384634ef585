#pragma once
// Included in every source file of the game's views, precompiled.
#include "Domains/Game.h"
#include "engine/scene/Precompiled.h"
