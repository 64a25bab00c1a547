#include "packing.h"

#include "foundation/file/gzip_compressor.h"
#include "foundation/json.h"
#include "wire/cipher.h"

#include <nlohmann/json.hpp>
#include <zlib.h>

#include <stdexcept>

namespace velmorine::server {

int VersionOf(std::string_view text) {
    const auto* bytes = reinterpret_cast<const Bytef*>(text.data());
    return int(crc32_z(0, bytes, text.size()) >> 1) | 1;  // never 0, which means "no version yet"
}

std::string PackRows(std::string_view key, std::string_view rows) {
    const auto text = CipherSimple::encrypt(key, rows);
    if (!text) throw std::runtime_error("the encryption key must have 32 characters");
    return GZipCompressor::Compress(*text);
}

std::optional<std::string> UnpackRows(std::string_view key, std::string_view file) {
    const auto text = GZipCompressor::Decompress(file);
    return text ? CipherSimple::decryptForBase64(key, *text) : text;
}

std::string PackList(std::vector<PackedSheet> sheets) {
    return GZipCompressor::Compress(WriteJson(ValueOf(sheets)).dump());
}

std::vector<PackedSheet> UnpackList(std::string_view file) {
    std::vector<PackedSheet> sheets;
    std::string errors;
    if (!ParseJson(ValueOf(sheets), GZipCompressor::Decompress(file).value_or(""), errors) || !errors.empty())
        return {};
    return sheets;
}

}
