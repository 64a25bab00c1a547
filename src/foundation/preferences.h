#pragma once
#include <string>

namespace velmorine {

// Settings and other small values, which Save() stores permanently. If a value is missing or has the wrong type, the
// Get functions return the default.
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

    static void Save();  // writes the settings file if anything has changed
    static void Load();  // reads the settings file again
    // Whether no valid settings file was found, as on the first start. Reset by DeleteAll(), and when Save() writes a
    // file.
    static bool IsFileMissing();
};

}
