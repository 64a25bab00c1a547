#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace velmorine {

// Represents a map in JSON as a list of keys and a list of values.
template <class K, class V = void> struct Serialization {
    std::vector<K> keys;
    std::vector<V> values;

    Serialization() = default;
    explicit Serialization(const std::map<K, V>& target) {
        for (auto& [key, value] : target) keys.push_back(key), values.push_back(value);
    }
    std::map<K, V> ToDictionary() const {  // if a key occurs twice, its last value is used
        std::map<K, V> dictionary;
        for (size_t i = 0; i < keys.size() && i < values.size(); ++i) dictionary[keys[i]] = values[i];
        return dictionary;
    }
    static void VisitFields(auto& visit) {
        visit("keys", &Serialization::keys), visit("values", &Serialization::values);
    }
};
template <class T> struct Serialization<T, void> {
    std::vector<T> target;
    static void VisitFields(auto& visit) { visit("target", &Serialization::target); }
};

namespace MiscUtility {

// Converts numbers to text, for example to store them in Preferences.
std::string Serialize(const std::vector<int32_t>& numbers);
std::vector<int32_t> Deserialize(std::string_view text);  // returns an empty list if the text is invalid

inline std::string_view GetOSString() { return "a"; }  // identifies the platform in URLs

// Replaces the placeholders for the language and the platform in a URL. `languageCode` is "ko", "en" or "ja".
std::string ReplaceURL(std::string_view url, std::string_view languageCode);

}
}
