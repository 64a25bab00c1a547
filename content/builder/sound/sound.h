#pragma once
#include <string>
#include <vector>

namespace velmorine::content {

constexpr int rate = 44100;  // samples a second, of all that the builder makes

// A stereo sound, samples around 0 to ±1.
struct Sound {
    std::vector<float> left, right;

    Sound() = default;
    explicit Sound(double seconds) : left(size_t(seconds * rate)), right(left.size()) {}
    size_t Size() const { return left.size(); }
    double Seconds() const { return double(Size()) / rate; }
};

// As Ogg Vorbis. Quality 0 to 1: 0.5 is about 160 kbit/s.
std::string EncodeOgg(const Sound& sound, double quality);

}
