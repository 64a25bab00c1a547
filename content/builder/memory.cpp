#include "memory.h"

#include <algorithm>
#include <condition_variable>
#include <fstream>
#include <mutex>
#include <string>

namespace velmorine::content {

static std::mutex mutex;
static std::condition_variable memoryReleased;
static int reservedMegabytes = 0;

// Returns the memory budget shared by all jobs: at most 2 GB, and less than half of the available memory, because the
// game may be compiled at the same time.
static int MemoryBudgetMegabytes() {
    static const int megabytes = [] {
        std::ifstream file("/proc/meminfo");
        for (std::string line; std::getline(file, line);)
            if (line.starts_with("MemAvailable:"))
                return int(std::min(2000., std::stod(line.substr(13)) / 1024 * 0.45));
        return 2000;
    }();
    return megabytes;
}

MemoryReservation::MemoryReservation(int megabytes) : megabytes_(megabytes) {
    std::unique_lock lock(mutex);
    memoryReleased.wait(
        lock, [&] { return reservedMegabytes == 0 || reservedMegabytes + megabytes <= MemoryBudgetMegabytes(); });
    reservedMegabytes += megabytes;
}

MemoryReservation::~MemoryReservation() { Resize(0); }

bool MemoryReservation::Resize(int megabytes) {
    const std::lock_guard lock(mutex);
    const int addedMegabytes = megabytes - megabytes_;
    if (addedMegabytes > 0 && reservedMegabytes + addedMegabytes > MemoryBudgetMegabytes()) return false;
    reservedMegabytes += addedMegabytes, megabytes_ = megabytes;
    memoryReleased.notify_all();
    return true;
}

}
