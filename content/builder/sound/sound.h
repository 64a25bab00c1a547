#pragma once
#include <cmath>
#include <string>
#include <vector>

namespace velmorine::content {

constexpr int rate = 44100;  // samples a second, of all that the builder makes

inline double FromDecibels(double decibels) { return std::pow(10, decibels / 20); }
inline double ToHertz(double pitch) { return 440 * std::pow(2, (pitch - 69) / 12); }  // 69 is the A above middle C

// A stereo sound, samples within ±1 once it is finished.
struct Sound {
    std::vector<float> left, right;

    Sound() = default;
    explicit Sound(double seconds) : left(size_t(seconds * rate)), right(left.size()) {}
    size_t Size() const { return left.size(); }
    void Resize(size_t size) { left.resize(size), right.resize(size); }
    // Adds another sound, `at` seconds in; what reaches beyond the end is dropped. Pan: -1 left to 1 right.
    void Add(const Sound& other, double gain = 1, double pan = 0, double at = 0);
    void Scale(double gain);
    Sound Cut(size_t begin, size_t end) const;
};

// A note as an instrument plays it.
struct Note {
    double start, end;  // seconds
    double pitch;       // 60 is middle C; for a drum of the sound font: which drum
    double velocity;    // 0 to 1
};

// As Ogg Vorbis. Quality 0 to 1: 0.5 is about 160 kbit/s.
std::string EncodeOgg(const Sound& sound, double quality);

}
