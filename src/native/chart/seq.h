#pragma once
#include <cstdint>

// Error codes and constants for charts, and functions for opening the chart library.
namespace velmorine::seq {

// Results of functions. Negative numbers are errors.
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

enum {  // versions of the chart record format
    SEQ_DATA_LAYOUT_VER_01_00_SEQUENCIAL = 100,
    SEQ_DATA_LAYOUT_VER_01_01_SEQUENCIAL = 101,
    SEQ_DATA_LAYOUT_VER_LAST_SEQUENCIAL = SEQ_DATA_LAYOUT_VER_01_01_SEQUENCIAL,
    SEQ_DATA_LAYOUT_VER_02_00_EDITABLE = 200,
    SEQ_DATA_LAYOUT_VER_02_01_EDITABLE = 201,
    SEQ_DATA_LAYOUT_VER_LAST_EDITABLE = SEQ_DATA_LAYOUT_VER_02_01_EDITABLE,
    SEQ_DATA_LAYOUT_RANGE_START = SEQ_DATA_LAYOUT_VER_01_00_SEQUENCIAL,
    SEQ_DATA_LAYOUT_RANGE_END = SEQ_DATA_LAYOUT_VER_LAST_EDITABLE,
};

// Factors for converting between units of time. "INT" stands for tenths of a millisecond.
constexpr int SEQ_TIME_SEC_PER_MINUTE = 60, SEQ_TIME_MS_PER_MINUTE = 60000, SEQ_TIME_MS_PER_SEC = 1000,
              SEQ_TIME_SEC_TO_INT = 10000;
constexpr double SEQ_TIME_MINUTE_PER_SEC_REAL = 1.0 / SEQ_TIME_SEC_PER_MINUTE,
                 SEQ_TIME_MINUTE_PER_MS_REAL = 1.0 / SEQ_TIME_MS_PER_MINUTE,
                 SEQ_TIME_SEC_PER_MS_REAL = 1.0 / SEQ_TIME_MS_PER_SEC,
                 SEQ_TIME_INT_TO_SEC_REAL = 1.0 / SEQ_TIME_SEC_TO_INT;

// Defaults that apply until a chart sets its own tempo or time signature.
constexpr int SEQ_DEFAULT_BEAT_PER_MINUTE = 120, SEQ_DEFAULT_BEAT_PER_MEASURE = 4;

// Sets how many charts and sequencers can be open at once, up to 64 each; `streamCapacity` is ignored.
int seq_open(int contextCapacity, int seqCapacity, int streamCapacity);
void seq_close();
uint64_t seq_platform_time_ms();  // milliseconds on a clock that never goes backwards

class IdPool {
public:
    IdPool(int errorIfFull) : errorIfFull_(errorIfFull) {}
    void Open(int capacity) { capacity_ = capacity, usedIdBits_ = 0; }
    void Close() { capacity_ = -1; }
    bool IsOpened() const { return capacity_ >= 0; }
    int Acquire();  // returns a free id, or a negative error code if there is none
    void Release(int id) { usedIdBits_ &= ~(uint64_t{1} << id); }

private:
    int errorIfFull_, capacity_ = -1;
    uint64_t usedIdBits_ = 0;
};
inline IdPool contexts{SEQ_ERROR_CONTEXT_FULL}, sequencers{SEQ_ERROR_SEQUENCER_FULL};

}
