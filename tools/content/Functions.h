#pragma once
#include "tools/content/Expression.h"

// The functions that drawings may call between braces.
Value CallFunction(const std::string& name, const std::vector<Value>& values, SvgDefinitions& definitions);
