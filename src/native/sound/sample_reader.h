#pragma once
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace velmorine {

struct Frame {  // the levels of both channels at one moment
    int16_t left, right;
};

struct BufferInfo {
    int pcmSize = 0;  // size in bytes, with 16 bits per sample
    int frequency = 0, channelCount = 0, bitrate = 0;
    float secTimeLength = 0;
    int pcmSizePerSec = 0;
    std::string ToString() const;
};

// Reads the frames of a sound, starting at the current position.
class SampleReader {
public:
    virtual ~SampleReader() = default;
    // Fills `frames` and returns how many frames were read: fewer than requested only at the end of the sound or after
    // an error.
    virtual size_t Read(std::span<Frame> frames) = 0;
    virtual void Seek(int64_t frame) = 0;
    BufferInfo info;
    int64_t length = 0;  // number of frames
};

// Returns a reader that decodes an Ogg Vorbis file piece by piece. On failure, returns null and sets `error`.
std::unique_ptr<SampleReader> OpenVorbis(std::string bytes, std::string& error);

struct DecodedSound {
    std::vector<Frame> frames;
    BufferInfo info;
};
std::shared_ptr<const DecodedSound> DecodeVorbis(std::string bytes, std::string& error);
std::unique_ptr<SampleReader> CreateDecodedReader(std::shared_ptr<const DecodedSound> sound);

}
