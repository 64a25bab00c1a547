#pragma once
#include <cstdint>

// Charts and the cursors that play them take a place each, from those that the framework's start makes.
namespace velmorine::seq {

// A result is an id or another answer from 0 on, or an error.
enum {
    SEQ_OK = 0,
    SEQ_WARNING = 100000,
    SEQ_INVALID = -1,
    SEQ_FAILED = -1,
    SEQ_ERROR_OPEN_NOT_OPENED = -101,
    SEQ_ERROR_OPEN_ALREADY = -102,
    SEQ_ERROR_CONTEXT_NOT_OPENED = -201,
    SEQ_ERROR_SEQUENCER_FULL = -203,
    SEQ_ERROR_CONTEXT_FULL = -205,
    SEQ_ERROR_STREAM_CANNOT_OPEN = -308,
    SEQ_ERROR_DATA_BAD_FILE = -401,
};

constexpr bool seq_is_ok(int result) { return result >= SEQ_OK; }
constexpr bool seq_is_error(int result) { return result < SEQ_OK; }
constexpr bool seq_is_warning(int result) { return result >= SEQ_WARNING; }

enum { SEQ_STATE_STOP = 0, SEQ_STATE_PLAYING = 1, SEQ_STATE_PAUSED = 2 };

enum {  // versions of a chart's records
    SEQ_DATA_LAYOUT_VER_01_00_SEQUENCIAL = 100,
    SEQ_DATA_LAYOUT_VER_01_01_SEQUENCIAL = 101,
    SEQ_DATA_LAYOUT_VER_LAST_SEQUENCIAL = SEQ_DATA_LAYOUT_VER_01_01_SEQUENCIAL,
    SEQ_DATA_LAYOUT_VER_02_00_EDITABLE = 200,
    SEQ_DATA_LAYOUT_VER_02_01_EDITABLE = 201,
    SEQ_DATA_LAYOUT_VER_LAST_EDITABLE = SEQ_DATA_LAYOUT_VER_02_01_EDITABLE,
    SEQ_DATA_LAYOUT_RANGE_START = SEQ_DATA_LAYOUT_VER_01_00_SEQUENCIAL,
    SEQ_DATA_LAYOUT_RANGE_END = SEQ_DATA_LAYOUT_VER_LAST_EDITABLE,
};

// Units of time, and the way back for those that are no whole numbers. An INT counts tenths of a millisecond.
constexpr int SEQ_TIME_SEC_PER_MINUTE = 60, SEQ_TIME_MS_PER_MINUTE = 60000, SEQ_TIME_MS_PER_SEC = 1000,
              SEQ_TIME_SEC_TO_INT = 10000;
constexpr double SEQ_TIME_MINUTE_PER_SEC_REAL = 1.0 / SEQ_TIME_SEC_PER_MINUTE,
                 SEQ_TIME_MINUTE_PER_MS_REAL = 1.0 / SEQ_TIME_MS_PER_MINUTE,
                 SEQ_TIME_SEC_PER_MS_REAL = 1.0 / SEQ_TIME_MS_PER_SEC,
                 SEQ_TIME_INT_TO_SEC_REAL = 1.0 / SEQ_TIME_SEC_TO_INT;

// Of a chart that doesn't tell.
constexpr int SEQ_DEFAULT_BEAT_PER_MINUTE = 120, SEQ_DEFAULT_BEAT_PER_MEASURE = 4;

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
