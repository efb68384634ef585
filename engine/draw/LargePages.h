#pragma once
#include <cstddef>

namespace engine {

// The system provides memory in pages of 4 KB when it's first used, and that takes longer than copying a picture there.
// This function asks for pages of 2 MB, which are much faster. Call it before the memory is used.
void InLargePages(void* memory, size_t size);
// The same for everything that is allocated while the program starts. Graphics drivers then build their shaders in a
// third of the time.
void BeginHeapInLargePages();

} // namespace engine
