#pragma once
#include "engine_ext/background.h"
#include "engine_ext/coroutine_task_manager.h"
#include "foundation/event/cancellable_signal.h"
#include "host/task/waits.h"
#include "records/read_rows.h"
#include "records/storage/storage.h"

// Opens a master data table from a JSON array, replacing its previous rows:
//     OpenStorage<int16_t, NationData>(text);
// If the text is invalid, the table is opened without rows.
namespace velmorine::opening {

enum class OPEN_STORAGE_ASYNC_RESULT { Ok, Except };

template <class K, class V> bool OpenStorage(std::string_view jsonText) {  // false if the text is invalid
    using Table = network::Storage<K, V>;
    auto rows = ReadRows<V>(Table::CLASSNAME(), jsonText);
    const bool isValid = rows.has_value();
    Table::Open(isValid ? std::move(*rows) : std::vector<V>(), "Asset");
    return isValid;
}

using StorageCallback = std::function<void(OPEN_STORAGE_ASYNC_RESULT result)>;

template <class K, class V>
host::Routine OnOpenStorageAsync(CancellableSignal signal, std::string jsonText, StorageCallback callback) {
    using Table = network::Storage<K, V>;
    std::optional<std::vector<V>> rows(std::in_place);
    if (!jsonText.empty()) rows = co_await Background([&] { return ReadRows<V>(Table::CLASSNAME(), jsonText); });
    const auto result = rows ? OPEN_STORAGE_ASYNC_RESULT::Ok : OPEN_STORAGE_ASYNC_RESULT::Except;
    co_await host::NextFrame();
    if (signal.IsCanceled()) co_return;
    Table::Open(rows ? std::move(*rows) : std::vector<V>(), "Asset");
    co_await host::NextFrame();
    if (!signal.IsCanceled() && callback) callback(result);
}

// Like OpenStorage(), but parses the text on another thread and spreads the work over several frames to avoid
// stuttering. An empty text is valid, and results in an empty table. After a cancellation, `callback` isn't called.
template <class K, class V>
void OpenStorageAsync(CancellableSignal signal, std::string jsonText, StorageCallback callback) {
    CoroutineTaskManager::AddTask(
        OnOpenStorageAsync<K, V>(std::move(signal), std::move(jsonText), std::move(callback)));
}

}
