#pragma once
#include <cstdint>

// Charts and the cursors that play them take a place each, from those that the framework's start makes.
namespace velmorine::seq {

enum {
    SEQ_OK = 0,
    SEQ_ERROR_OPEN_NOT_OPENED = -101,
    SEQ_ERROR_OPEN_ALREADY = -102,
    SEQ_ERROR_CONTEXT_NOT_OPENED = -201,
    SEQ_ERROR_SEQUENCER_FULL = -203,
    SEQ_ERROR_CONTEXT_FULL = -205,
    SEQ_ERROR_STREAM_CANNOT_OPEN = -308,
    SEQ_ERROR_DATA_BAD_FILE = -401,
};

enum { SEQ_STATE_STOP = 0, SEQ_STATE_PLAYING = 1, SEQ_STATE_PAUSED = 2 };

int seq_open(int contextCapacity, int seqCapacity, int streamCapacity);  // files need no place of their own
void seq_close();
uint64_t seq_platform_time_ms();  // monotonic, whatever happens to the device's date

class Places {
public:
    Places(int full) : full_(full) {}
    void Open(int capacity) { capacity_ = capacity, taken_ = 0; }
    void Close() { capacity_ = -1; }
    bool IsOpened() const { return capacity_ >= 0; }
    int Take();  // an id from 0, or an error
    void GiveBack(int id) { taken_ &= ~(uint64_t{1} << id); }

private:
    int full_, capacity_ = -1;
    uint64_t taken_ = 0;
};
inline Places contexts{SEQ_ERROR_CONTEXT_FULL}, sequencers{SEQ_ERROR_SEQUENCER_FULL};

}
