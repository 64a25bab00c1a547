#pragma once
#include <iosfwd>
#include <optional>
#include <string>
#include <string_view>

namespace velmorine::GZipCompressor {

std::string Compress(std::string_view rawData);
// Returns std::nullopt if the data is corrupt or incomplete.
std::optional<std::string> Decompress(std::string_view compressedData);

// These functions write to a stream. If Decompress returns false, it may already have written part of the output.
void Compress(std::ostream& stream, std::string_view rawData);
bool Decompress(std::ostream& stream, std::string_view compressedData);

}
