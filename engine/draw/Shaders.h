#pragma once
#include "engine/draw/DrawList.h"

namespace engine {

// One small program for each kind of quad. Software drivers have a much faster way for a program that does nothing but
// multiply, so colours come ready multiplied and the common kinds do no more than that.
std::string VertexShader(DrawList::Kind kind, bool soft);
std::string FragmentShader(DrawList::Kind kind, bool soft);

} // namespace engine
