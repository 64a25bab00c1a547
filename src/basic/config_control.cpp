#include "basic/config_control.h"

#include "engine_ext/engine_extension.h"
#include "records/asset/texts.h"
#include "records/storage/storage.h"

#include <cmath>

namespace velmorine {
namespace {

const GameConfigData* Row(int64_t key) { return network::Storage<int64_t, GameConfigData>::TryFind(key); }

// Reads a value as an integer. A floating-point value must fit into `Wide`; an int16_t then keeps its low 16 bits.
template <class Wide, class T> T Whole(T otherwise, int64_t key) {
    const auto* row = Row(key);
    if (row && row->integerValue) return static_cast<T>(*row->integerValue);
    const float end = std::ldexp(1.f, 8 * sizeof(Wide) - 1);
    if (row && row->floatValue && -end <= *row->floatValue && *row->floatValue < end)
        return static_cast<T>(static_cast<Wide>(*row->floatValue));
    return otherwise;
}

template <class T> T Real(T otherwise, int64_t key) {
    const auto* row = Row(key);
    if (row && row->floatValue) return *row->floatValue;
    if (row && row->integerValue) return static_cast<T>(*row->integerValue);
    return otherwise;
}

}

int ConfigControl::Read(int otherwise, int64_t key) { return Whole<int>(otherwise, key); }
int64_t ConfigControl::Read(int64_t otherwise, int64_t key) { return Whole<int64_t>(otherwise, key); }
int16_t ConfigControl::Read(int16_t otherwise, int64_t key) { return Whole<int>(otherwise, key); }
float ConfigControl::Read(float otherwise, int64_t key) { return Real(otherwise, key); }
double ConfigControl::Read(double otherwise, int64_t key) { return Real(otherwise, key); }

bool ConfigControl::Read(bool otherwise, int64_t key) {
    const auto* row = Row(key);
    return row ? row->booleanValue.value_or(otherwise) : otherwise;
}

std::string ConfigControl::Read(std::string otherwise, int64_t key) {
    const auto* row = Row(key);
    return row && !row->stringValue.empty() ? row->stringValue : otherwise;
}

host::Color32 ConfigControl::Read(host::Color32 otherwise, int64_t key) {
    const auto* row = Row(key);
    if (!row) return otherwise;
    if (row->integerValue) return EngineExtension::ToColor32(static_cast<uint32_t>(*row->integerValue));
    return EngineExtension::ToColor32(row->stringValue).value_or(otherwise);
}

}
