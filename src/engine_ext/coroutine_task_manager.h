#pragma once
#include "host/object/scene.h"

namespace velmorine {

// Runs coroutines for code that isn't part of a component. They stop when the scene is destroyed.
struct CoroutineTaskManager {
    // Runs the routine immediately, up to its first wait. The routine ends when it finishes, throws (which is logged),
    // or `cancelled` returns true. Returns null if the routine has already ended, or if there is no scene to run it.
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
