// Memory that is given back is spoiled, and rests for a while before anything else gets it. So whoever still refers to
// something that is gone, as a routine may after a wait, doesn't find it as it was: a script or a random life crashes,
// and doesn't only do so on some other day. The sanitizers do the same, and tell the place.
#include <malloc.h>

#include <array>
#include <atomic>
#include <cstdlib>
#include <cstring>

#if !__has_feature(address_sanitizer)

static void retire(void* memory) {
    constexpr size_t largest = 4096;  // bytes; a picture isn't what a routine refers to
    static std::array<std::atomic<void*>, 1 << 15> resting;
    static std::atomic<size_t> next;
    const size_t size = malloc_usable_size(memory);  // 0 for none
    if (size > largest) return std::free(memory);
    if (!memory) return;
    std::memset(memory, 0xA5, size);
    std::free(resting[next++ % resting.size()].exchange(memory));
}

void operator delete(void* memory) noexcept { retire(memory); }
void operator delete(void* memory, size_t) noexcept { retire(memory); }

#endif
