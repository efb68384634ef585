#pragma once
#include "engine/core/Task.h"
#include "engine/draw/Sprite.h"

namespace engine {

// Paints pictures of the same size, back to front, into a single one, and leaves out those that are null. This is for
// pictures that stay on top of each other for long: the single one is drawn faster, and the pages of the others can
// leave the memory. The result lives as long as somebody holds it. It's null if a page doesn't arrive in time.
Task<std::shared_ptr<const Sprite>> MakeCollage(std::vector<const Sprite*> pictures);

} // namespace engine
