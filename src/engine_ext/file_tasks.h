#pragma once
#include "foundation/event/cancellable_signal.h"
#include "foundation/file/file_control.h"
#include "host/task/waits.h"

namespace velmorine {

// Tasks that save and load a JSON file without holding up one frame with all of it. A cancelled one calls nobody back.

template <class T>
host::Routine OnSaveTask(CancellableSignal signal, std::string path, T value, std::function<void()> callback = {}) {
    co_await host::NextFrame();
    if (signal.IsCanceled()) co_return;
    FileControl::Save(path, value);  // logs if it fails: the game goes on without
    co_await host::NextFrame();
    if (callback && !signal.IsCanceled()) callback();
}

// Without a file, or with one that holds no T, the callback gets none; in the first case at once.
template <class T>
host::Routine OnLoadTask(CancellableSignal signal, std::string path, std::function<void(std::optional<T>)> callback) {
    if (!FileControl::Exists(path)) co_return callback({});
    co_await host::NextFrame();
    if (!signal.IsCanceled()) callback(FileControl::Load<T>(path));
}

}
