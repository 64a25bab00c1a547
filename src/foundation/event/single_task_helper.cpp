#include "foundation/event/single_task_helper.h"

#include <map>
#include <mutex>

namespace velmorine {
namespace {

struct TaskRegistry {
    std::mutex mutex;
    std::map<std::string, uint64_t> newestIds;
    uint64_t lastId = 0;
};
TaskRegistry& Registry() {
    static TaskRegistry registry;
    return registry;
}

}

CancellableSignal SingleTaskHelper::GenerateSignal(const std::string& taskName,
                                                   CancellableSignal::BooleanFunction funcAdditional) {
    std::lock_guard lock(Registry().mutex);
    const uint64_t id = Registry().newestIds[taskName] = ++Registry().lastId;
    return CancellableSignal([=] {
        if (funcAdditional && funcAdditional()) return true;
        std::lock_guard lock(Registry().mutex);
        auto found = Registry().newestIds.find(taskName);
        return found == Registry().newestIds.end() || found->second != id;
    });
}

bool SingleTaskHelper::Cancel(const std::string& taskName) {
    std::lock_guard lock(Registry().mutex);
    return Registry().newestIds.erase(taskName) > 0;
}

void SingleTaskHelper::CancelAll() {
    std::lock_guard lock(Registry().mutex);
    Registry().newestIds.clear();
}

}
