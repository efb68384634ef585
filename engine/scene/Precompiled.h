#pragma once
#include "engine/core/Core.h"
