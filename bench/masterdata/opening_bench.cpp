/*
 * Measures how long it takes to open all master data tables, and the bare cost of unpacking the
 * same data. PackedSheets builds the files once; OpenAllTables saves them where the sheets expect
 * them and runs the opening routine frame by frame. Since both benchmarks use the same packed
 * bytes, the ratio of their times is meaningful.
 */
#include "engine_ext/remote/cache_file.h"
#include "foundation/file/gzip_compressor.h"
#include "host/object/scene.h"
#include "masterdata/opening/steps.h"
#include "native/system/system_bridge.h"
#include "records/storage/dispose_map.h"
#include "wire/cipher.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <nlohmann/json.hpp>

namespace velmorine {

using benchmark::State;

// Packing, unpacking and the system bridge must all use this same key.
static const std::string key = "0123456789abcdef0123456789ABCDEF";
constexpr int rowsPerSheet = 300;  // 20,100 rows across all 67 sheets

// Returns all sheets, packed as on the content server. Empty text fields are filled with URLs.
static const std::vector<std::string>& PackedSheets() {
    static const auto packedSheets = [] {
        std::string rowsJson;
        // Builds {"code":1},{"code":2} and so on up to 300, with a comma before each row except
        // the first. All sheets share these rows.
        for (int code = 1; code <= rowsPerSheet; ++code)
            rowsJson += fmt::format("{}{{\"code\":{}}}", code > 1 ? "," : "", code);
        std::vector<std::string> files;
        for (const Sheet& sheet : AllSheets()) {
            const auto rows = sheet.createRows();
            std::string errors;
            // Reading the bare rows and writing them again turns them into the sheet's own format,
            // including the empty texts that are filled below.
            rows->Read("[" + rowsJson + "]", errors);
            std::string tableJson = rows->Write();
            for (size_t position = 0, urlNumber = 0; (position = tableJson.find(":\"\"", position)) != tableJson.npos;
                 ++urlNumber)
                tableJson.insert(position + 2,
                                 fmt::format("https://content.velmorine.example/{}.bytes?v=3", urlNumber));
            // Encrypts first and compresses second, so readers must decompress before they
            // decrypt.
            files.push_back(GZipCompressor::Compress(*CipherSimple::encrypt(key, tableJson)));
        }
        return files;
    }();
    return packedSheets;
}

static void OpenAllTables(State& state) {
    QVNative::SetText(SystemBridge::SYSBRIDGE_KEY_CIPHER, key), QVNative::Setup(), SystemBridge::Open();
    AssetControl::Bundle.clear();
    for (size_t i = 0; const Sheet& sheet : AllSheets()) {
        // Files are matched to sheets by index, which relies on AllSheets() keeping its order. The
        // saved version and the one in Bundle must agree.
        WWWFile::WriteFile(sheet.path, PackedSheets()[i++], "3");
        AssetControl::Bundle[std::string(sheet.name)] = {"", 3};
    }
    host::Web::maxWait = 10;
    host::Scene scene;
    for (auto _ : state) {
        // Stays empty while the routine runs, which keeps "not finished" apart from "finished with
        // false".
        std::optional<bool> isComplete;
        scene.routines.Start([&]() -> host::Routine { isComplete = co_await opening::OpenStorage([](float) {}); });
        while (!isComplete) scene.RunFrame(0.016);
        if (!*isComplete) return state.SkipWithError("a table is missing");
    }
    host::Web::maxWait = 0;
    network::DisposeMap::DisposeAllByTag("Asset");
}
BENCHMARK(OpenAllTables)->Unit(benchmark::kMillisecond)->UseRealTime();

// For comparison: OpenAllTables should take at most 1.5 times as long as this benchmark.
static void UnpackDecryptAndParseOnly(State& state) {
    // Builds the files before the loop, so that packing them isn't measured.
    PackedSheets();
    for (auto _ : state)
        for (auto& file : PackedSheets())
            benchmark::DoNotOptimize(
                nlohmann::json::parse(*CipherSimple::decryptForBase64(key, *GZipCompressor::Decompress(file))));
}
BENCHMARK(UnpackDecryptAndParseOnly)->Unit(benchmark::kMillisecond)->UseRealTime();

}
