#include "basic/asset_path_control.h"
#include "engine_ext/background.h"
#include "engine_ext/remote/cache_file.h"
#include "foundation/file/gzip_compressor.h"
#include "foundation/file/storage.h"
#include "foundation/log.h"
#include "host/task/waits.h"
#include "masterdata/opening/steps.h"
#include "native/system/system_bridge.h"
#include "wire/cipher.h"

namespace velmorine::opening {
namespace {

using io::Storage;

// A table that is being loaded.
struct Table {
    const Sheet* sheet;
    std::string url, version, path;
    WWWFile::Result download{};
    std::unique_ptr<SheetRows> rows{};
    std::string errors{};

    bool IsUnavailable() const { return download && !download->IsSucceed; }
};
using Tables = std::vector<Table*>;

std::optional<std::string> UnpackRows(const std::string& encryptionKey, std::optional<std::string> bytes) {
    if (bytes && bytes->starts_with("\x1F\x8B")) bytes = GZipCompressor::Decompress(*bytes);
    return bytes ? CipherSimple::decryptForBase64(encryptionKey, *bytes) : bytes;
}

bool ParseRows(Table& table, const std::optional<std::string>& text) {
    table.rows = table.sheet->createRows(), table.errors.clear();
    const bool isValid = text && table.rows->Read(*text, table.errors);
    if (!isValid) table.rows.reset();
    return isValid;
}

// The path of a file with only the rows for this type of device. This file loads faster than the whole table.
std::string DeviceRowsPath(const Table& table) {
    return AssetPathControl::PATH_FOLDER_ASSET_STORE + "ANDROID/" + table.path.substr(table.path.rfind('/') + 1);
}

// Reads the table's rows from its download or from the device. If the data is corrupt, `rows` stays null. Runs on a
// background thread.
void ReadTable(const std::string& encryptionKey, Table& table) try {
    const std::string deviceRowsPath = table.sheet->hasDeviceRows ? DeviceRowsPath(table) : "";
    if (!table.download && Storage::Exists(deviceRowsPath) &&
        ParseRows(table, UnpackRows(encryptionKey, Storage::ReadAllBytes(deviceRowsPath))))
        return;
    if (!ParseRows(table, UnpackRows(encryptionKey,
                                     table.download ? table.download->Bytes : Storage::ReadAllBytes(table.path))))
        return;
    if (deviceRowsPath.empty()) return;
    table.rows->RemoveRowsForOtherDevices();
    if (const auto text = CipherSimple::encrypt(encryptionKey, table.rows->Write()))
        Storage::WriteAllText(deviceRowsPath, *text);
} catch (const std::exception&) {  // such as running out of memory while decompressing
    table.rows.reset();
}

host::Routine DownloadMissingFiles(Tables tables, ProgressCallback reportProgress) {
    const DownloadGroup downloads(new WWWFileWaiting);
    for (Table* table : tables) {
        if (WWWFile::FileExists(table->path, table->version)) continue;
        co_await WaitForConsent();
        if (table->sheet->hasDeviceRows) Storage::Delete(DeviceRowsPath(*table));  // may be from an outdated version
        table->download = WWWFile::LoadFrom_File_or_Location(WWWFile::TYPE::Bytes, table->path, table->version,
                                                             WWWFile::Location::CreateNet(table->url),
                                                             WWWFile::OPTION_AUTO_DELETE | WWWFile::OPTION_PROGRESS);
        downloads->Add(table->download);
    }
    for (downloads->Start(); downloads->IsUpdating(); co_await host::NextFrame())
        reportProgress(downloads->Progress() * 0.9f);
}

// Loads the rows of all tables. If a file on the device is corrupt, deletes it and downloads it again.
host::Routine LoadTables(Tables tables, ProgressCallback reportProgress) {
    const std::string encryptionKey = SystemBridge::CopyStringManaged(SystemBridge::SYSBRIDGE_KEY_CIPHER);
    for (int attempt = 0; attempt < 2 && !tables.empty(); ++attempt) {
        co_await DownloadMissingFiles(tables, reportProgress);
        co_await Background([&] {
            for (Table* table : tables)
                if (!table->IsUnavailable()) ReadTable(encryptionKey, *table);
        });
        std::erase_if(tables, [](Table* table) { return table->rows || table->IsUnavailable(); });
        for (Table* table : tables) WWWFile::RemoveFile(table->path);
        std::erase_if(tables, [](Table* table) { return bool(table->download); });
    }
}

// Opens the table with the rows that were loaded. If the data was corrupt, a table that is already open keeps its rows,
// and any other table is opened empty.
void OpenTable(Table& table) {
    if (!table.rows) Log("{} is damaged", table.url);
    if (!table.errors.empty()) Log("{}: {}", table.sheet->name, table.errors);
    if (!table.rows) table.rows = table.sheet->createRows();
    else return table.rows->Open();
    if (!table.rows->IsOpened()) table.rows->Open();
}

}

host::Async<bool> OpenStorage(ProgressCallback reportProgress) {
    std::vector<Table> tables;
    for (auto& [name, context] : AssetControl::Bundle)
        if (const Sheet* sheet = FindSheet(name))
            tables.push_back({sheet, context.file, std::to_string(context.version), sheet->path});
    Tables tablePointers;
    for (Table& table : tables) tablePointers.push_back(&table);
    co_await LoadTables(tablePointers, reportProgress);

    bool isComplete = true;
    for (FrameBudget frameBudget; Table & table : tables) {
        if (table.IsUnavailable()) isComplete = false;
        else OpenTable(table);
        if (frameBudget.IsUsedUp()) co_await host::NextFrame();
    }
    reportProgress(1);
    co_return isComplete;
}

}
