#pragma once
#include <atomic>

inline std::atomic<long> allocations = 0;  // heap allocations of all threads since the program started
