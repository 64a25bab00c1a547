#pragma once
#include <string>

namespace velmorine {

// A persistent key-value store for settings and other small values. Reading is cheap, because all values are kept in
// memory. If a value is missing or has the wrong type, the getters return the default.
class Preferences {
public:
    static int GetInt(const std::string& key, int defaultValue = 0);
    static float GetFloat(const std::string& key, float defaultValue = 0);
    static std::string GetText(const std::string& key, const std::string& defaultValue = "");
    static void SetInt(const std::string& key, int value);
    static void SetFloat(const std::string& key, float value);
    static void SetText(const std::string& key, const std::string& value);
    static bool Has(const std::string& key);
    static void Delete(const std::string& key);
    static void DeleteAll();

    static void Save();       // writes the file atomically if anything has changed
    static void Load();       // reloads the file; the first access does this automatically
    static bool HasNoFile();  // true until a settings file has been read or written, as on the first launch
};

}
