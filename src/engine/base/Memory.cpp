#include "engine/base/Memory.h"

#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

#include <cstdint>
#include <cstdlib>

namespace lamp {

void TakeMemoryInLargePieces() {
    constexpr int piece = 2 << 20, room = 128 * piece;  // addresses only, until they are used
    mallopt(M_MMAP_THRESHOLD, 16 * piece);
    mallopt(M_TRIM_THRESHOLD, 2 * room);
    mallopt(M_TOP_PAD, room);
    void* volatile grows = std::malloc(piece);
    std::free(grows);
    mallopt(M_TOP_PAD, piece);
    const auto end = reinterpret_cast<uintptr_t>(sbrk(0)) / piece * piece;
    madvise(reinterpret_cast<void*>(end - room + piece), room - piece, MADV_HUGEPAGE);
}

}  // namespace lamp
