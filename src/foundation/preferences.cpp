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
    bool changed = false, isNew = false;
};

std::string File() { return Folders::persistent + "preferences.json"; }

Store Read() {
    Store store;
    store.isNew = !io::Storage::Exists(File());
    if (store.isNew) return store;
    std::ifstream stream(File());
    auto values = nlohmann::json::parse(stream, nullptr, false);
    if (values.is_object()) {
        store.values = std::move(values);
        return store;
    }
    store.isNew = true;
    const std::string aside = File() + ".damaged";
    Log("{} is damaged: all settings are reset to their defaults, and the file is renamed to {}", File(), aside);
    std::error_code ignored;
    std::filesystem::rename(File(), aside, ignored);
    return store;
}

Store& Values() {
    static Store store = Read();
    return store;
}

template <class T> T Get(const std::string& key, T otherwise, bool (nlohmann::json::*is)() const noexcept) {
    auto found = Values().values.find(key);
    return found != Values().values.end() && ((*found).*is)() ? found->get<T>() : otherwise;
}

template <class T> void Set(const std::string& key, const T& value) {
    auto& kept = Values().values[key];
    if (kept == nlohmann::json(value)) return;
    kept = value;
    Values().changed = true;
}

}

int Preferences::GetInt(const std::string& key, int otherwise) {
    return Get(key, otherwise, &nlohmann::json::is_number_integer);
}
float Preferences::GetFloat(const std::string& key, float otherwise) {
    return Get(key, otherwise, &nlohmann::json::is_number_float);
}
std::string Preferences::GetText(const std::string& key, const std::string& otherwise) {
    return Get(key, otherwise, &nlohmann::json::is_string);
}
void Preferences::SetInt(const std::string& key, int value) { Set(key, value); }
void Preferences::SetFloat(const std::string& key, float value) { Set(key, value); }
void Preferences::SetText(const std::string& key, const std::string& value) { Set(key, value); }
bool Preferences::Has(const std::string& key) { return Values().values.contains(key); }
void Preferences::Delete(const std::string& key) { Values().changed |= Values().values.erase(key) > 0; }
void Preferences::DeleteAll() { Values() = {.values = nlohmann::json::object(), .changed = true}; }
void Preferences::Load() { Values() = Read(); }
bool Preferences::AreNew() { return Values().isNew; }

void Preferences::Save() {
    if (!Values().changed) return;
    // External text may contain invalid UTF-8, which must not prevent the settings from being saved.
    const std::string text = Values().values.dump(1, ' ', false, nlohmann::json::error_handler_t::replace);
    if (io::Storage::WriteLasting(File(), text) != io::Storage::OK) return Log("can't save the settings to {}", File());
    Values().changed = Values().isNew = false;
}

}
