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

// A table while it is being loaded.
struct Table {
    const Sheet* sheet;
    std::string url, version, file;
    WWWFile::Result download{};
    std::unique_ptr<SheetRows> rows{};
    std::string faults{};

    bool IsLost() const { return download && !download->IsSucceed; }
};
using Tables = std::vector<Table*>;

std::optional<std::string> Decipher(const std::string& key, std::optional<std::string> bytes) {
    if (bytes && bytes->starts_with("\x1F\x8B")) bytes = GZipCompressor::Decompress(*bytes);
    return bytes ? CipherSimple::decryptForBase64(key, *bytes) : bytes;
}

bool Take(Table& table, const std::optional<std::string>& text) {
    table.rows = table.sheet->rows(), table.faults.clear();
    const bool isTable = text && table.rows->Read(*text, table.faults);
    if (!isTable) table.rows.reset();
    return isTable;
}

// The file that contains only the rows for this device, which loads faster than the whole table.
std::string OwnRowsFile(const Table& table) {
    return AssetPathControl::PATH_FOLDER_ASSET_STORE + "ANDROID/" + table.file.substr(table.file.rfind('/') + 1);
}

// `rows` stays null if the file is damaged. Runs on a background thread.
void Read(const std::string& key, Table& table) try {
    const std::string ownRows = table.sheet->isOfDevice ? OwnRowsFile(table) : "";
    if (!table.download && Storage::Exists(ownRows) && Take(table, Decipher(key, Storage::ReadAllBytes(ownRows))))
        return;
    if (!Take(table, Decipher(key, table.download ? table.download->Bytes : Storage::ReadAllBytes(table.file)))) return;
    if (ownRows.empty()) return;
    table.rows->KeepThoseOfDevice();
    if (const auto text = CipherSimple::encrypt(key, table.rows->Write())) Storage::WriteAllText(ownRows, *text);
} catch (const std::exception&) {  // for example, if there isn't enough memory to decompress the file
    table.rows.reset();
}

// Downloads the tables that aren't on the device.
host::Routine Download(Tables tables, Gauge gauge) {
    const Loads loads(new WWWFileWaiting);
    for (Table* table : tables) {
        if (WWWFile::FileExists(table->file, table->version)) continue;
        co_await Consent();
        if (table->sheet->isOfDevice) Storage::Delete(OwnRowsFile(*table));  // extracted from another version
        table->download = WWWFile::LoadFrom_File_or_Location(WWWFile::TYPE::Bytes, table->file, table->version,
                                                             WWWFile::Location::CreateNet(table->url),
                                                             WWWFile::OPTION_AUTO_DELETE | WWWFile::OPTION_PROGRESS);
        loads->Add(table->download);
    }
    for (loads->Start(); loads->IsUpdating(); co_await host::NextFrame()) gauge(loads->Progress() * 0.9f);
}

// Tries twice: if a file on the device is damaged, it is downloaded again.
host::Routine Load(Tables tables, Gauge gauge) {
    const std::string key = SystemBridge::CopyStringManaged(SystemBridge::SYSBRIDGE_KEY_CIPHER);
    for (int tries = 0; tries < 2 && !tables.empty(); ++tries) {
        co_await Download(tables, gauge);
        co_await Background([&] {
            for (Table* table : tables)
                if (!table->IsLost()) Read(key, *table);
        });
        std::erase_if(tables, [](Table* table) { return table->rows || table->IsLost(); });
        for (Table* table : tables) WWWFile::RemoveFile(table->file);
        std::erase_if(tables, [](Table* table) { return bool(table->download); });
    }
}

// A damaged table keeps its previous rows or, if there are none, is empty.
void Open(Table& table) {
    if (!table.rows) Log("{} is damaged", table.url);
    if (!table.faults.empty()) Log("{}: {}", table.sheet->name, table.faults);
    if (!table.rows) table.rows = table.sheet->rows();
    else return table.rows->Open();
    if (!table.rows->IsOpened()) table.rows->Open();
}

}

host::Async<bool> OpenStorage(Gauge gauge) {
    std::vector<Table> tables;
    for (auto& [name, context] : AssetControl::Bundle)
        if (const Sheet* sheet = FindSheet(name))
            tables.push_back({sheet, context.file, std::to_string(context.version), sheet->file});
    Tables all;
    for (Table& table : tables) all.push_back(&table);
    co_await Load(all, gauge);

    bool isWhole = true;
    for (Frame frame; Table & table : tables) {
        if (table.IsLost()) isWhole = false;
        else Open(table);
        if (frame.IsFull()) co_await host::NextFrame();
    }
    gauge(1);
    co_return isWhole;
}

}
