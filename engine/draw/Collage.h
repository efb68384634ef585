#pragma once
#include "engine/core/Task.h"
#include "engine/draw/Sprite.h"

namespace engine {

// Pictures of one size that lie on each other for long become a single one: it is drawn as quickly as any, and their
// own pages can leave the memory. It lives as long as somebody holds it; nothing, when some of them don't come.
Task<std::shared_ptr<const Sprite>> MakeCollage(std::vector<const Sprite*> pictures); // back to front

} // namespace engine
