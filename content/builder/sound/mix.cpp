/*
 * Provides the signal processing for stereo sounds: mixing, filters, loudness measurement,
 * dynamics, reverb, echo and mastering. Most functions change a Sound in place, while MakeReverb
 * and MakeEcho return only the effect, to be mixed in separately. The filter formulas yield plain
 * coefficients, and StereoFilter adds the running state that lets ApplyFilters and the
 * measurements handle both channels together. Master chains these tools and measures the loudness
 * again after each stage that changes it, so the order of its steps matters.
 */
#include "mix.h"

#include <algorithm>
#include <array>
#include <deque>
#include <numbers>

namespace velmorine::content {

void Sound::MixIn(const Sound& other, double gain, double pan, double startSeconds) {
    const float leftGain = float(gain * std::min(1.0, 1 - pan)), rightGain = float(gain * std::min(1.0, 1 + pan));
    const size_t firstSample = size_t(startSeconds * sampleRate + 0.5);
    for (size_t i = 0; i < other.Size() && firstSample + i < Size(); i++)
        left[firstSample + i] += leftGain * other.left[i], right[firstSample + i] += rightGain * other.right[i];
}

void Sound::ApplyGain(double gain) {
    for (auto* side : {&left, &right})
        for (float& sample : *side) sample *= float(gain);
}

// `end` is exclusive, and neither index may exceed the size.
Sound Sound::Slice(size_t begin, size_t end) const {
    Sound slice;
    slice.left.assign(left.data() + begin, left.data() + end);
    slice.right.assign(right.data() + begin, right.data() + end);
    return slice;
}

namespace {

struct BiquadParameters {
    double cosine, alpha;
    BiquadParameters(double hertz, double qFactor) {
        // Frequencies are kept just below half the sample rate. At that point the sine would be 0,
        // and above it negative, which would make the filter unstable.
        const double radians = 2 * std::numbers::pi * std::min(hertz, 0.49 * sampleRate) / sampleRate;
        cosine = std::cos(radians), alpha = std::sin(radians) / (2 * qFactor);
    }
};

// Divides everything by a0, so that running the filter needs no division.
Filter MakeFilter(double b0, double b1, double b2, double a0, double a1, double a2) {
    return {.b0 = b0 / a0, .b1 = b1 / a0, .b2 = b2 / a0, .a1 = a1 / a0, .a2 = a2 / a0};
}

}

// The coefficients give a gain of 1 at 0 Hz, so low frequencies keep their level. HighPass is the
// counterpart, whose b0, b1 and b2 add up to 0 and thus block a constant offset.
Filter Filter::LowPass(double hertz, double qFactor) {
    const auto [cosine, alpha] = BiquadParameters(hertz, qFactor);
    return MakeFilter((1 - cosine) / 2, 1 - cosine, (1 - cosine) / 2, 1 + alpha, -2 * cosine, 1 - alpha);
}
Filter Filter::HighPass(double hertz, double qFactor) {
    const auto [cosine, alpha] = BiquadParameters(hertz, qFactor);
    return MakeFilter((1 + cosine) / 2, -1 - cosine, (1 + cosine) / 2, 1 + alpha, -2 * cosine, 1 - alpha);
}
// Has a gain of 1 at the centre frequency, so the power measured in different bands can be
// compared.
Filter Filter::BandPass(double hertz, double qFactor) {
    const auto [cosine, alpha] = BiquadParameters(hertz, qFactor);
    return MakeFilter(alpha, 0, -alpha, 1 + alpha, -2 * cosine, 1 - alpha);
}
Filter Filter::Bell(double hertz, double qFactor, double decibels) {
    const auto [cosine, alpha] = BiquadParameters(hertz, qFactor);
    // Divides by 40 instead of 20 because the amplitude enters the formula twice: 6 decibels give
    // about 1.41 here, and 1.41² ≈ 2 at the centre.
    const double amplitude = std::pow(10, decibels / 40);
    return MakeFilter(1 + alpha * amplitude, -2 * cosine, 1 - alpha * amplitude, 1 + alpha / amplitude, -2 * cosine,
                      1 - alpha / amplitude);
}
// Leaves the lowest frequencies as they are and approaches the full change far above `hertz`.
Filter Filter::HighShelf(double hertz, double decibels) {
    const auto [cosine, alpha] = BiquadParameters(hertz, 0.707);
    const double amplitude = std::pow(10, decibels / 40), slope = 2 * std::sqrt(amplitude) * alpha;
    const double sum = amplitude + 1, difference = amplitude - 1;
    return MakeFilter(amplitude * (sum + difference * cosine + slope), -2 * amplitude * (difference + sum * cosine),
                      amplitude * (sum + difference * cosine - slope), sum - difference * cosine + slope,
                      2 * (difference - sum * cosine), sum - difference * cosine - slope);
}

namespace {

using StereoSample = double __attribute__((vector_size(16)));
StereoSample SampleAt(const Sound& sound, size_t index) { return {sound.left[index], sound.right[index]}; }
// A filter that processes both channels at once.
struct StereoFilter {
    // Only the coefficients of this filter are used. The state is in z1 and z2, one value per
    // channel, and has to persist from one sample to the next.
    Filter filter;
    StereoSample z1{}, z2{};
    StereoSample operator()(StereoSample in) {
        const StereoSample out = filter.b0 * in + z1;
        z1 = filter.b1 * in - filter.a1 * out + z2;
        z2 = filter.b2 * in - filter.a2 * out;
        return out;
    }
};

}

// Calls `processBlock` for each block of 0.1 s. To save time, skips silent blocks that follow another silent block.
template <class Process> static void ForEachAudibleBlock(const Sound& sound, const Process& processBlock) {
    constexpr size_t blockSize = sampleRate / 10;
    bool wasSilent = false;
    for (size_t begin = 0; begin < sound.Size(); begin += blockSize) {
        const size_t end = std::min(sound.Size(), begin + blockSize);
        bool isSilent = true;
        // Looks at the block before it is processed, because `processBlock` may overwrite these
        // samples.
        for (size_t i = begin; i < end && isSilent; i++) isSilent = sound.left[i] == 0 && sound.right[i] == 0;
        // The first silent block is still processed, so that filters can ring out into it. What
        // would ring longer is cut off, and their state stays frozen until sound returns.
        if (!isSilent || !wasSilent) processBlock(begin, end);
        wasSilent = isSilent;
    }
}

// Runs the filters one after the other, each starting from silence, so a sound has to be passed
// whole and not in pieces.
void ApplyFilters(Sound& sound, std::span<const Filter> filters) {
    std::vector<StereoFilter> stereoFilters;
    for (auto& filter : filters) stereoFilters.push_back({filter});
    ForEachAudibleBlock(sound, [&](size_t begin, size_t end) {
        for (size_t i = begin; i < end; i++) {
            StereoSample sample = SampleAt(sound, i);
            for (auto& filter : stereoFilters) sample = filter(sample);
            sound.left[i] = float(sample[0]), sound.right[i] = float(sample[1]);
        }
    });
}

double PeakLevel(const Sound& sound) {
    float peak = 0;
    for (auto* side : {&sound.left, &sound.right})
        for (float sample : *side) peak = std::max(peak, std::abs(sample));
    return peak;
}

// Measures K-weighted power as in broadcasting: in windows of 0.4 s, ten times per second.
static std::vector<double> MeasurePowers(const Sound& sound) {
    constexpr size_t blockSize = sampleRate / 10;
    // At least four blocks, so that even a very short sound yields one window. An incomplete block
    // at the end of a longer sound is left out.
    const size_t blockCount = std::max<size_t>(4, sound.Size() / blockSize);
    StereoFilter highShelf{Filter::HighShelf(1500, 4)}, highPass{Filter::HighPass(38, 0.5)};
    std::vector<double> blockEnergies(blockCount), powers;
    ForEachAudibleBlock(sound, [&](size_t begin, size_t end) {
        for (size_t i = begin; i < std::min(end, blockCount * blockSize); i++) {
            const StereoSample weightedSample = highPass(highShelf(SampleAt(sound, i)));
            blockEnergies[i / blockSize] +=
                weightedSample[0] * weightedSample[0] + weightedSample[1] * weightedSample[1];
        }
    });
    // Each window shares three of its four blocks with the next one: a second of sound has 10
    // blocks and thus 7 windows.
    for (size_t i = 0; i + 4 <= blockCount; i++)
        powers.push_back((blockEnergies[i] + blockEnergies[i + 1] + blockEnergies[i + 2] + blockEnergies[i + 3]) /
                         (4 * blockSize));
    return powers;
}

// The lower limit avoids the logarithm of 0, so silence measures about -100.7.
static double ToLoudness(double power) { return -0.691 + 10 * std::log10(std::max(power, 1e-10)); }

double Loudness(const Sound& sound) {
    const auto powers = MeasurePowers(sound);
    const auto meanAbove = [&](double threshold) {
        double sum = 0, count = 0;
        for (double power : powers)
            if (power > threshold) sum += power, count++;
        return count > 0 ? sum / count : 0;
    };
    constexpr double silenceThreshold = 1e-7;
    const double pauseThreshold = 0.1 * meanAbove(silenceThreshold);
    return ToLoudness(meanAbove(pauseThreshold));
}

double MaxLoudness(const Sound& sound) { return ToLoudness(std::ranges::max(MeasurePowers(sound))); }

// A single envelope follows the louder channel and controls both, so the stereo image doesn't
// shift.
void Compress(Sound& sound, double thresholdDecibels, double ratio, double attackSeconds, double releaseSeconds) {
    const double attackRate = 1 - std::exp(-1 / (attackSeconds * sampleRate)),
                 releaseRate = 1 - std::exp(-1 / (releaseSeconds * sampleRate));
    // With a ratio of 2 the exponent is -0.5: an envelope at four times the threshold halves the
    // gain, which leaves twice the threshold.
    const double thresholdLevel = DecibelsToGain(thresholdDecibels), exponent = 1 / ratio - 1;
    double envelope = 0;
    for (size_t i = 0; i < sound.Size(); i++) {
        const double peak = std::max(std::abs(sound.left[i]), std::abs(sound.right[i]));
        // Moves a fixed fraction of the remaining distance per sample, with separate speeds for
        // rising and falling.
        envelope += (peak > envelope ? attackRate : releaseRate) * (peak - envelope);
        if (envelope <= thresholdLevel) continue;
        const float gain = float(std::pow(envelope / thresholdLevel, exponent));
        sound.left[i] *= gain, sound.right[i] *= gain;
    }
}

// Lowers the sound at each hit and lets it recover. The times must be ascending, because the
// effect of a hit ends where the next one begins.
void Duck(Sound& sound, const std::vector<double>& hitTimes, double decibels, double releaseSeconds) {
    constexpr double dropSeconds = 0.004;
    const double lowestGain = DecibelsToGain(-decibels);
    for (size_t hitIndex = 0; hitIndex < hitTimes.size(); hitIndex++) {
        const size_t begin = size_t(std::max(0.0, hitTimes[hitIndex]) * sampleRate);
        const size_t end = std::min(
            sound.Size(), hitIndex + 1 < hitTimes.size() ? size_t(hitTimes[hitIndex + 1] * sampleRate) : sound.Size());
        for (size_t i = begin; i < end; i++) {
            const double secondsSinceDrop = double(i - begin) / sampleRate;
            // Stays at 0 during the drop, then rises to 1 over the release time. For 6 decibels
            // the lowest gain is about 0.5, and halfway through the release the curve below gives
            // about 0.75.
            const double recovery = std::clamp((secondsSinceDrop - dropSeconds) / releaseSeconds, 0.0, 1.0);
            const double gain = secondsSinceDrop < dropSeconds
                                    ? 1 - (1 - lowestGain) * secondsSinceDrop / dropSeconds
                                    : lowestGain + (1 - lowestGain) * recovery * recovery * (3 - 2 * recovery);
            sound.left[i] *= float(gain), sound.right[i] *= float(gain);
            // From here to the next hit the gain would be 1, so the remaining samples can be
            // skipped.
            if (recovery >= 1) break;
        }
    }
}

void LimitPeaks(Sound& sound, double decibels) {
    const double ceiling = DecibelsToGain(decibels);
    // A window of 4 ms, by which the gain starts to fall before a peak.
    constexpr size_t lookahead = sampleRate / 250;
    constexpr double releaseSamples = 0.08 * sampleRate;
    const size_t size = sound.Size();
    // Spreads each gain reduction over the window around it, releases it slowly, and smooths the result.
    std::vector<double> gains(size + lookahead, 1.0);
    // Gains increase from front to back. An earlier index whose gain isn't lower than the new one
    // can never be the minimum again and is dropped.
    std::deque<size_t> windowMinima;  // indices in `neededGain`, lowest gain first
    std::vector<double> neededGain(size + lookahead, 1.0);
    for (size_t i = 0; i < size; i++) {
        const double peak = std::max(std::abs(sound.left[i]), std::abs(sound.right[i]));
        if (peak > ceiling) neededGain[i] = ceiling / peak;
    }
    double currentGain = 1;
    for (size_t i = 0; i < size + lookahead; i++) {
        while (!windowMinima.empty() && neededGain[windowMinima.back()] >= neededGain[i]) windowMinima.pop_back();
        windowMinima.push_back(i);
        // The window moves by one sample at a time, so at most one index expires.
        if (windowMinima.front() + lookahead < i) windowMinima.pop_front();
        // Falls at once to the lowest gain in the window, but rises only by a small part of the
        // remaining distance.
        currentGain = std::min(neededGain[windowMinima.front()], currentGain + (1 - currentGain) / releaseSamples);
        gains[i] = currentGain;
    }
    // Starts as if the gain had been 1 before the beginning, matching the 1.0 subtracted for the
    // first samples.
    double sum = double(lookahead);
    for (size_t i = 0; i < size + lookahead; i++) {
        // A running sum of the last `lookahead` gains. The sample it applies to lies `lookahead`
        // back, so all gains in the sum already take that sample's peak into account, and their
        // average can't exceed what it needs.
        sum += gains[i] - (i >= lookahead ? gains[i - lookahead] : 1.0);
        if (i < lookahead) continue;
        // Rounding errors in the running sum could otherwise push the gain slightly above 1.
        const float smoothGain = float(std::min(1.0, sum / double(lookahead)));
        sound.left[i - lookahead] *= smoothGain, sound.right[i - lookahead] *= smoothGain;
    }
}

// A feedback delay network with eight delay lines. Their different lengths avoid ringing at a particular pitch.
Sound MakeReverb(const Sound& sound, double decaySeconds, double cutoffHertz) {
    constexpr double diffusion = 0.65, outputGain = 0.35;
    constexpr std::array<size_t, 8> delayLengths = {1427, 1637, 1871, 2053, 2311, 2539, 2791, 3067};
    constexpr std::array<size_t, 4> diffuserLengths = {142, 107, 379, 277};
    constexpr size_t preDelay = sampleRate / 60;
    struct DelayLine {
        std::vector<double> buffer;
        size_t position = 0;
        // The oldest sample, until it is overwritten. Each step must read it, write the new one
        // and then advance, which makes the delay equal to the buffer's size.
        double& Current() { return buffer[position]; }
        void Advance() { position = position + 1 == buffer.size() ? 0 : position + 1; }
    };
    std::array<DelayLine, 8> delayLines;
    std::array<std::array<DelayLine, 4>, 2> diffusers;
    std::array<double, 8> feedbackGains, dampedSamples{};
    for (size_t k = 0; k < 8; k++) {
        delayLines[k].buffer.resize(delayLengths[k]);
        // Every line loses 60 decibels in `decaySeconds`, whatever its length. For a decay of 1 s,
        // a line of 0.1 s would get about 0.5, and ten passes make 0.001.
        feedbackGains[k] = std::pow(0.001, double(delayLengths[k]) / (decaySeconds * sampleRate));
    }
    // The right side's diffusers are slightly longer, such as 155 instead of 142 samples, so that
    // the two channels differ.
    for (size_t side = 0; side < 2; side++)
        for (size_t k = 0; k < 4; k++) diffusers[side][k].buffer.resize(diffuserLengths[k] + 13 * side);
    const double damping = std::exp(-2 * std::numbers::pi * cutoffHertz / sampleRate);

    Sound reverb;
    // No longer than the input, so the sound needs silence at its end if the reverb is to fade out
    // completely.
    reverb.Resize(sound.Size());
    for (size_t i = preDelay; i < sound.Size(); i++) {
        double input[2] = {sound.left[i - preDelay], sound.right[i - preDelay]};
        for (size_t side = 0; side < 2; side++)
            for (auto& diffuser : diffusers[side]) {
                // An all-pass filter: it smears the sound in time without changing the balance of
                // frequencies.
                const double delayedSample = diffuser.Current(), out = delayedSample - diffusion * input[side];
                diffuser.Current() = input[side] + diffusion * out;
                diffuser.Advance();
                input[side] = out;
            }
        std::array<double, 8> out;
        double sum = 0;
        for (size_t k = 0; k < 8; k++) {
            // A low-pass filter in the feedback path, which makes high frequencies fade sooner.
            dampedSamples[k] = delayLines[k].Current() + damping * (dampedSamples[k] - delayLines[k].Current());
            out[k] = dampedSamples[k] * feedbackGains[k];
            sum += out[k];
        }
        for (size_t k = 0; k < 8; k++) {
            // Mixes all lines while preserving their total energy, so only the feedback gains and
            // the damping make the sound decay. An output of 1 in a single line becomes 0.75 there
            // and -0.25 in the seven others: 0.5625 + 7 × 0.0625 = 1.
            delayLines[k].Current() = out[k] - sum / 4 + input[k % 2];
            delayLines[k].Advance();
        }
        reverb.left[i] = float(outputGain * (out[0] - out[2] + out[4] - out[6]));
        reverb.right[i] = float(outputGain * (out[1] - out[3] + out[5] - out[7]));
    }
    return reverb;
}

Sound MakeEcho(const Sound& sound, double delaySeconds, double feedback) {
    Sound echo;
    echo.Resize(sound.Size());
    // Filters keep state, so each side needs its own pair.
    Filter lowPass[2] = {Filter::LowPass(3500), Filter::LowPass(3500)},
           highPass[2] = {Filter::HighPass(300), Filter::HighPass(300)};
    // Has to be at least 1, because the loop reads echo samples that it has already written.
    const size_t delaySamples = size_t(delaySeconds * sampleRate);
    for (size_t i = delaySamples; i < sound.Size(); i++) {  // a ping-pong echo, which alternates between left and right
        const double mono = 0.5 * (sound.left[i - delaySamples] + sound.right[i - delaySamples]);
        // Only the left side receives the input, and the right side repeats the left. With a
        // feedback of 0.5, the repeats are 1 on the left, 0.5 on the right and 0.25 on the left,
        // each filtered once more than the one before.
        echo.left[i] = float(highPass[0](lowPass[0](mono + feedback * echo.right[i - delaySamples])));
        echo.right[i] = float(highPass[1](lowPass[1](feedback * echo.left[i - delaySamples])));
    }
    return echo;
}

void FadeOut(Sound& sound, double seconds) {
    const size_t fadeSize = std::min(sound.Size(), size_t(seconds * sampleRate));
    // Counts backwards from the end, so the very last sample becomes 0. A fade longer than the
    // sound covers all of it.
    for (size_t i = 0; i < fadeSize; i++) {
        const float gain = float(i) / float(fadeSize);
        sound.left[sound.Size() - 1 - i] *= gain, sound.right[sound.Size() - 1 - i] *= gain;
    }
}

// Shifts the frequency balance towards that of typical pop music.
static void BalanceFrequencies(Sound& sound) {
    constexpr double strength = 0.6, maxChange = 4;  // `maxChange` in decibels
    constexpr std::array<std::pair<double, double>, 8> targets = {
        // {hertz, decibels} for each octave
        {{50, -2}, {100, 0}, {200, -2.5}, {400, -4.5}, {800, -6.5}, {1600, -8.5}, {3200, -10.5}, {6400, -13}}};
    std::array<StereoFilter, 8> bandFilters;
    for (size_t k = 0; k < targets.size(); k++) bandFilters[k] = {Filter::BandPass(targets[k].first, 1.4)};
    std::array<StereoSample, 8> powers{};
    for (size_t i = 0; i < sound.Size(); i++)
        for (size_t k = 0; k < targets.size(); k++) {
            const StereoSample filteredSample = bandFilters[k](SampleAt(sound, i));
            powers[k] += filteredSample * filteredSample;
        }
    std::array<double, 8> corrections;
    double meanCorrection = 0;
    for (size_t k = 0; k < targets.size(); k++) {
        // The small constant avoids the logarithm of 0 in an empty band. Powers are sums, not
        // averages, but the resulting offset is the same for all bands and disappears when the
        // mean is subtracted.
        corrections[k] = targets[k].second - 10 * std::log10(powers[k][0] + powers[k][1] + 1e-9);
        meanCorrection += corrections[k] / double(targets.size());
    }
    std::vector<Filter> equalizer;
    for (size_t k = 0; k < targets.size(); k++) {
        // Applies only part of the deviation: a band that is 5 decibels too quiet gets 3, and one
        // that is 10 too quiet would get 6 but is held to 4.
        const double decibels = std::clamp(strength * (corrections[k] - meanCorrection), -maxChange, maxChange);
        // The top band gets a shelf, so that the frequencies above it are changed along with it.
        const bool isHighest = k + 1 == targets.size();
        equalizer.push_back(isHighest ? Filter::HighShelf(5200, decibels)
                                      : Filter::Bell(targets[k].first, 1.2, decibels));
    }
    ApplyFilters(sound, equalizer);
}

void Master(Sound& sound, double loudness) {
    // Very low frequencies go first, so that they don't influence the following measurements or
    // the compressor.
    ApplyFilters(sound, Filter::HighPass(28));
    BalanceFrequencies(sound);
    // Brings the sound to its target level before compression, because the compressor's threshold
    // is absolute and would otherwise act differently on quiet and loud mixes.
    sound.ApplyGain(DecibelsToGain(loudness - Loudness(sound)));
    Compress(sound, -9, 1.8, 0.02, 0.18);
    for (int i = 0; i < 3; i++) {  // makes up for the loudness lost in the limiter
        sound.ApplyGain(DecibelsToGain(loudness - Loudness(sound)));
        // The limiter has to be the last step, since the gain before it can raise peaks above the
        // ceiling again.
        LimitPeaks(sound, -1.2);
    }
}

}
