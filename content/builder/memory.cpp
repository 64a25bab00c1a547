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

// Less than half of the available memory, because the game may be compiled at the same time. 2 GB is enough for 8
// cores.
static int Most() {
    static const int megabytes = [] {
        std::ifstream file("/proc/meminfo");
        for (std::string line; std::getline(file, line);)
            if (line.starts_with("MemAvailable:"))
                return int(std::min(2000., std::stod(line.substr(13)) / 1024 * 0.45));
        return 2000;
    }();
    return megabytes;
}

Memory::Memory(int megabytes) : megabytes_(megabytes) {
    std::unique_lock lock(mutex);
    freed.wait(lock, [&] { return taken == 0 || taken + megabytes <= Most(); });
    taken += megabytes;
}

Memory::~Memory() { Change(0); }

bool Memory::Change(int megabytes) {
    const std::lock_guard lock(mutex);
    const int added = megabytes - megabytes_;
    if (added > 0 && taken + added > Most()) return false;
    taken += added, megabytes_ = megabytes;
    freed.notify_all();
    return true;
}

}
