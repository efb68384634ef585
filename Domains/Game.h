#pragma once
// What every source file of the game's rules sees, precompiled.
#include "engine/core/Core.h"

using namespace engine;
