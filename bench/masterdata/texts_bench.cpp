/*
 * Measures how fast texts are found, with a plain hash map for comparison. All benchmarks go
 * through MeasureLookups, which passes the next text code to the given lookup in each iteration
 * and counts allocations. The popup and layout lookups ignore that code and ask for the same text
 * each time. TextCodes has to run before any lookup, because its first call fills the storages and
 * sets the language.
 */
#include "basic/basic_data.h"
#include "basic/locale_control.h"
#include "foundation/file/storage.h"
#include "foundation/folders.h"
#include "foundation/json.h"
#include "records/storage/storage.h"
#include "support/allocations.h"

#include <benchmark/benchmark.h>

#include <unordered_map>

namespace velmorine {

using benchmark::State;

// Returns the codes of the texts in b.json. The first call also loads these texts.
static const std::vector<int64_t>& TextCodes() {
    static const auto codes = [] {
        BasicData data;
        std::string errors;
        ParseJson(ValueOf(data), io::Storage::ReadAllText(Folders::assets + "qv/data/b.json").value(), errors);
        std::vector<int64_t> codes;
        // The codes must be copied here, because data.locale is moved into the storage right
        // after.
        for (auto& row : data.locale) codes.push_back(row.code64);
        network::Storage<int64_t, LocaleData>::Open(std::move(data.locale));
        network::Storage<int64_t, PopupLocaleData>::Open(std::move(data.popupLocale));
        LocaleControl::SetLanguageBuiltInType(Language::English);
        return codes;
    }();
    return codes;
}

template <class LookUp> static void MeasureLookups(State& state, LookUp lookUp) {
    const auto& codes = TextCodes();
    // Read after TextCodes(), so that allocations made while loading the texts aren't counted.
    const long allocationCountBefore = allocationCount;
    size_t nextIndex = 0;
    for (auto _ : state) {
        benchmark::DoNotOptimize(lookUp(codes[nextIndex]));
        // Wraps around without a division, which could be noticeable next to such a short lookup.
        // With three codes, the index runs 0, 1, 2, 0.
        if (++nextIndex == codes.size()) nextIndex = 0;
    }
    // This is the total over all iterations, not an average.
    state.counters["allocations"] = allocationCount - allocationCountBefore;
}

static void LookUpText(State& state) {
    MeasureLookups(state, [](int64_t code) { return LocaleControl::GetString(code).data(); });
}
BENCHMARK(LookUpText);

static void LookUpPopupButton(State& state) {
    MeasureLookups(state, [](int64_t) { return LocaleControl::GetString(6019, LocaleType::Button, 1).data(); });
}
BENCHMARK(LookUpPopupButton);

static void LookUpLayoutText(State& state) {
    MeasureLookups(state, [](int64_t) { return LocaleControl::TryParseString("20404001").data(); });
}
BENCHMARK(LookUpLayoutText);

static void LookUpInHashMap(State& state) {  // for comparison: the same lookups in a plain hash map
    std::unordered_map<int64_t, int64_t> map;
    // The map holds exactly the codes that are looked up later, so find() always succeeds and its
    // result can be used unchecked.
    for (int64_t code : TextCodes()) map[code] = code;
    MeasureLookups(state, [&](int64_t code) { return map.find(code)->second; });
}
BENCHMARK(LookUpInHashMap);

}

BENCHMARK_MAIN();
