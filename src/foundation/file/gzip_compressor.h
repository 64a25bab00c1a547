#pragma once
#include <optional>
#include <string>
#include <string_view>

// The gzip format.
namespace velmorine::GZipCompressor {

std::string Compress(std::string_view data);
std::optional<std::string> Decompress(std::string_view compressedData);  // none if it is damaged or cut

}
