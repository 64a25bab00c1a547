/*
 * Runs the program flite to read a text aloud, then resamples the result to move its formants.
 * ReadAloud asks SynthesiseWithFlite for speech whose pitch and pace are off by the formant scale,
 * and steps through the samples at a speed that cancels this. Interpolate supplies the values
 * between samples.
 */
#include "reader.h"

#include <fmt/core.h>

#include <algorithm>
#include <cstdint>
#include <cstdio>
#include <cstring>
#include <numbers>
#include <stdexcept>

namespace velmorine::content {
namespace {

constexpr double fliteSampleRate = 16000;

std::vector<float> SynthesiseWithFlite(const std::string& text, double hertz, double durationFactor) {
    // The text goes between double quotes in a shell command. The list leaves out the double
    // quote, $, backtick and backslash, which the shell would interpret there.
    if (!std::ranges::all_of(
            text, [](unsigned char character) { return std::isalpha(character) || std::strchr(" ,.!?'-", character); }))
        throw std::runtime_error("only letters from A to Z and , . ! ? ' - can be read aloud: " + text);
    const std::string command = fmt::format(
        "flite -voice slt --setf int_f0_target_mean={:.1f} --setf int_f0_target_stddev=30 "
        "--setf duration_stretch={:.3f} -t \"{}\" -o /dev/stdout",
        hertz, durationFactor, text);
    FILE* pipe = popen(command.c_str(), "r");
    if (!pipe) throw std::runtime_error("can't start flite");
    std::string wavFile;
    char block[4096];
    for (size_t size; (size = fread(block, 1, sizeof block, pipe)) > 0;) wavFile.append(block, size);
    constexpr size_t headerSize = 44;
    if (pclose(pipe) != 0 || wavFile.size() <= headerSize || !wavFile.starts_with("RIFF"))
        throw std::runtime_error("flite can't read " + text);
    std::vector<float> samples;
    for (size_t position = headerSize; position + 1 < wavFile.size(); position += 2) {
        int16_t sample;
        std::memcpy(&sample, &wavFile[position], 2);
        samples.push_back(float(sample) / 32768);
    }
    return samples;
}

// Returns the value at a position between two samples, by sinc interpolation.
float Interpolate(const std::vector<float>& samples, double position) {
    constexpr int windowRadius = 12;
    const int lowerIndex = int(position);
    double sum = 0;
    // Uses up to 12 samples on either side: position 20.25 takes samples 9 to 32. Beyond the ends,
    // absent samples count as silence.
    for (int i = std::max(0, lowerIndex - windowRadius + 1);
         i <= std::min(int(samples.size()) - 1, lowerIndex + windowRadius); ++i) {
        const double x = std::numbers::pi * (position - i);
        const double sinc = std::abs(x) < 1e-6 ? 1 : std::sin(x) / x;
        // The cosine window fades the sinc to 0 at a distance of 12 samples, so cutting it off
        // there makes no step.
        sum += samples[size_t(i)] * sinc * (0.5 + 0.5 * std::cos(x / windowRadius));
    }
    return float(sum);
}

}

Sound ReadAloud(const std::string& text, double hertz, double formantScale) {
    // Playing speech at `formantScale` times its speed scales the formants. The pitch and pace are adjusted beforehand
    // to compensate.
    const auto samples = SynthesiseWithFlite(text, hertz / formantScale, 1.05 * formantScale);
    // With a scale of 1.2 and 220 Hz, flite speaks at 183 Hz and 1.26 times the length. Playing
    // that 1.2 times as fast gives 220 Hz and 1.05 times the length.
    const double sampleStep = fliteSampleRate * formantScale / sampleRate;
    Sound sound;
    for (double position = 0; position < double(samples.size()); position += sampleStep)
        sound.left.push_back(Interpolate(samples, position));
    sound.Resize(sound.left.size() + sampleRate / 2);
    sound.right = sound.left;
    return sound;
}

}
