#include "foundation/event/single_task_helper.h"

#include <map>
#include <mutex>

namespace velmorine {
namespace {

struct Tasks {
    std::mutex mutex;
    std::map<std::string, uint64_t> newest;
    uint64_t last = 0;
};
Tasks& All() {
    static Tasks tasks;
    return tasks;
}

}

CancellableSignal SingleTaskHelper::GenerateSignal(const std::string& taskName,
                                                   CancellableSignal::BooleanFunction funcAdditional) {
    std::lock_guard lock(All().mutex);
    const uint64_t stamp = All().newest[taskName] = ++All().last;
    return CancellableSignal([=] {
        if (funcAdditional && funcAdditional()) return true;
        std::lock_guard lock(All().mutex);
        auto found = All().newest.find(taskName);
        return found == All().newest.end() || found->second != stamp;
    });
}

bool SingleTaskHelper::Cancel(const std::string& taskName) {
    std::lock_guard lock(All().mutex);
    return All().newest.erase(taskName) > 0;
}

void SingleTaskHelper::CancelAll() {
    std::lock_guard lock(All().mutex);
    All().newest.clear();
}

}
