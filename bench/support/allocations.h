#pragma once
#include <atomic>

inline std::atomic<long> allocationCount = 0;  // calls to operator new(size_t) in all threads since the program started
