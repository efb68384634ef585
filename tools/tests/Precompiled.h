#pragma once
#include "engine/core/Core.h"

#define DOCTEST_CONFIG_SUPER_FAST_ASSERTS
#include <doctest/doctest.h>

template <> struct doctest::StringMaker<const char*> { // or a failed case tells an address
    static String convert(const char* text) { return text; }
};

#include "Domains/Precompiled.h"
