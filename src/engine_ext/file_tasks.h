#pragma once
#include "foundation/event/cancellable_signal.h"
#include "foundation/file/file_control.h"
#include "host/task/waits.h"

namespace velmorine {

// Routines that save or load a JSON file in a later frame. If cancelled, they don't invoke the callback.

template <class T>
host::Routine OnSaveTask(CancellableSignal signal, std::string path, T value, std::function<void()> callback = {}) {
    co_await host::NextFrame();
    if (signal.IsCanceled()) co_return;
    FileControl::Save(path, value);  // errors are only logged
    co_await host::NextFrame();
    if (callback && !signal.IsCanceled()) callback();
}

// Loads the file and passes its contents to the callback, or std::nullopt if the file is invalid or missing. If it is
// missing, the callback is invoked immediately.
template <class T>
host::Routine OnLoadTask(CancellableSignal signal, std::string path, std::function<void(std::optional<T>)> callback) {
    if (!FileControl::Exists(path)) co_return callback({});
    co_await host::NextFrame();
    if (!signal.IsCanceled()) callback(FileControl::Load<T>(path));
}

}
