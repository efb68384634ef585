#include "engine/draw/LargePages.h"
#include <cerrno>
#include <cstdint>
#include <malloc.h>
#include <new>
#include <sys/mman.h>

static constexpr size_t PageSize = 4096, LargePage = 2 << 20;

void engine::InLargePages(void* memory, size_t size) {
    auto begin = uintptr_t(memory) / PageSize * PageSize;
    size_t whole = size / LargePage * LargePage; // a large page for the rest would waste memory
    if (whole) madvise(reinterpret_cast<void*>(begin), whole, MADV_HUGEPAGE);
}

// Software drivers call this function to get memory for their textures. Sanitizers have their own version.
#if !__has_feature(address_sanitizer)
extern "C" [[gnu::used]] int posix_memalign(void** memory, size_t alignment, size_t size) noexcept {
    *memory = memalign(size < LargePage ? alignment : LargePage, size);
    if (*memory) engine::InLargePages(*memory, size);
    return *memory ? 0 : ENOMEM;
}

void engine::BeginHeapInLargePages() {
    constexpr size_t Room = 24 << 20; // what the game needs at its start
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    void* room = operator new(Room);
    InLargePages(room, Room);
    // Without this, the system would take back the room when it's free.
    [[maybe_unused]] static void* volatile above = operator new(1 << 16);
    operator delete(room);
}
#else
void engine::BeginHeapInLargePages() {}
#endif
