#pragma once
#include "foundation/event/cancellable_signal.h"
#include "foundation/file/file_control.h"
#include "host/task/waits.h"

namespace velmorine {

// Coroutines that save or load a JSON file. If `signal` is cancelled in the meantime, `callback` isn't called.

template <class T>
host::Routine OnSaveTask(CancellableSignal signal, std::string path, T value, std::function<void()> callback = {}) {
    co_await host::NextFrame();
    if (signal.IsCanceled()) co_return;
    FileControl::Save(path, value);  // if saving fails, the error is logged and `callback` is still called
    co_await host::NextFrame();
    if (callback && !signal.IsCanceled()) callback();
}

// Calls `callback` with the contents of the file, or with std::nullopt if the file is missing or invalid.
template <class T>
host::Routine OnLoadTask(CancellableSignal signal, std::string path, std::function<void(std::optional<T>)> callback) {
    if (!FileControl::Exists(path)) co_return callback({});
    co_await host::NextFrame();
    if (!signal.IsCanceled()) callback(FileControl::Load<T>(path));
}

}
