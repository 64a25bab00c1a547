#include "foundation/file/gzip_compressor.h"

#include <zlib.h>

#include <memory>
#include <new>
#include <ostream>

namespace velmorine::GZipCompressor {
namespace {

constexpr int gzipWindow = MAX_WBITS + 16;  // adding 16 selects the gzip format

// Returns false if the input is damaged or incomplete.
template <class Step, class Take> bool Run(z_stream& stream, std::string_view input, Step step, Take take) {
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(input.data()));
    stream.avail_in = input.size();
    char piece[16384];
    int result = Z_OK;
    while (result == Z_OK) {
        stream.next_out = reinterpret_cast<Bytef*>(piece), stream.avail_out = sizeof piece;
        result = step(stream);
        take(piece, sizeof piece - stream.avail_out);
    }
    return result == Z_STREAM_END;
}

template <class Take> void Pack(std::string_view data, Take take) {
    z_stream stream{};
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, gzipWindow, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        throw std::bad_alloc();
    const std::unique_ptr<z_stream, int (*)(z_stream*)> end(&stream, deflateEnd);
    Run(stream, data, [](z_stream& s) { return deflate(&s, Z_FINISH); }, take);
}

template <class Take> bool Unpack(std::string_view compressedData, Take take) {
    z_stream stream{};
    if (inflateInit2(&stream, gzipWindow) != Z_OK) throw std::bad_alloc();
    const std::unique_ptr<z_stream, int (*)(z_stream*)> end(&stream, inflateEnd);  // needed because `take` may throw
    return Run(stream, compressedData, [](z_stream& s) { return inflate(&s, Z_NO_FLUSH); }, take);
}

auto Into(std::string& text) {
    return [&text](const char* piece, size_t size) { text.append(piece, size); };
}
auto Into(std::ostream& stream) {
    return [&stream](const char* piece, size_t size) { stream.write(piece, size); };
}

}

std::string Compress(std::string_view data) {
    std::string output;
    Pack(data, Into(output));
    return output;
}
void Compress(std::ostream& stream, std::string_view rawData) { Pack(rawData, Into(stream)); }

std::optional<std::string> Decompress(std::string_view compressedData) {
    std::string output;
    return Unpack(compressedData, Into(output)) ? std::optional(std::move(output)) : std::nullopt;
}
bool Decompress(std::ostream& stream, std::string_view compressedData) {
    return Unpack(compressedData, Into(stream)) && stream.good();
}

}
