/*
 * Encodes canvases as H.264 in a Matroska file that is built in memory. The constructor opens the
 * encoder and writes the file header, AddFrame converts a canvas and passes it on, and Finish
 * drains the encoder, writes the trailer and returns the bytes. All FFmpeg state is in Writer,
 * which frees it even if a step throws. Finish closes the buffer, so it must be the last call.
 */
#include "film.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/opt.h>
#include <libswscale/swscale.h>
}

#include <algorithm>
#include <stdexcept>

namespace velmorine::content {

static int Check(int result) {
    char text[AV_ERROR_MAX_STRING_SIZE] = "";
    // The comma operator fills `text` before the exception copies it.
    if (result < 0) throw std::runtime_error((av_strerror(result, text, sizeof text), text));
    return result;
}

using Bytes = uint8_t __attribute__((vector_size(4)));  // one pixel

// The pointers filled in later start as null, so the destructor can clean up however far Film's
// constructor got.
struct Film::Writer {
    AVFormatContext* file = nullptr;
    AVCodecContext* encoder = nullptr;
    AVStream* stream = nullptr;
    AVFrame* frame = av_frame_alloc();
    AVPacket* packet = av_packet_alloc();
    SwsContext* converter = nullptr;
    std::vector<Bytes> pixels;
    int64_t count = 0;

    ~Writer() {
        // Freeing the format context doesn't free this buffer. After Finish, `pb` is null and
        // there is nothing left to close.
        if (file && file->pb) {
            uint8_t* rest = nullptr;
            avio_close_dyn_buf(file->pb, &rest), av_free(rest);
        }
        sws_freeContext(converter), avcodec_free_context(&encoder);
        av_frame_free(&frame), av_packet_free(&packet), avformat_free_context(file);
    }

    void Encode(const AVFrame* picture) {  // null flushes the remaining frames
        Check(avcodec_send_frame(encoder, picture));
        // The encoder holds frames back, so one picture can yield no packet or several. EAGAIN
        // means that it needs another picture, and EOF that the flush is complete.
        for (int result;
             (result = avcodec_receive_packet(encoder, packet)) != AVERROR(EAGAIN) && result != AVERROR_EOF;) {
            Check(result);
            // The encoder counts in frames, but writing the header may change the stream's time
            // base. In milliseconds, frame 3 at 20 frames per second becomes 150.
            av_packet_rescale_ts(packet, encoder->time_base, stream->time_base);
            packet->stream_index = stream->index;
            Check(av_interleaved_write_frame(file, packet));
        }
    }
};

Film::Film(int width, int height, int framesPerSecond) : writer_(std::make_unique<Writer>()) {
    av_log_set_level(AV_LOG_ERROR);
    Writer& writer = *writer_;
    Check(avformat_alloc_output_context2(&writer.file, nullptr, "matroska", nullptr));
    writer.file->flags |= AVFMT_FLAG_BITEXACT;  // makes the output reproducible
    const AVCodec* codec = avcodec_find_encoder(AV_CODEC_ID_H264);
    if (!codec) throw std::runtime_error("FFmpeg has no encoder for H.264");
    writer.stream = avformat_new_stream(writer.file, codec);
    writer.encoder = avcodec_alloc_context3(codec);
    writer.encoder->width = width, writer.encoder->height = height, writer.encoder->pix_fmt = AV_PIX_FMT_YUV420P;
    writer.encoder->time_base = {1, framesPerSecond}, writer.encoder->framerate = {framesPerSecond, 1};
    writer.encoder->gop_size = framesPerSecond * 5, writer.encoder->thread_count = 2;
    // Matroska stores the codec's headers once for the whole file. The flag must be set before the
    // encoder is opened, and the parameters are copied to the stream afterwards, before the file
    // header is written.
    writer.encoder->flags |= AV_CODEC_FLAG_GLOBAL_HEADER | AV_CODEC_FLAG_BITEXACT;
    av_opt_set(writer.encoder->priv_data, "preset", "superfast", 0);
    av_opt_set(writer.encoder->priv_data, "crf", "25", 0);
    av_opt_set(writer.encoder->priv_data, "x264-params", "trellis=0", 0);
    Check(avcodec_open2(writer.encoder, codec, nullptr));
    Check(avcodec_parameters_from_context(writer.stream->codecpar, writer.encoder));
    writer.stream->time_base = writer.encoder->time_base;
    Check(avio_open_dyn_buf(&writer.file->pb));
    Check(avformat_write_header(writer.file, nullptr));

    writer.frame->width = width, writer.frame->height = height, writer.frame->format = writer.encoder->pix_fmt;
    Check(av_frame_get_buffer(writer.frame, 0));
    // Both sizes are equal, so this only converts the pixel format.
    writer.converter = sws_getContext(width, height, AV_PIX_FMT_RGB0, width, height, writer.encoder->pix_fmt, SWS_POINT,
                                      nullptr, nullptr, nullptr);
    writer.pixels.resize(size_t(width) * size_t(height));
}

// Defined here because deleting the Writer needs its complete type.
Film::~Film() = default;

void Film::AddFrame(const Canvas& canvas) {
    Writer& writer = *writer_;
    Bytes* out = writer.pixels.data();
    for (const Light& light : canvas.pixels) {
        // Lights may exceed 1, and 1.2 * 255 = 306 wouldn't fit into a byte. The 0.5 below rounds
        // to the nearest value instead of down.
        const Light shown = __builtin_elementwise_min(__builtin_elementwise_max(light, Light{}), Light{1, 1, 1, 1});
        *out++ = __builtin_convertvector(shown * 255.f + 0.5f, Bytes);
    }
    const uint8_t* const rows[] = {reinterpret_cast<const uint8_t*>(writer.pixels.data())};
    const int lengths[] = {canvas.width * 4};
    // The encoder may still refer to the previous picture's buffer, which then must not be
    // overwritten.
    Check(av_frame_make_writable(writer.frame));
    sws_scale(writer.converter, rows, lengths, 0, canvas.height, writer.frame->data, writer.frame->linesize);
    writer.frame->pts = writer.count++;
    writer.Encode(writer.frame);
}

std::string Film::Finish() {
    Writer& writer = *writer_;
    writer.Encode(nullptr);
    Check(av_write_trailer(writer.file));
    uint8_t* bytes = nullptr;
    const int size = avio_close_dyn_buf(writer.file->pb, &bytes);
    // Keeps the Writer's destructor from closing the buffer again.
    writer.file->pb = nullptr;
    std::string result(reinterpret_cast<char*>(bytes), size_t(size));
    av_free(bytes);
    return result;
}

}
