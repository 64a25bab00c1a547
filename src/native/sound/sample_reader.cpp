/*
 * Decodes Ogg Vorbis data held in memory into 16-bit stereo frames, either piece by piece or
 * completely in advance. OpenVorbis() checks the file and returns a reader that decodes on each
 * Read(). DecodeVorbis() drains such a reader into a DecodedSound, which readers from
 * CreateDecodedReader() then share, each with its own position. Both kinds of reader offer the
 * same interface, so a playback needn't know which one it has.
 */
#include "native/sound/sample_reader.h"

#include <fmt/core.h>
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cstring>

namespace velmorine {

static constexpr int maxSoundSeconds = 1200;

std::string BufferInfo::ToString() const {
    return fmt::format("{{pcmSize:{}, frequency:{}, chCnt:{}, br:{}, sec:{}, pps:{}}}", pcmSize, frequency,
                       channelCount, bitrate, secTimeLength, pcmSizePerSec);
}

// Converts a level from -1 to 1 to a 16-bit number. Adding an offset first makes the rounding faster.
static int16_t ToSample(float level) {
    // The extra 0.5 makes the cast round to the nearest number: 0.5 becomes 49152.5, then 49152,
    // then 16384. Level 1 is limited to 32767, and NaN fails the first comparison and becomes
    // -32768.
    const float shiftedLevel = level * 32768 + 32768.5f;
    return static_cast<int16_t>(static_cast<int>(shiftedLevel > 0 ? shiftedLevel < 65535 ? shiftedLevel : 65535 : 0) -
                                32768);
}

// Must stay at one address once opened, because the callbacks receive a pointer to it.
class VorbisReader : public SampleReader {
public:
    VorbisReader(std::string bytes) : bytes_(std::move(bytes)) {}
    ~VorbisReader() override {
        if (isOpen_) ov_clear(&file_);
    }

    std::string Open() {
        // No close function is needed, since the reader owns the bytes. The seek and tell
        // functions make the file seekable, which ov_pcm_total and ov_pcm_seek require.
        static constexpr ov_callbacks callbacks{
            .read_func =
                [](void* target, size_t size, size_t count, void* self) {
                    return static_cast<VorbisReader*>(self)->ReadBytes(static_cast<char*>(target), size * count) / size;
                },
            .seek_func = [](void* self, ogg_int64_t offset,
                            int origin) { return static_cast<VorbisReader*>(self)->SeekToByte(offset, origin); },
            .close_func = nullptr,
            .tell_func = [](void* self) { return static_cast<long>(static_cast<VorbisReader*>(self)->position_); },
        };
        // Stays true even if a check below fails, so that the destructor still releases the
        // decoder.
        isOpen_ = ov_open_callbacks(this, &file_, nullptr, 0, callbacks) == 0;
        if (!isOpen_) return "not an Ogg Vorbis file";
        const vorbis_info& format = *ov_info(&file_, -1);
        length = ov_pcm_total(&file_, -1);
        // Chained streams could differ in rate and channels, but `info` describes only one format.
        if (ov_streams(&file_) != 1) return "the file contains more than one sound";
        if (format.channels > 2) return "the sound has more than two channels";
        if (format.rate < 8000 || format.rate > 96000) return "the sample rate isn't between 8 and 96 kHz";
        // Also catches a negative error code from ov_pcm_total. The limit keeps pcmSize within an
        // int: at most 1200 * 96000 * 4 = 460,800,000 bytes.
        if (length <= 0 || length > maxSoundSeconds * format.rate)
            return "the sound is empty or longer than 20 minutes";
        // Counts the channels of the file, so a mono sound has 2 bytes per frame here, although
        // Read() returns stereo frames.
        const int bytesPerFrame = 2 * format.channels;
        info = {.pcmSize = static_cast<int>(length * bytesPerFrame),
                .frequency = static_cast<int>(format.rate),
                .channelCount = format.channels,
                .bitrate = static_cast<int>(ov_bitrate(&file_, -1)),
                .secTimeLength = static_cast<float>(length) / static_cast<float>(format.rate),
                .pcmSizePerSec = static_cast<int>(format.rate) * bytesPerFrame};
        // Decodes one frame as a test. If this fails, the decoder is incomplete and must not be used again.
        Frame firstFrame;
        // Needs `info` to be set already, because Read() uses its channel count.
        if (Read({&firstFrame, 1}) == 0) return "the sound can't be decoded";
        Seek(0);
        return {};
    }

    size_t Read(std::span<Frame> frames) override {
        size_t totalCount = 0;
        // One call of ov_read_float often returns fewer frames than requested, so this repeats
        // until the span is full.
        while (totalCount < frames.size()) {
            int section;
            float** channels;
            const int maxCount = static_cast<int>(std::min<size_t>(frames.size() - totalCount, 1 << 20));
            const long readCount = ov_read_float(&file_, &channels, maxCount, &section);
            if (readCount == OV_HOLE) continue;  // part of the file is missing or corrupt; decoding continues after it
            // 0 is the end and a negative number an error; the frames decoded before it are still
            // returned.
            if (readCount <= 0) break;
            // For mono, both pointers refer to channel 0, so the sound is the same on both sides.
            const float *left = channels[0], *right = channels[info.channelCount - 1];
            Frame* target = &frames[totalCount];
            for (long i = 0; i < readCount; ++i) target[i] = {ToSample(left[i]), ToSample(right[i])};
            totalCount += readCount;
        }
        return totalCount;
    }

    void Seek(int64_t frame) override { ov_pcm_seek(&file_, frame); }

private:
    size_t ReadBytes(char* target, size_t size) {
        // Can't wrap around, because SeekToByte() never lets position_ exceed the size. At the
        // end, this gives 0, which means end of file.
        size = std::min(size, bytes_.size() - position_);
        std::memcpy(target, bytes_.data() + position_, size);
        position_ += size;
        return size;
    }
    int SeekToByte(int64_t offset, int origin) {
        const int64_t newPosition = offset + static_cast<int64_t>(origin == SEEK_SET   ? 0
                                                                  : origin == SEEK_CUR ? position_
                                                                                       : bytes_.size());
        // The position just behind the last byte is valid; the decoder goes there to find the
        // file's size.
        if (newPosition < 0 || newPosition > std::ssize(bytes_)) return -1;
        return position_ = newPosition, 0;
    }

    std::string bytes_;
    size_t position_ = 0;
    OggVorbis_File file_{};
    bool isOpen_ = false;
};

std::unique_ptr<SampleReader> OpenVorbis(std::string bytes, std::string& error) {
    auto reader = std::make_unique<VorbisReader>(std::move(bytes));
    error = reader->Open();
    return error.empty() ? std::move(reader) : nullptr;
}

std::shared_ptr<const DecodedSound> DecodeVorbis(std::string bytes, std::string& error) {
    const auto reader = OpenVorbis(std::move(bytes), error);
    if (!reader) return nullptr;
    auto sound = std::make_shared<DecodedSound>();
    sound->info = reader->info;
    sound->frames.resize(reader->length);
    const size_t frameCount = reader->Read(sound->frames);
    // Drops the silent rest if damaged data gave fewer frames than announced. `info` keeps the
    // announced size.
    sound->frames.resize(frameCount);
    return sound;
}

class DecodedReader : public SampleReader {
public:
    DecodedReader(std::shared_ptr<const DecodedSound> sound) : sound_(std::move(sound)) {
        info = sound_->info;
        // Taken from the frames, not from `info`, because decoding may have ended early.
        length = std::ssize(sound_->frames);
    }
    size_t Read(std::span<Frame> frames) override {
        const size_t count = std::min(frames.size(), sound_->frames.size() - position_);
        std::copy_n(sound_->frames.begin() + static_cast<std::ptrdiff_t>(position_), count, frames.begin());
        position_ += count;
        return count;
    }
    // The clamping keeps position_ within the frames, which the subtraction in Read() depends on.
    void Seek(int64_t frame) override { position_ = std::clamp<int64_t>(frame, 0, length); }

private:
    std::shared_ptr<const DecodedSound> sound_;
    size_t position_ = 0;
};

std::unique_ptr<SampleReader> CreateDecodedReader(std::shared_ptr<const DecodedSound> sound) {
    return std::make_unique<DecodedReader>(std::move(sound));
}

}
