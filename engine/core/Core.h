#pragma once
// Included in every source file of the game, and precompiled once for each library.
#include "engine/core/Event.h"
#include "engine/core/Format.h"
#include "engine/core/Math.h"
#include "engine/core/Owner.h"
#include "engine/core/Random.h"
#include "engine/core/Record.h"
#include "engine/core/Services.h"
#include "engine/core/Task.h"
#include "engine/core/Tween.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <cstring>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>
