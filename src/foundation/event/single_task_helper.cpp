/*
 * Lets a new signal for a task name outdate the earlier ones. A shared map holds the latest ID for
 * each name, and a signal compares its own ID with that entry whenever it is polled. Cancelling
 * therefore only changes or erases an entry under the mutex.
 */
#include "foundation/event/single_task_helper.h"

#include <map>
#include <mutex>

namespace velmorine {
namespace {

struct TaskRegistry {
    std::mutex mutex;
    std::map<std::string, uint64_t> latestSignalIds;
    uint64_t lastSignalId = 0;
};
TaskRegistry& Registry() {
    static TaskRegistry registry;
    return registry;
}

}

CancellableSignal SingleTaskHelper::GenerateSignal(const std::string& taskName,
                                                   CancellableSignal::BooleanFunction funcAdditional) {
    std::lock_guard lock(Registry().mutex);
    // IDs aren't reused, so an old signal stays cancelled when its name is erased and registered
    // again: signal 1 then finds 2.
    const uint64_t signalId = Registry().latestSignalIds[taskName] = ++Registry().lastSignalId;
    return CancellableSignal([=] {
        // Runs before locking, because a function that calls this class would otherwise deadlock.
        if (funcAdditional && funcAdditional()) return true;
        std::lock_guard lock(Registry().mutex);
        auto found = Registry().latestSignalIds.find(taskName);
        return found == Registry().latestSignalIds.end() || found->second != signalId;
    });
}

bool SingleTaskHelper::Cancel(const std::string& taskName) {
    std::lock_guard lock(Registry().mutex);
    return Registry().latestSignalIds.erase(taskName) > 0;
}

void SingleTaskHelper::CancelAll() {
    std::lock_guard lock(Registry().mutex);
    Registry().latestSignalIds.clear();
}

}
