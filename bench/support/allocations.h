#pragma once
#include <atomic>

inline std::atomic<long> allocations = 0;  // on the heap, by all threads, since the program began
