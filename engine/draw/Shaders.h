#pragma once
#include "engine/draw/DrawList.h"

namespace engine {

// One small program for each kind of quad. Software drivers are much faster with programs that only multiply. So
// colours are already multiplied by their alpha, and the common kinds do nothing else.
std::string VertexShader(DrawList::Kind kind, bool soft);
std::string FragmentShader(DrawList::Kind kind, bool soft);

} // namespace engine
