#pragma once
#include "engine/core/Core.h"

#define DOCTEST_CONFIG_SUPER_FAST_ASSERTS
#include <doctest/doctest.h>

#include "Domains/Precompiled.h"
