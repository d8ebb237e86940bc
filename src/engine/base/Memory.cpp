/*
 * Grows the heap by one large stretch, asks for huge pages there and touches its first part on a
 * detached thread, so the caller need not wait.
 */
#include "engine/base/Memory.h"

#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

#include <cstdint>
#include <cstdlib>
#include <thread>

namespace lamp {

constexpr int piece = 2 << 20, room = 128 * piece;  // addresses only, until they are used
constexpr int soonUsed = 32 * piece;

static uintptr_t GrowHeap() {
    mallopt(M_MMAP_THRESHOLD, 16 * piece);
    mallopt(M_TRIM_THRESHOLD, 2 * room);
    mallopt(M_TOP_PAD, room);
    // volatile keeps the compiler from removing this pair, which is there to make the heap grow by
    // the padding just set.
    void* volatile grows = std::malloc(piece);
    std::free(grows);
    mallopt(M_TOP_PAD, piece);
    // The heap's end rounded down to a whole piece, less 127 pieces: the stretch that is then
    // advised.
    return reinterpret_cast<uintptr_t>(sbrk(0)) / piece * piece - room + piece;
}

void TakeMemoryAhead() {
    const uintptr_t first = GrowHeap();
    madvise(reinterpret_cast<void*>(first), room - piece, MADV_HUGEPAGE);
    std::thread([first] {
        for (uintptr_t at = first; at < first + soonUsed; at += piece)
            madvise(reinterpret_cast<void*>(at), piece, MADV_POPULATE_WRITE);
    }).detach();
}

}  // namespace lamp
