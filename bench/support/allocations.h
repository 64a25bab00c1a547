#pragma once
#include <atomic>

inline std::atomic<long> allocations = 0;  // calls to operator new(size_t) in all threads since the program started
