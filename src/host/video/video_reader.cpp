/*
 * Decodes a video file with FFmpeg on a separate thread and passes finished frames to the caller
 * through a short queue. Run opens a Source, then alternates between WaitForWork, which sleeps
 * until there is room in the queue or a seek, and decoding one frame. The caller's methods don't
 * use FFmpeg: they take frames or leave requests such as seekTime_ for the thread. The mutex
 * guards the state that both sides share, and stateChanged_ wakes either side. Used pictures
 * return through unusedPictures_, so that their memory can be reused.
 */
#include "host/video/video_reader.h"

#include "foundation/log.h"
#include "host/web/web_request.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/pixdesc.h>
#include <libswscale/swscale.h>
}

#include <memory>
#include <stdexcept>
#include <utility>

namespace velmorine::host {

// Limits memory use: a frame of 4096 x 4096 pixels takes 64 MiB, so a full queue takes at most 256
// MiB.
static constexpr size_t kMaxFramesAhead = 4;
static constexpr int kMaxSideLength = 4096;

// Some FFmpeg functions take the address of the pointer in order to clear it, others the pointer
// itself. The `requires` check picks the form that compiles; clearing only affects the local copy.
template <auto Free> struct FreeWith {
    void operator()(auto* resource) const {
        if constexpr (requires { Free(&resource); }) Free(&resource);
        else Free(resource);
    }
};

static int64_t DurationOf(const auto& frame) {  // the field's name depends on the FFmpeg version
    if constexpr (requires { frame.duration; }) return frame.duration;
    else return frame.pkt_duration;
}

// An open video file. Its functions may throw an exception if the file can't be opened or decoded.
struct VideoReader::Source {
    std::unique_ptr<AVFormatContext, FreeWith<avformat_close_input>> container;
    std::unique_ptr<AVCodecContext, FreeWith<avcodec_free_context>> decoder;
    std::unique_ptr<SwsContext, FreeWith<sws_freeContext>> converter;
    std::unique_ptr<AVPacket, FreeWith<av_packet_free>> packet{av_packet_alloc()};
    std::unique_ptr<AVFrame, FreeWith<av_frame_free>> decodedFrame{av_frame_alloc()};
    int streamIndex = -1;
    double secondsPerTick = 0;
    double startTime = 0;                            // first timestamp of the video in seconds, which isn't always 0
    double loopStartTime = 0;                        // playback time at which the current repetition began, in seconds
    double skipUntilTime = 0, lastFrameEndTime = 0;  // after a seek, frames that end by `skipUntilTime` are skipped

    explicit Source(const std::string& path) {
        av_log_set_level(AV_LOG_QUIET);
        AVFormatContext* openedContainer = nullptr;
        AVDictionary* options = nullptr;
        // A malicious video file must not make the game open URLs.
        av_dict_set(&options, "protocol_whitelist", "file", 0);
        // The prefix keeps FFmpeg from reading a file name with a colon, such as "a:b.mp4", as a
        // protocol. If opening fails, FFmpeg frees the container itself, so only the options are
        // left to free before the exception.
        const int openResult = avformat_open_input(&openedContainer, ("file:" + path).c_str(), nullptr, &options);
        av_dict_free(&options);
        ThrowOnError(openResult);
        // Takes ownership before the next call that can throw.
        container.reset(openedContainer);
        ThrowOnError(avformat_find_stream_info(openedContainer, nullptr));
        const AVCodec* codec = nullptr;
        streamIndex = ThrowOnError(av_find_best_stream(openedContainer, AVMEDIA_TYPE_VIDEO, -1, -1, &codec, 0));
        const AVStream& videoStream = *openedContainer->streams[streamIndex];
        secondsPerTick = av_q2d(videoStream.time_base);
        // For example, a start_time of 126000 with a time base of 1/90000 is 1.4 seconds.
        startTime = videoStream.start_time == AV_NOPTS_VALUE ? 0 : videoStream.start_time * secondsPerTick;
        decoder.reset(avcodec_alloc_context3(codec));
        ThrowOnError(avcodec_parameters_to_context(decoder.get(), videoStream.codecpar));
        decoder->thread_count = 2;
        ThrowOnError(avcodec_open2(decoder.get(), codec, nullptr));
    }

    // Passes on results that aren't errors, such as a stream index. The comma expression fills
    // errorText before the exception copies it.
    static int ThrowOnError(int result) {
        char errorText[AV_ERROR_MAX_STRING_SIZE] = "";
        if (result < 0) throw std::runtime_error((av_strerror(result, errorText, sizeof errorText), errorText));
        return result;
    }

    // FFmpeg marks an unknown duration with a negative number, which becomes 0 here.
    double length() const { return container->duration > 0 ? double(container->duration) / AV_TIME_BASE : 0; }

    // The file can usually be entered only at a keyframe, so this asks for a position at or before
    // `time`. For a seek to 5 seconds with a keyframe at 4, Run then decodes the frames in between
    // but doesn't show them. Flushing removes frames from the old position and lets the decoder
    // continue after it has reached the end.
    void Seek(double time) {
        avformat_seek_file(container.get(), streamIndex, INT64_MIN, (startTime + time) / secondsPerTick,
                           (startTime + time) / secondsPerTick, 0);
        avcodec_flush_buffers(decoder.get());
        skipUntilTime = time;
    }

    bool DecodeNextFrame() {  // decodes the next frame; returns false at the end of the file
        for (;;) {
            // Asks for a frame before reading more, because one packet can produce several frames
            // or none. EAGAIN means that the decoder needs another packet.
            const int decodeResult = avcodec_receive_frame(decoder.get(), decodedFrame.get());
            if (decodeResult == AVERROR_EOF) return false;
            if (decodeResult != AVERROR(EAGAIN)) return ThrowOnError(decodeResult), true;
            // If nothing more can be read, the null packet below tells the decoder to give out the
            // frames it still holds. After the last of them, it returns AVERROR_EOF.
            const int readResult = av_read_frame(container.get(), packet.get());
            // Ignores errors of avcodec_send_packet, because decoding can continue after a corrupt part.
            if (readResult < 0) avcodec_send_packet(decoder.get(), nullptr);
            else if (packet->stream_index == streamIndex) avcodec_send_packet(decoder.get(), packet.get());
            av_packet_unref(packet.get());
        }
    }

    void ConvertFrame(Picture& picture) {
        const int width = decodedFrame->width, height = decodedFrame->height;
        if (width < 1 || height < 1 || width > kMaxSideLength || height > kMaxSideLength)
            throw std::runtime_error("frames are too large");
        // Either returns the same converter or frees it and creates one for the new size or
        // format. This is why the pointer must be released first.
        converter.reset(sws_getCachedContext(converter.release(), width, height, AVPixelFormat(decodedFrame->format),
                                             width, height, AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr));
        if (!converter) throw std::runtime_error("unsupported pixel format");
        picture.width = width, picture.height = height, picture.pixels.resize(size_t(width) * height);
        // Writes the rows from last to first, because a Picture starts with the bottom row.
        uint8_t* const lastRow[] = {reinterpret_cast<uint8_t*>(&picture.pixels[size_t(height - 1) * width])};
        // Each step goes back by one row of 4-byte pixels. With 2 x 3 pixels, the rows are written
        // at pixels 4, 2 and 0.
        const int negativeStride[] = {-width * 4};
        sws_scale(converter.get(), decodedFrame->data, decodedFrame->linesize, 0, height, lastRow, negativeStride);
        // Formats without alpha are converted to opaque pixels, which premultiplying wouldn't
        // change.
        const AVPixFmtDescriptor* format = av_pix_fmt_desc_get(AVPixelFormat(decodedFrame->format));
        if (format && format->flags & AV_PIX_FMT_FLAG_ALPHA)
            for (uint32_t& pixel : picture.pixels) pixel = Premultiply(pixel);
    }
};

VideoReader::VideoReader(std::string path) : thread_(&VideoReader::Run, this, std::move(path)) {}

VideoReader::~VideoReader() {
    {
        // Setting the flag under the lock ensures that the thread can't miss it between checking
        // its condition and falling asleep.
        std::lock_guard lock(mutex_);
        isStopping_ = true;
    }
    stateChanged_.notify_all();
    // The thread uses this object's members, so they must outlive it. It notices the flag only
    // after finishing its current step.
    thread_.join();
}

// The Source belongs to this thread alone, so frames are decoded and converted without the lock,
// and the caller isn't held up.
void VideoReader::Run(std::string path) {
    try {
        Source source(path);
        {
            std::lock_guard lock(mutex_);
            length_ = source.length();
        }
        while (WaitForWork(source)) {
            if (!source.DecodeNextFrame()) {
                std::lock_guard lock(mutex_);
                endTime_ = source.lastFrameEndTime;
                // Also ends a looping video without any frames. Otherwise, this thread would repeat it endlessly.
                if (!isLooping_ || source.lastFrameEndTime <= source.loopStartTime) isFullyDecoded_ = true;
                else source.Seek(0), source.loopStartTime = source.lastFrameEndTime;
                // Leaving this block releases the lock, so the handler below can take it again.
                if (isFullyDecoded_ && state_ == Opening) throw std::runtime_error("no frames");
                continue;
            }
            const AVFrame& decodedFrame = *source.decodedFrame;
            // Converts ticks to seconds and makes the first frame of the video start at about 0.
            const double time = decodedFrame.best_effort_timestamp * source.secondsPerTick - source.startTime;
            const double duration =
                DurationOf(decodedFrame) > 0 ? DurationOf(decodedFrame) * source.secondsPerTick : 1 / 30.0;
            // In the second round of a 10-second video, loopStartTime is 10, so the frame at 0.5
            // gets the time 10.5. This is updated for skipped frames too, so that the end is known
            // even after a seek beyond it.
            source.lastFrameEndTime = source.loopStartTime + time + duration;
            if (time + duration <= source.skipUntilTime) continue;
            Frame frame{source.loopStartTime + time, {}};
            {
                std::lock_guard lock(mutex_);
                if (!unusedPictures_.empty())
                    frame.picture = std::move(unusedPictures_.back()), unusedPictures_.pop_back();
            }
            source.ConvertFrame(frame.picture);
            std::lock_guard lock(mutex_);
            // If the caller has called Seek during the conversion, this frame belongs to the old
            // position and is dropped.
            if (seekTime_ < 0) decodedFrames_.push_back(std::move(frame)), state_ = Ready;
            stateChanged_.notify_all();
        }
    } catch (const std::exception& error) {
        Log("{}: {}", path, error.what());
        std::lock_guard lock(mutex_);
        // Counting as fully decoded lets IsOver become true, so that a player doesn't wait
        // forever. Frames already in the queue can still be taken.
        isFullyDecoded_ = true, state_ = Broken;
        stateChanged_.notify_all();
    }
}

bool VideoReader::WaitForWork(Source& source) {
    std::unique_lock lock(mutex_);
    stateChanged_.wait(lock, [&] {
        return isStopping_ || seekTime_ >= 0 || (!isFullyDecoded_ && decodedFrames_.size() < kMaxFramesAhead);
    });
    // The seek requested by the caller is carried out here, on the thread that owns the Source. A
    // negative seekTime_ means that none is pending.
    if (seekTime_ >= 0) source.Seek(seekTime_), source.loopStartTime = 0, isFullyDecoded_ = false, seekTime_ = -1;
    return !isStopping_;
}

VideoReader::State VideoReader::state() {
    std::unique_lock lock(mutex_);
    // Waits for the file to open, but no longer than Web::maxWait, so the result can still be
    // Opening.
    stateChanged_.wait_for(lock, std::chrono::duration<double>(Web::maxWait), [this] { return state_ != Opening; });
    return state_;
}

bool VideoReader::TakeNewFrame(double time, Frame& frame) {
    std::lock_guard lock(mutex_);
    bool isNew = false;
    // With frames at 0.00, 0.03 and 0.07 and a time of 0.05, this skips the first, returns the
    // second and keeps the third.
    while (!decodedFrames_.empty() && decodedFrames_.front().time <= time) {
        if (frame.picture.width) unusedPictures_.push_back(std::move(frame.picture));
        frame = std::move(decodedFrames_.front()), decodedFrames_.pop_front(), isNew = true;
    }
    // The queue has room again, so the thread may continue.
    if (isNew) stateChanged_.notify_all();
    return isNew;
}

bool VideoReader::IsOver(double time) {
    std::lock_guard lock(mutex_);
    // endTime_ includes the duration of the last frame: one that starts at 9.9 and lasts 0.1
    // seconds stays visible until 10.
    return isFullyDecoded_ && decodedFrames_.empty() && time >= endTime_;
}

void VideoReader::Seek(double time) {
    std::lock_guard lock(mutex_);
    // The thread has ended, so nothing would set isFullyDecoded_ again and IsOver would stay
    // false.
    if (state_ == Broken) return;
    seekTime_ = std::max(time, 0.0), isFullyDecoded_ = false;
    // Old frames are removed immediately, so that TakeNewFrame can't return them before the thread
    // has carried out the seek.
    for (auto& frame : decodedFrames_) unusedPictures_.push_back(std::move(frame.picture));
    decodedFrames_.clear();
    stateChanged_.notify_all();
}

void VideoReader::SetLoop(bool loop) {
    std::lock_guard lock(mutex_);
    if (loop == std::exchange(isLooping_, loop) || !loop || state_ == Broken) return;
    // The decoder then reports the end once more, and Run takes the branch that repeats the video.
    isFullyDecoded_ = false;  // if the end has already been decoded, decoding continues from the beginning
    stateChanged_.notify_all();
}

double VideoReader::length() {
    std::lock_guard lock(mutex_);
    return length_;
}

}
