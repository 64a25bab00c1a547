#pragma once
#include <iosfwd>
#include <optional>
#include <string>
#include <string_view>

namespace velmorine::GZipCompressor {

std::string Compress(std::string_view data);
std::optional<std::string> Decompress(std::string_view compressedData);  // std::nullopt if damaged or incomplete

// Streaming versions. If the data is damaged, part of the output may already have been written.
void Compress(std::ostream& stream, std::string_view rawData);
bool Decompress(std::ostream& stream, std::string_view compressedData);

}
