#pragma once
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace velmorine {

struct Frame {  // one sample per channel
    int16_t left, right;
};

struct BufferInfo {
    int pcmSize = 0;  // decoded size in bytes
    int frequency = 0, channelCount = 0, bitrate = 0;
    float secTimeLength = 0;
    int pcmSizePerSec = 0;
    std::string ToString() const;
};

// Reads the frames of a sound, starting at the current position.
class SampleReader {
public:
    virtual ~SampleReader() = default;
    virtual size_t Read(std::span<Frame> frames) = 0;  // returns fewer frames only at the end, or if decoding fails
    virtual void Seek(int64_t frame) = 0;
    BufferInfo info;
    int64_t length = 0;  // in frames
};

// Returns a reader that decodes an Ogg Vorbis file on the fly. On failure, returns null and sets `error` to the reason.
std::unique_ptr<SampleReader> OpenVorbis(std::string bytes, std::string& error);

struct DecodedSound {
    std::vector<Frame> frames;
    BufferInfo info;
};
std::shared_ptr<const DecodedSound> Decode(std::string vorbis, std::string& error);
std::unique_ptr<SampleReader> ReadDecoded(std::shared_ptr<const DecodedSound> sound);

}
