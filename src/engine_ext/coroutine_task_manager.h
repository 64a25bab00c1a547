#pragma once
#include "host/object/scene.h"

namespace velmorine {

// Runs the flows of code that has no scene object of its own, on the scene's central runner.
struct CoroutineTaskManager {
    // The first step runs at once. The task ends by itself, by an error, which is logged, or once `cancelled` says so.
    // Null if it has ended already, or if there is no scene: then nothing of it runs.
    static Ref<host::Job> AddTask(host::Routine routine, std::function<bool()> cancelled = {}) {
        if (!host::Scene::Exists()) return {};
        return host::Scene::Get().routines.Start(std::move(routine), std::move(cancelled));
    }
    static void RemoveTask(const Ref<host::Job>& task) {
        if (task) task->Stop();
    }
    static void ClearTasks() {
        if (host::Scene::Exists()) host::Scene::Get().routines.StopAll();
    }
};

}
