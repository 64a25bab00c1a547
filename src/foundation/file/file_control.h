#pragma once
#include "foundation/fields.h"

#include <optional>

namespace velmorine {

// Reads and writes text and JSON files of the game. Logs a message if reading or writing fails.
struct FileControl {
    static bool WriteAllText(const std::string& path, std::string_view text);  // adds a byte order mark
    static std::optional<std::string> ReadAllText(const std::string& path);
    static bool Exists(const std::string& path);
    static bool Delete(const std::string& path);

    template <class T> static bool Save(const std::string& path, const T& value) {
        // The const_cast is safe, because SaveValue only reads the value.
        return SaveValue(path, ValueOf(const_cast<T&>(value)));
    }
    // Returns std::nullopt if there is no valid file. A missing file isn't logged.
    template <class T> static std::optional<T> Load(const std::string& path) {
        T value;
        return LoadValue(path, ValueOf(value)) ? std::optional(std::move(value)) : std::nullopt;
    }

private:
    static bool SaveValue(const std::string& path, Value value);
    static bool LoadValue(const std::string& path, Value value);
};

}
