/*
 * Looks up a configuration row by its key and converts one of its optional values to the type of
 * the caller's default. Numeric overloads prefer the value stored in their own kind and fall back
 * to the other kind; booleans and strings have no such fallback. The caller's default covers both
 * a missing row and a row without a usable value.
 */
#include "basic/config_control.h"

#include "engine_ext/engine_extension.h"
#include "records/asset/texts.h"
#include "records/storage/storage.h"

#include <cmath>

namespace velmorine {
namespace {

const GameConfigData* FindRow(int64_t key) { return network::Storage<int64_t, GameConfigData>::TryFind(key); }

// Reads an integer setting. Floating-point values that don't fit into `WideInteger` are ignored. Other values that are
// too large for T lose their high bits.
template <class WideInteger, class T> T ReadInteger(T defaultValue, int64_t key) {
    const auto* row = FindRow(key);
    if (row && row->integerValue) return static_cast<T>(*row->integerValue);
    // For a 32-bit `WideInteger` this is 2^31, which a float holds exactly, unlike 2^31 - 1; hence
    // the exclusive upper bound below. NaN fails both comparisons and gives the default.
    const float rangeLimit = std::ldexp(1.f, 8 * sizeof(WideInteger) - 1);
    if (row && row->floatValue && -rangeLimit <= *row->floatValue && *row->floatValue < rangeLimit)
        return static_cast<T>(static_cast<WideInteger>(*row->floatValue));
    return defaultValue;
}

template <class T> T ReadFloatingPoint(T defaultValue, int64_t key) {
    const auto* row = FindRow(key);
    if (row && row->floatValue) return *row->floatValue;
    if (row && row->integerValue) return static_cast<T>(*row->integerValue);
    return defaultValue;
}

}

int ConfigControl::Read(int defaultValue, int64_t key) { return ReadInteger<int>(defaultValue, key); }
int64_t ConfigControl::Read(int64_t defaultValue, int64_t key) { return ReadInteger<int64_t>(defaultValue, key); }
// Going through int makes the range check 32 bits wide: 70000.0 passes it and is then cut to 4464.
int16_t ConfigControl::Read(int16_t defaultValue, int64_t key) { return ReadInteger<int>(defaultValue, key); }
float ConfigControl::Read(float defaultValue, int64_t key) { return ReadFloatingPoint(defaultValue, key); }
double ConfigControl::Read(double defaultValue, int64_t key) { return ReadFloatingPoint(defaultValue, key); }

bool ConfigControl::Read(bool defaultValue, int64_t key) {
    const auto* row = FindRow(key);
    return row ? row->booleanValue.value_or(defaultValue) : defaultValue;
}

std::string ConfigControl::Read(std::string defaultValue, int64_t key) {
    const auto* row = FindRow(key);
    // An empty string counts as unset, so the table can't replace a default with an empty text.
    return row && !row->stringValue.empty() ? row->stringValue : defaultValue;
}

host::Color32 ConfigControl::Read(host::Color32 defaultValue, int64_t key) {
    const auto* row = FindRow(key);
    if (!row) return defaultValue;
    // An integer wins over a string, and only its low 32 bits are used.
    if (row->integerValue) return EngineExtension::ToColor32(static_cast<uint32_t>(*row->integerValue));
    return EngineExtension::ToColor32(row->stringValue).value_or(defaultValue);
}

}
