#pragma once
#include <cmath>
#include <string>
#include <vector>

namespace velmorine::content {

constexpr int sampleRate = 44100;  // samples per second

inline double DecibelsToGain(double decibels) { return std::pow(10, decibels / 20); }
inline double PitchToHertz(double pitch) { return 440 * std::pow(2, (pitch - 69) / 12); }  // 69 is the A above middle C

// A stereo sound. The samples of a finished sound are within ±1.
struct Sound {
    std::vector<float> left, right;

    Sound() = default;
    explicit Sound(double seconds) : left(size_t(seconds * sampleRate)), right(left.size()) {}
    size_t Size() const { return left.size(); }
    void Resize(size_t size) { left.resize(size), right.resize(size); }
    // Mixes in another sound, beginning at `startSeconds`. Anything beyond the end is cut off. `pan`: -1 is left, 1 is
    // right.
    void MixIn(const Sound& other, double gain = 1, double pan = 0, double startSeconds = 0);
    void ApplyGain(double gain);
    Sound Slice(size_t begin, size_t end) const;
};

struct Note {
    double start, end;  // seconds
    double pitch;       // 60 is middle C; for drum kits, the number of the drum
    double velocity;    // 0 to 1
};

// Encodes as Ogg Vorbis. `quality` is between 0 and 1: 0.5 is about 160 kbit/s.
std::string EncodeOgg(const Sound& sound, double quality);

}
