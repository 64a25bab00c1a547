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
    if (result < 0) throw std::runtime_error((av_strerror(result, text, sizeof text), text));
    return result;
}

using Bytes = uint8_t __attribute__((vector_size(4)));  // one pixel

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
        if (file && file->pb) {
            uint8_t* rest = nullptr;
            avio_close_dyn_buf(file->pb, &rest), av_free(rest);
        }
        sws_freeContext(converter), avcodec_free_context(&encoder);
        av_frame_free(&frame), av_packet_free(&packet), avformat_free_context(file);
    }

    void Encode(const AVFrame* picture) {  // null: writes all remaining frames
        Check(avcodec_send_frame(encoder, picture));
        for (int result;
             (result = avcodec_receive_packet(encoder, packet)) != AVERROR(EAGAIN) && result != AVERROR_EOF;) {
            Check(result);
            av_packet_rescale_ts(packet, encoder->time_base, stream->time_base);
            packet->stream_index = stream->index;
            Check(av_interleaved_write_frame(file, packet));
        }
    }
};

Film::Film(int width, int height, int framesPerSecond) : writer_(std::make_unique<Writer>()) {
    av_log_set_level(AV_LOG_ERROR);
    Writer& to = *writer_;
    Check(avformat_alloc_output_context2(&to.file, nullptr, "matroska", nullptr));
    to.file->flags |= AVFMT_FLAG_BITEXACT;  // the same video always has the same bytes
    const AVCodec* codec = avcodec_find_encoder(AV_CODEC_ID_H264);
    if (!codec) throw std::runtime_error("FFmpeg has no encoder for H.264");
    to.stream = avformat_new_stream(to.file, codec);
    to.encoder = avcodec_alloc_context3(codec);
    to.encoder->width = width, to.encoder->height = height, to.encoder->pix_fmt = AV_PIX_FMT_YUV420P;
    to.encoder->time_base = {1, framesPerSecond}, to.encoder->framerate = {framesPerSecond, 1};
    to.encoder->gop_size = framesPerSecond * 5, to.encoder->thread_count = 2;
    to.encoder->flags |= AV_CODEC_FLAG_GLOBAL_HEADER | AV_CODEC_FLAG_BITEXACT;
    av_opt_set(to.encoder->priv_data, "preset", "superfast", 0);
    av_opt_set(to.encoder->priv_data, "crf", "25", 0);
    av_opt_set(to.encoder->priv_data, "x264-params", "trellis=0", 0);
    Check(avcodec_open2(to.encoder, codec, nullptr));
    Check(avcodec_parameters_from_context(to.stream->codecpar, to.encoder));
    to.stream->time_base = to.encoder->time_base;
    Check(avio_open_dyn_buf(&to.file->pb));
    Check(avformat_write_header(to.file, nullptr));

    to.frame->width = width, to.frame->height = height, to.frame->format = to.encoder->pix_fmt;
    Check(av_frame_get_buffer(to.frame, 0));
    to.converter = sws_getContext(width, height, AV_PIX_FMT_RGB0, width, height, to.encoder->pix_fmt, SWS_POINT,
                                  nullptr, nullptr, nullptr);
    to.pixels.resize(size_t(width) * size_t(height));
}

Film::~Film() = default;

void Film::Add(const Canvas& canvas) {
    Writer& to = *writer_;
    Bytes* out = to.pixels.data();
    for (const Light& light : canvas.pixels) {
        const Light shown = __builtin_elementwise_min(__builtin_elementwise_max(light, Light{}), Light{1, 1, 1, 1});
        *out++ = __builtin_convertvector(shown * 255.f + 0.5f, Bytes);
    }
    const uint8_t* const rows[] = {reinterpret_cast<const uint8_t*>(to.pixels.data())};
    const int lengths[] = {canvas.width * 4};
    Check(av_frame_make_writable(to.frame));
    sws_scale(to.converter, rows, lengths, 0, canvas.height, to.frame->data, to.frame->linesize);
    to.frame->pts = to.count++;
    to.Encode(to.frame);
}

std::string Film::Finish() {
    Writer& to = *writer_;
    to.Encode(nullptr);
    Check(av_write_trailer(to.file));
    uint8_t* bytes = nullptr;
    const int size = avio_close_dyn_buf(to.file->pb, &bytes);
    to.file->pb = nullptr;
    std::string result(reinterpret_cast<char*>(bytes), size_t(size));
    av_free(bytes);
    return result;
}

}
