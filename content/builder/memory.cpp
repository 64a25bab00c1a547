#include "memory.h"

#include <algorithm>
#include <condition_variable>
#include <fstream>
#include <mutex>
#include <string>

namespace velmorine::content {

static std::mutex mutex;
static std::condition_variable freed;
static int taken = 0;

// Less than half of the available memory, because the game may be compiled at the same time. 2 GB keep 8 cores busy.
static int Most() {
    static const int most = [] {
        std::ifstream file("/proc/meminfo");
        for (std::string line; std::getline(file, line);)
            if (line.starts_with("MemAvailable:"))
                return int(std::min(2000., std::stod(line.substr(13)) / 1024 * 0.45));
        return 2000;
    }();
    return most;
}

Memory::Memory(int megabytes) : held_(megabytes) {
    std::unique_lock lock(mutex);
    freed.wait(lock, [&] { return taken == 0 || taken + megabytes <= Most(); });
    taken += megabytes;
}

Memory::~Memory() { Change(0); }

bool Memory::Change(int megabytes) {
    const std::lock_guard lock(mutex);
    const int more = megabytes - held_;
    if (more > 0 && taken + more > Most()) return false;
    taken += more, held_ = megabytes;
    freed.notify_all();
    return true;
}

}
