#pragma once
#include "engine/core/Core.h"
#include "engine/scene/Drawable.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Moves.h"
#include "engine/scene/Object.h"
