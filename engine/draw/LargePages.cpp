#include "engine/draw/LargePages.h"
#include <cerrno>
#include <cstdint>
#include <malloc.h>
#include <new>
#include <sys/mman.h>

static constexpr size_t PageSize = 4096, LargePage = 2 << 20;

void engine::InLargePages(void* memory, size_t size) {
    auto begin = uintptr_t(memory) / PageSize * PageSize;
    size_t whole = size / LargePage * LargePage; // the rest would take more room than it needs
    if (whole) madvise(reinterpret_cast<void*>(begin), whole, MADV_HUGEPAGE);
}

// Software drivers ask for it to hold their textures. Sanitizers have their own.
#if !__has_feature(address_sanitizer)
extern "C" [[gnu::used]] int posix_memalign(void** memory, size_t alignment, size_t size) noexcept {
    *memory = memalign(size < LargePage ? alignment : LargePage, size);
    if (*memory) engine::InLargePages(*memory, size);
    return *memory ? 0 : ENOMEM;
}

void engine::BeginHeapInLargePages() {
    constexpr size_t Room = 24 << 20; // what a start takes
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    void* room = operator new(Room);
    InLargePages(room, Room);
    [[maybe_unused]] static void* volatile above = operator new(1 << 16); // or the system would take back what is free
    operator delete(room);
}
#else
void engine::BeginHeapInLargePages() {}
#endif
