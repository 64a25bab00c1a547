#pragma once
#include "host/object/scene.h"

namespace velmorine {

// Runs routines for code that has no component of its own. The routines belong to the scene.
struct CoroutineTaskManager {
    // Runs the routine immediately, up to its first wait. The routine ends when it is finished, when it throws (which
    // is logged), or when `cancelled` returns true. Returns null if it has already ended, or if it can't run because
    // there is no scene.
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
