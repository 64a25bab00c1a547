#include "foundation/file/gzip_compressor.h"

#include <zlib.h>

#include <stdexcept>

namespace velmorine::GZipCompressor {
namespace {

constexpr int gzipWindow = MAX_WBITS + 16;  // how zlib is told of the gzip header

template <class Step> int Run(z_stream& stream, std::string_view input, std::string& output, Step step) {
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(input.data()));
    stream.avail_in = input.size();
    int result = Z_OK;
    while (result == Z_OK) {
        const size_t done = output.size();
        output.resize(done + std::max<size_t>(done, 4096));
        stream.next_out = reinterpret_cast<Bytef*>(output.data() + done);
        stream.avail_out = output.size() - done;
        result = step(stream);
        output.resize(output.size() - stream.avail_out);
    }
    return result;
}

}

std::string Compress(std::string_view data) {
    z_stream stream{};
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, gzipWindow, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        throw std::bad_alloc();
    std::string output;
    Run(stream, data, output, [](z_stream& s) { return deflate(&s, Z_FINISH); });
    deflateEnd(&stream);
    return output;
}

std::optional<std::string> Decompress(std::string_view compressedData) {
    z_stream stream{};
    if (inflateInit2(&stream, gzipWindow) != Z_OK) throw std::bad_alloc();
    std::string output;
    const int result = Run(stream, compressedData, output, [](z_stream& s) { return inflate(&s, Z_NO_FLUSH); });
    inflateEnd(&stream);
    return result == Z_STREAM_END ? std::optional(std::move(output)) : std::nullopt;
}

}
