#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace velmorine {

// A map as JSON keeps it: two lists of equal length. As `Serialization<T>` a plain list.
template <class K, class V = void> struct Serialization {
    std::vector<K> keys;
    std::vector<V> values;

    Serialization() = default;
    explicit Serialization(const std::map<K, V>& target) {
        for (auto& [key, value] : target) keys.push_back(key), values.push_back(value);
    }
    std::map<K, V> ToDictionary() const {  // what has no partner is left out, and the last of equal keys counts
        std::map<K, V> target;
        for (size_t i = 0; i < keys.size() && i < values.size(); ++i) target[keys[i]] = values[i];
        return target;
    }
    static void Fields(auto& f) { f("keys", &Serialization::keys), f("values", &Serialization::values); }
};
template <class T> struct Serialization<T, void> {
    std::vector<T> target;
    static void Fields(auto& f) { f("target", &Serialization::target); }
};

namespace MiscUtility {

// Whole numbers as a text for the preferences: Base64 of an MS-NRBF message.
std::string Serialize(const std::vector<int32_t>& numbers);
std::vector<int32_t> Deserialize(std::string_view text);  // empty if the text is damaged

inline std::string_view GetOSString() { return "a"; }  // the letter of the platform

// Fills the placeholders for the language ("ko", "en", "ja") and the platform.
std::string ReplaceURL(std::string_view url, std::string_view languageCode);

}
}
