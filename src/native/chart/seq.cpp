/*
 * Hands out ids for charts and sequencers from two bitmask pools that are opened and closed
 * together.
 */
#include "native/chart/seq.h"

#include "native/platform_clock.h"

namespace velmorine::seq {

int seq_open(int contextCapacity, int seqCapacity, int) {
    if (contexts.IsOpened()) return SEQ_ERROR_OPEN_ALREADY;
    contexts.Open(contextCapacity), sequencers.Open(seqCapacity);
    return SEQ_OK;
}

void seq_close() { contexts.Close(), sequencers.Close(); }

uint64_t seq_platform_time_ms() { return static_cast<uint64_t>(PlatformClock::now() * SEQ_TIME_MS_PER_SEC); }

int IdPool::Acquire() {
    if (!IsOpened()) return SEQ_ERROR_OPEN_NOT_OPENED;
    // Takes the lowest free bit: with ids 0 and 2 in use, it sets bit 1 and returns 1.
    for (int id = 0; id < capacity_ && id < 64; ++id)
        if (!(usedIdBits_ >> id & 1)) return usedIdBits_ |= uint64_t{1} << id, id;
    return errorIfFull_;
}

}
