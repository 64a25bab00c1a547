/*
 * Converts data to and from the gzip format with zlib. Both directions share one loop, which hands
 * each piece of output from a fixed buffer to a writer, so the final size needn't be known in
 * advance. The writer either appends to a string or writes to a stream.
 */
#include "foundation/file/gzip_compressor.h"

#include <zlib.h>

#include <memory>
#include <new>
#include <ostream>

namespace velmorine::GZipCompressor {
namespace {

constexpr int gzipWindowBits = MAX_WBITS + 16;  // adding 16 selects the gzip format

// Compresses or decompresses `input`. Returns false if compressed data is corrupt or incomplete.
template <class Process, class Write>
bool ProcessStream(z_stream& stream, std::string_view input, Process process, Write write) {
    // zlib only reads the input, but its field isn't declared const by default.
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(input.data()));
    stream.avail_in = input.size();
    char buffer[16384];
    int status = Z_OK;
    // Z_OK means that there is more to do, usually because the buffer is full. An output of 40000
    // bytes takes three rounds, of 16384, 16384 and 7232 bytes, and the last one returns
    // Z_STREAM_END. Incomplete input ends the loop with Z_BUF_ERROR instead.
    while (status == Z_OK) {
        stream.next_out = reinterpret_cast<Bytef*>(buffer), stream.avail_out = sizeof buffer;
        status = process(stream);
        write(buffer, sizeof buffer - stream.avail_out);
    }
    return status == Z_STREAM_END;
}

template <class Write> void CompressTo(std::string_view rawData, Write write) {
    z_stream stream{};
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, gzipWindowBits, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        throw std::bad_alloc();
    const std::unique_ptr<z_stream, int (*)(z_stream*)> streamCleanup(&stream, deflateEnd);
    // The whole input is available from the start, so every call can pass Z_FINISH.
    ProcessStream(stream, rawData, [](z_stream& s) { return deflate(&s, Z_FINISH); }, write);
}

template <class Write> bool DecompressTo(std::string_view compressedData, Write write) {
    z_stream stream{};
    if (inflateInit2(&stream, gzipWindowBits) != Z_OK) throw std::bad_alloc();
    // Frees the memory of the stream, even if `write` throws an exception.
    const std::unique_ptr<z_stream, int (*)(z_stream*)> streamCleanup(&stream, inflateEnd);
    return ProcessStream(stream, compressedData, [](z_stream& s) { return inflate(&s, Z_NO_FLUSH); }, write);
}

auto CreateWriter(std::string& text) {
    return [&text](const char* buffer, size_t size) { text.append(buffer, size); };
}
auto CreateWriter(std::ostream& stream) {
    return [&stream](const char* buffer, size_t size) { stream.write(buffer, size); };
}

}

std::string Compress(std::string_view rawData) {
    std::string compressedData;
    CompressTo(rawData, CreateWriter(compressedData));
    return compressedData;
}
void Compress(std::ostream& stream, std::string_view rawData) { CompressTo(rawData, CreateWriter(stream)); }

std::optional<std::string> Decompress(std::string_view compressedData) {
    std::string rawData;
    return DecompressTo(compressedData, CreateWriter(rawData)) ? std::optional(std::move(rawData)) : std::nullopt;
}
bool Decompress(std::ostream& stream, std::string_view compressedData) {
    // A stream normally reports a failed write only through its state, so intact data can still
    // end in false here.
    return DecompressTo(compressedData, CreateWriter(stream)) && stream.good();
}

}
