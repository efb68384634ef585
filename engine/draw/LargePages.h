#pragma once
#include <cstddef>

namespace engine {

// The system brings memory in pages of 4 KB, and takes its time for each: more than it takes to copy a picture there.
// In pages of 2 MB it is there at once. For memory that nobody has touched yet.
void InLargePages(void* memory, size_t size);
// The same for all that is made while the program starts: graphics drivers build their shaders in a third of the time.
void BeginHeapInLargePages();

} // namespace engine
