#include "native/sound/sample_reader.h"

#include <fmt/core.h>
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cstring>

namespace velmorine {

static constexpr int mostSeconds = 1200;

std::string BufferInfo::ToString() const {
    return fmt::format("{{pcmSize:{}, frequency:{}, chCnt:{}, br:{}, sec:{}, pps:{}}}", pcmSize, frequency,
                       channelCount, bitrate, secTimeLength, pcmSizePerSec);
}

// Rounds by truncating a positive number, because the compiler can vectorise that.
static int16_t Sample(float level) {
    const float above = level * 32768 + 32768.5f;
    return static_cast<int16_t>(static_cast<int>(above > 0 ? above < 65535 ? above : 65535 : 0) - 32768);
}

class VorbisReader : public SampleReader {
public:
    VorbisReader(std::string bytes) : bytes_(std::move(bytes)) {}
    ~VorbisReader() override {
        if (opened_) ov_clear(&file_);
    }

    std::string Open() {
        static constexpr ov_callbacks memory{
            .read_func =
                [](void* to, size_t size, size_t count, void* self) {
                    return static_cast<VorbisReader*>(self)->Take(static_cast<char*>(to), size * count) / size;
                },
            .seek_func = [](void* self, ogg_int64_t offset,
                            int from) { return static_cast<VorbisReader*>(self)->Move(offset, from); },
            .close_func = nullptr,
            .tell_func = [](void* self) { return static_cast<long>(static_cast<VorbisReader*>(self)->at_); },
        };
        opened_ = ov_open_callbacks(this, &file_, nullptr, 0, memory) == 0;
        if (!opened_) return "not an Ogg Vorbis file";
        const vorbis_info& format = *ov_info(&file_, -1);
        length = ov_pcm_total(&file_, -1);
        if (ov_streams(&file_) != 1) return "the file contains more than one sound";
        if (format.channels > 2) return "the sound has more than two channels";
        if (format.rate < 8000 || format.rate > 96000) return "the sample rate isn't between 8 and 96 kHz";
        if (length <= 0 || length > mostSeconds * format.rate) return "the sound is empty or longer than 20 minutes";
        const int bytesPerFrame = 2 * format.channels;
        info = {.pcmSize = static_cast<int>(length * bytesPerFrame),
                .frequency = static_cast<int>(format.rate),
                .channelCount = format.channels,
                .bitrate = static_cast<int>(ov_bitrate(&file_, -1)),
                .secTimeLength = static_cast<float>(length) / static_cast<float>(format.rate),
                .pcmSizePerSec = static_cast<int>(format.rate) * bytesPerFrame};
        // If the decoder fails at the start, its tables are incomplete, and it must not be used again.
        Frame first;
        if (Read({&first, 1}) == 0) return "the sound can't be decoded";
        Seek(0);
        return {};
    }

    size_t Read(std::span<Frame> frames) override {
        size_t count = 0;
        while (count < frames.size()) {
            int part;
            float** sides;
            const int most = static_cast<int>(std::min<size_t>(frames.size() - count, 1 << 20));
            const long got = ov_read_float(&file_, &sides, most, &part);
            if (got == OV_HOLE) continue;  // data is missing here, but the rest can be decoded
            if (got <= 0) break;
            const float *left = sides[0], *right = sides[info.channelCount - 1];
            Frame* to = &frames[count];
            for (long i = 0; i < got; ++i) to[i] = {Sample(left[i]), Sample(right[i])};
            count += got;
        }
        return count;
    }

    void Seek(int64_t frame) override { ov_pcm_seek(&file_, frame); }

private:
    size_t Take(char* to, size_t size) {
        size = std::min(size, bytes_.size() - at_);
        std::memcpy(to, bytes_.data() + at_, size);
        at_ += size;
        return size;
    }
    int Move(int64_t offset, int from) {
        const int64_t to = offset + static_cast<int64_t>(from == SEEK_SET ? 0 : from == SEEK_CUR ? at_ : bytes_.size());
        if (to < 0 || to > std::ssize(bytes_)) return -1;
        return at_ = to, 0;
    }

    std::string bytes_;
    size_t at_ = 0;
    OggVorbis_File file_{};
    bool opened_ = false;
};

std::unique_ptr<SampleReader> OpenVorbis(std::string bytes, std::string& fault) {
    auto reader = std::make_unique<VorbisReader>(std::move(bytes));
    fault = reader->Open();
    return fault.empty() ? std::move(reader) : nullptr;
}

std::shared_ptr<const DecodedSound> Decode(std::string vorbis, std::string& fault) {
    const auto reader = OpenVorbis(std::move(vorbis), fault);
    if (!reader) return nullptr;
    auto sound = std::make_shared<DecodedSound>();
    sound->info = reader->info;
    sound->frames.resize(reader->length);
    const size_t count = reader->Read(sound->frames);
    sound->frames.resize(count);
    return sound;
}

class DecodedReader : public SampleReader {
public:
    DecodedReader(std::shared_ptr<const DecodedSound> sound) : sound_(std::move(sound)) {
        info = sound_->info;
        length = std::ssize(sound_->frames);
    }
    size_t Read(std::span<Frame> frames) override {
        const size_t count = std::min(frames.size(), sound_->frames.size() - at_);
        std::copy_n(sound_->frames.begin() + static_cast<std::ptrdiff_t>(at_), count, frames.begin());
        at_ += count;
        return count;
    }
    void Seek(int64_t frame) override { at_ = std::clamp<int64_t>(frame, 0, length); }

private:
    std::shared_ptr<const DecodedSound> sound_;
    size_t at_ = 0;
};

std::unique_ptr<SampleReader> ReadDecoded(std::shared_ptr<const DecodedSound> sound) {
    return std::make_unique<DecodedReader>(std::move(sound));
}

}
