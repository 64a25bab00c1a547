#pragma once
#include "foundation/event/cancellable_signal.h"
#include "foundation/file/file_control.h"
#include "host/task/waits.h"

namespace velmorine {

// Coroutines that save or load a JSON file. If `signal` is cancelled while they wait for the next frame, the callback
// isn't called.

template <class T>
host::Routine OnSaveTask(CancellableSignal signal, std::string path, T value, std::function<void()> onSaved = {}) {
    co_await host::NextFrame();
    if (signal.IsCanceled()) co_return;
    FileControl::Save(path, value);  // if saving fails, the error is logged and `onSaved` is still called
    co_await host::NextFrame();
    if (onSaved && !signal.IsCanceled()) onSaved();
}

// Calls `onLoaded` with the contents of the file, or with std::nullopt if the file is missing or invalid.
template <class T>
host::Routine OnLoadTask(CancellableSignal signal, std::string path, std::function<void(std::optional<T>)> onLoaded) {
    if (!FileControl::Exists(path)) co_return onLoaded({});
    co_await host::NextFrame();
    if (!signal.IsCanceled()) onLoaded(FileControl::Load<T>(path));
}

}
