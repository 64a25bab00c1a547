#pragma once
#include <iosfwd>
#include <optional>
#include <string>
#include <string_view>

// The gzip format.
namespace velmorine::GZipCompressor {

std::string Compress(std::string_view data);
std::optional<std::string> Decompress(std::string_view compressedData);  // none if it is damaged or cut

// The same into a stream, piece by piece: what is damaged is noticed only after a part of it.
void Compress(std::ostream& stream, std::string_view rawData);
bool Decompress(std::ostream& stream, std::string_view compressedData);

}
