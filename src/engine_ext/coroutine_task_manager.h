#pragma once
#include "host/object/scene.h"

namespace velmorine {

// Runs coroutines for code that isn't part of a component. They stop when the scene is destroyed.
struct CoroutineTaskManager {
    // Starts the coroutine, and stops it when `isCancelled` returns true. Returns null if it has already ended, or if
    // there is no scene.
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
