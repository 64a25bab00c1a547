#pragma once
#include "host/object/scene.h"

namespace velmorine {

// Runs coroutines that aren't tied to a component, so they continue when the game opens another screen.
struct CoroutineTaskManager {
    // Starts a coroutine, which is stopped once `isCancelled` returns true. Returns null if the coroutine has already
    // ended or couldn't be started.
    static Ref<host::Job> AddTask(host::Routine routine, std::function<bool()> isCancelled = {}) {
        if (!host::Scene::Exists()) return {};
        return host::Scene::Get().routines.Start(std::move(routine), std::move(isCancelled));
    }
    static void RemoveTask(const Ref<host::Job>& task) {
        if (task) task->Stop();
    }
    static void ClearTasks() {
        if (host::Scene::Exists()) host::Scene::Get().routines.StopAll();
    }
};

}
