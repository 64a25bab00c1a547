#pragma once
#include "sound.h"

#include <span>
#include <vector>

namespace velmorine::content {

// A biquad filter for one channel.
struct Filter {
    double b0 = 1, b1 = 0, b2 = 0, a1 = 0, a2 = 0;
    double z1 = 0, z2 = 0;

    static Filter LowPass(double hertz, double qFactor = 0.707);
    static Filter HighPass(double hertz, double qFactor = 0.707);
    static Filter BandPass(double hertz, double qFactor);
    static Filter Bell(double hertz, double qFactor, double decibels);
    static Filter HighShelf(double hertz, double decibels);

    void Retune(const Filter& other) { b0 = other.b0, b1 = other.b1, b2 = other.b2, a1 = other.a1, a2 = other.a2; }
    double operator()(double in) {
        const double out = b0 * in + z1;
        z1 = b1 * in - a1 * out + z2;
        z2 = b2 * in - a2 * out;
        return out;
    }
};

void ApplyFilters(Sound& sound, std::span<const Filter> filters);  // applies the filters in this order
inline void ApplyFilters(Sound& sound, const Filter& filter) { ApplyFilters(sound, {&filter, 1}); }

// Returns the perceived loudness in LUFS, ignoring pauses. Silence is about -100.
double Loudness(const Sound& sound);
double MaxLoudness(const Sound& sound);  // loudness of the loudest 0.4 s, in LUFS
double PeakLevel(const Sound& sound);

// Compresses the dynamic range by lowering the volume of passages louder than `thresholdDecibels`.
void Compress(Sound& sound, double thresholdDecibels, double ratio, double attackSeconds, double releaseSeconds);
// Lowers the volume by `decibels` at each of `hitTimes`, such as bass drum hits, then restores it within
// `releaseSeconds`.
void Duck(Sound& sound, const std::vector<double>& hitTimes, double decibels, double releaseSeconds);
void LimitPeaks(Sound& sound, double decibels);  // caps the peaks at `decibels`, relative to full scale

// Both functions return only the effect, without the original sound.
Sound MakeReverb(const Sound& sound, double decaySeconds, double cutoffHertz);
Sound MakeEcho(const Sound& sound, double delaySeconds, double feedback);

void FadeOut(Sound& sound, double seconds);

// Masters a finished mix: balances its frequencies and sets its loudness (in LUFS), without clipping.
void Master(Sound& sound, double loudness);

}
