#pragma once
#include <string>

namespace velmorine {

// The player's settings and small states, by fixed keys. They are held in memory, so a look-up is cheap.
// A value of another kind than the one asked for reads as the default.
class Preferences {
public:
    static int GetInt(const std::string& key, int otherwise = 0);
    static float GetFloat(const std::string& key, float otherwise = 0);
    static std::string GetText(const std::string& key, const std::string& otherwise = "");
    static void SetInt(const std::string& key, int value);
    static void SetFloat(const std::string& key, float value);
    static void SetText(const std::string& key, const std::string& value);
    static bool Has(const std::string& key);
    static void Delete(const std::string& key);
    static void DeleteAll();

    static void Save();    // writes the file if anything changed; the old one stays until the new one is whole
    static void Load();    // anew from the file; happens by itself at the first use
    static bool AreNew();  // there was no file, or none that can be read, and none has been written since
};

}
