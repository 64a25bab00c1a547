/*
 * Converts sheet data between its plain and packed forms. Rows are encrypted first and compressed
 * second, so unpacking decompresses before it decrypts. A sheet list is only compressed JSON,
 * without encryption.
 */
#include "packing.h"

#include "foundation/file/gzip_compressor.h"
#include "foundation/json.h"
#include "wire/cipher.h"

#include <nlohmann/json.hpp>
#include <zlib.h>

#include <stdexcept>

namespace velmorine::server {

int VersionOf(std::string_view content) {
    const auto* bytes = reinterpret_cast<const Bytef*>(content.data());
    // The shift leaves 31 bits, so the value fits a non-negative int. Empty content has checksum 0
    // and gets version 1.
    return int(crc32_z(0, bytes, content.size()) >> 1) | 1;  // never 0, which means "no version"
}

std::string PackRows(std::string_view encryptionKey, std::string_view rows) {
    const auto encryptedRows = CipherSimple::encrypt(encryptionKey, rows);
    if (!encryptedRows) throw std::runtime_error("the encryption key must have 32 characters");
    return GZipCompressor::Compress(*encryptedRows);
}

std::optional<std::string> UnpackRows(std::string_view encryptionKey, std::string_view packedRows) {
    const auto encryptedRows = GZipCompressor::Decompress(packedRows);
    return encryptedRows ? CipherSimple::decryptForBase64(encryptionKey, *encryptedRows) : encryptedRows;
}

std::string PackSheetList(std::vector<PackedSheet> sheets) {
    return GZipCompressor::Compress(WriteJson(ValueOf(sheets)).dump());
}

std::vector<PackedSheet> UnpackSheetList(std::string_view packedList) {
    std::vector<PackedSheet> sheets;
    std::string errors;
    // A failed decompression becomes an empty text, which isn't valid JSON, so it ends here too.
    if (!ParseJson(ValueOf(sheets), GZipCompressor::Decompress(packedList).value_or(""), errors) || !errors.empty())
        return {};
    return sheets;
}

}
