#pragma once
#include <string>

namespace velmorine {

// The player's settings and other small values, stored by key. They are kept in memory, so reading them is cheap. If a
// value is missing or has the wrong type, the default is returned.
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

    static void Save();       // writes the file if anything has changed; never leaves it half-written
    static void Load();       // reads the file again; the first access does this automatically
    static bool HasNoFile();  // whether there was no readable file, and none has been written since
};

}
