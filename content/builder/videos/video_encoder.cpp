/*
 * Turns canvases of floating-point light into an H.264 video in a Matroska container that is built
 * in memory. The constructor opens the encoder and writes the header, AddFrame converts a canvas
 * to 8-bit RGB and then to YUV, and Finish flushes the encoder and returns the bytes. Both feed
 * EncodeFrame, which moves finished packets into the container. Finish closes the memory buffer,
 * so it must be the last call and can be made only once.
 */
#include "video_encoder.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/opt.h>
#include <libswscale/swscale.h>
}

#include <algorithm>
#include <stdexcept>

namespace velmorine::content {

static int ThrowOnError(int returnCode) {
    char message[AV_ERROR_MAX_STRING_SIZE] = "";
    if (returnCode < 0) throw std::runtime_error((av_strerror(returnCode, message, sizeof message), message));
    return returnCode;
}

using RgbPixel = uint8_t __attribute__((vector_size(4)));  // red, green, blue, unused

// Owns the FFmpeg objects. The pointers start as null, so the destructor can also clean up when
// VideoEncoder's constructor throws halfway.
struct VideoEncoder::State {
    AVFormatContext* container = nullptr;
    AVCodecContext* encoder = nullptr;
    AVStream* stream = nullptr;
    AVFrame* frame = av_frame_alloc();
    AVPacket* packet = av_packet_alloc();
    SwsContext* converter = nullptr;
    std::vector<RgbPixel> pixels;
    int64_t frameCount = 0;

    ~State() {
        if (container && container->pb) {
            uint8_t* unusedBytes = nullptr;
            avio_close_dyn_buf(container->pb, &unusedBytes), av_free(unusedBytes);
        }
        sws_freeContext(converter), avcodec_free_context(&encoder);
        av_frame_free(&frame), av_packet_free(&packet), avformat_free_context(container);
    }

    void EncodeFrame(const AVFrame* picture) {  // null flushes the remaining frames
        ThrowOnError(avcodec_send_frame(encoder, picture));
        // The encoder holds frames back, so one picture can yield no packet or several. EAGAIN
        // means that it needs another picture, and EOF that the flush is complete.
        for (int returnCode;
             (returnCode = avcodec_receive_packet(encoder, packet)) != AVERROR(EAGAIN) && returnCode != AVERROR_EOF;) {
            ThrowOnError(returnCode);
            // Writing the header may change the stream's time base. Matroska counts milliseconds,
            // so at 30 frames per second, time 45 becomes 1500.
            av_packet_rescale_ts(packet, encoder->time_base, stream->time_base);
            packet->stream_index = stream->index;
            ThrowOnError(av_interleaved_write_frame(container, packet));
        }
    }
};

VideoEncoder::VideoEncoder(int width, int height, int framesPerSecond) : state_(std::make_unique<State>()) {
    av_log_set_level(AV_LOG_ERROR);
    State& state = *state_;
    ThrowOnError(avformat_alloc_output_context2(&state.container, nullptr, "matroska", nullptr));
    state.container->flags |= AVFMT_FLAG_BITEXACT;  // makes the output reproducible
    const AVCodec* codec = avcodec_find_encoder(AV_CODEC_ID_H264);
    if (!codec) throw std::runtime_error("FFmpeg has no encoder for H.264");
    state.stream = avformat_new_stream(state.container, codec);
    state.encoder = avcodec_alloc_context3(codec);
    state.encoder->width = width, state.encoder->height = height, state.encoder->pix_fmt = AV_PIX_FMT_YUV420P;
    state.encoder->time_base = {1, framesPerSecond}, state.encoder->framerate = {framesPerSecond, 1};
    state.encoder->gop_size = framesPerSecond * 5, state.encoder->thread_count = 2;
    // Matroska stores the H.264 parameter sets in its header, so the encoder must put them in its
    // extradata, which is copied to the stream after avcodec_open2.
    state.encoder->flags |= AV_CODEC_FLAG_GLOBAL_HEADER | AV_CODEC_FLAG_BITEXACT;
    av_opt_set(state.encoder->priv_data, "preset", "superfast", 0);
    av_opt_set(state.encoder->priv_data, "crf", "25", 0);
    av_opt_set(state.encoder->priv_data, "x264-params", "trellis=0", 0);
    ThrowOnError(avcodec_open2(state.encoder, codec, nullptr));
    ThrowOnError(avcodec_parameters_from_context(state.stream->codecpar, state.encoder));
    state.stream->time_base = state.encoder->time_base;
    ThrowOnError(avio_open_dyn_buf(&state.container->pb));
    ThrowOnError(avformat_write_header(state.container, nullptr));

    state.frame->width = width, state.frame->height = height, state.frame->format = state.encoder->pix_fmt;
    ThrowOnError(av_frame_get_buffer(state.frame, 0));
    state.converter = sws_getContext(width, height, AV_PIX_FMT_RGB0, width, height, state.encoder->pix_fmt, SWS_POINT,
                                     nullptr, nullptr, nullptr);
    state.pixels.resize(size_t(width) * size_t(height));
}

VideoEncoder::~VideoEncoder() = default;

// The canvas must have the size passed to the constructor, because `pixels` and `converter` were
// set up for it.
void VideoEncoder::AddFrame(const Canvas& canvas) {
    State& state = *state_;
    RgbPixel* pixel = state.pixels.data();
    for (const Light& light : canvas.pixels) {
        // The conversion to bytes drops the fraction, so adding 0.5 rounds: 0.25 becomes 64.25 and
        // then 64. Without the clamp, brighter light wouldn't fit into a byte.
        const Light clampedLight =
            __builtin_elementwise_min(__builtin_elementwise_max(light, Light{}), Light{1, 1, 1, 1});
        *pixel++ = __builtin_convertvector(clampedLight * 255.f + 0.5f, RgbPixel);
    }
    const uint8_t* const rows[] = {reinterpret_cast<const uint8_t*>(state.pixels.data())};
    const int rowSizes[] = {canvas.width * 4};
    // The encoder may still refer to the previous picture's memory. In that case this allocates a
    // new buffer instead of overwriting it.
    ThrowOnError(av_frame_make_writable(state.frame));
    sws_scale(state.converter, rows, rowSizes, 0, canvas.height, state.frame->data, state.frame->linesize);
    state.frame->pts = state.frameCount++;
    state.EncodeFrame(state.frame);
}

std::string VideoEncoder::Finish() {
    State& state = *state_;
    state.EncodeFrame(nullptr);
    ThrowOnError(av_write_trailer(state.container));
    uint8_t* bytes = nullptr;
    const int size = avio_close_dyn_buf(state.container->pb, &bytes);
    // Keeps the destructor from closing the buffer again.
    state.container->pb = nullptr;
    std::string videoFile(reinterpret_cast<char*>(bytes), size_t(size));
    av_free(bytes);
    return videoFile;
}

}
