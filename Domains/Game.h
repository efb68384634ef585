#pragma once
// Included in every source file of the game's rules, precompiled.
#include "engine/core/Core.h"

using namespace engine;
