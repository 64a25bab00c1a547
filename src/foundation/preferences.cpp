#include "foundation/preferences.h"

#include "foundation/file/storage.h"
#include "foundation/folders.h"
#include "foundation/log.h"

#include <nlohmann/json.hpp>

#include <filesystem>
#include <fstream>

namespace velmorine {
namespace {

struct Store {
    nlohmann::json values = nlohmann::json::object();
    bool hasChanged = false, isFileMissing = false;
};

std::string FilePath() { return Folders::persistent + "preferences.json"; }

Store ReadStore() {
    Store store;
    store.isFileMissing = !io::Storage::Exists(FilePath());
    if (store.isFileMissing) return store;
    std::ifstream stream(FilePath());
    auto parsedValues = nlohmann::json::parse(stream, nullptr, false);
    if (parsedValues.is_object()) {
        store.values = std::move(parsedValues);
        return store;
    }
    store.isFileMissing = true;
    const std::string damagedPath = FilePath() + ".damaged";
    Log("{} is damaged: all settings are reset to their defaults, and the file is renamed to {}", FilePath(),
        damagedPath);
    std::error_code ignored;
    std::filesystem::rename(FilePath(), damagedPath, ignored);
    return store;
}

Store& CurrentStore() {
    static Store store = ReadStore();
    return store;
}

template <class T> T Get(const std::string& key, T defaultValue, bool (nlohmann::json::*hasType)() const noexcept) {
    auto found = CurrentStore().values.find(key);
    return found != CurrentStore().values.end() && ((*found).*hasType)() ? found->get<T>() : defaultValue;
}

template <class T> void Set(const std::string& key, const T& value) {
    auto& storedValue = CurrentStore().values[key];
    if (storedValue == nlohmann::json(value)) return;
    storedValue = value;
    CurrentStore().hasChanged = true;
}

}

int Preferences::GetInt(const std::string& key, int defaultValue) {
    return Get(key, defaultValue, &nlohmann::json::is_number_integer);
}
float Preferences::GetFloat(const std::string& key, float defaultValue) {
    return Get(key, defaultValue, &nlohmann::json::is_number_float);
}
std::string Preferences::GetText(const std::string& key, const std::string& defaultValue) {
    return Get(key, defaultValue, &nlohmann::json::is_string);
}
void Preferences::SetInt(const std::string& key, int value) { Set(key, value); }
void Preferences::SetFloat(const std::string& key, float value) { Set(key, value); }
void Preferences::SetText(const std::string& key, const std::string& value) { Set(key, value); }
bool Preferences::Has(const std::string& key) { return CurrentStore().values.contains(key); }
void Preferences::Delete(const std::string& key) { CurrentStore().hasChanged |= CurrentStore().values.erase(key) > 0; }
void Preferences::DeleteAll() { CurrentStore() = {.values = nlohmann::json::object(), .hasChanged = true}; }
void Preferences::Load() { CurrentStore() = ReadStore(); }
bool Preferences::IsFileMissing() { return CurrentStore().isFileMissing; }

void Preferences::Save() {
    if (!CurrentStore().hasChanged) return;
    // Replaces invalid UTF-8. Otherwise, dump() would throw an exception, and nothing would be saved.
    const std::string text = CurrentStore().values.dump(1, ' ', false, nlohmann::json::error_handler_t::replace);
    if (io::Storage::WriteDurably(FilePath(), text) != io::Storage::OK)
        return Log("can't save the settings to {}", FilePath());
    CurrentStore().hasChanged = CurrentStore().isFileMissing = false;
}

}
