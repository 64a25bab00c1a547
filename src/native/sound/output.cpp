#include "native/sound/output.h"

#include "native/platform_clock.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <utility>

namespace velmorine {

static constexpr int frequencyByHand = 44100, period = 1024;  // frames that are taken at once

std::unique_ptr<Output> Output::Open() {
    std::unique_ptr<Output> output(new Output);
    output->sink_ = byHand;
    output->start_ = PlatformClock::now();
    const ALCint attributes[] = {ALC_HRTF_SOFT, ALC_FALSE, 0};
    const ALCint attributesByHand[] = {ALC_FORMAT_CHANNELS_SOFT,
                                       ALC_STEREO_SOFT,
                                       ALC_FORMAT_TYPE_SOFT,
                                       ALC_SHORT_SOFT,
                                       ALC_FREQUENCY,
                                       frequencyByHand,
                                       0};
    output->device_ = byHand ? alcLoopbackOpenDeviceSOFT(nullptr) : alcOpenDevice(nullptr);
    if (!output->device_) return nullptr;
    output->context_ = alcCreateContext(output->device_, byHand ? attributesByHand : attributes);
    if (!output->context_ || !alcMakeContextCurrent(output->context_)) return nullptr;
    const ALCchar* name = alcGetString(output->device_, ALC_ALL_DEVICES_SPECIFIER);
    output->isSilent_ = byHand || !name || std::strcmp(name, "No Output") == 0;
    return output;
}

Output::~Output() {
    alcMakeContextCurrent(nullptr);
    if (context_) alcDestroyContext(context_);
    if (device_) alcCloseDevice(device_);
}

void Output::SetVolume(float volume) { alListenerf(AL_GAIN, volume); }

bool Output::IsConnected() const {
    ALCint connected = 1;
    alcGetIntegerv(device_, ALC_CONNECTED, 1, &connected);
    return connected;
}

void Output::Step() {
    const double due = std::round((PlatformClock::now() - start_) * frequencyByHand);
    for (Frame frames[period]; sink_ && given_ + period <= due; given_ += period) {
        alcRenderSamplesSOFT(device_, frames, period);
        sink_(frames);
    }
    Heard();  // the more often it looks, the better it knows
}

double Output::Taken() const {
    ALCint64SOFT clock = 0;
    alcGetInteger64vSOFT(device_, ALC_DEVICE_CLOCK_SOFT, 1, &clock);
    return static_cast<double>(clock) * 1e-9;
}

// Right after a step, the device's clock lies highest over the platform's: that is the line to keep to. It is the best
// of the last one or two seconds, since the two clocks drift apart. The way there is gentle, and never backwards.
double Output::Heard() {
    ALCint64SOFT clock[2]{};
    alcGetInteger64vSOFT(device_, ALC_DEVICE_CLOCK_LATENCY_SOFT, 2, clock);
    const double now = PlatformClock::now();
    const double latency = isSilent_ ? 0 : static_cast<double>(clock[1]) * 1e-9;
    const double seen = static_cast<double>(clock[0]) * 1e-9 - latency - now;
    if (now - bestSince_ > 1) bestBefore_ = std::exchange(best_, seen), bestSince_ = now;
    best_ = std::max(best_, seen);
    const double error = std::max(best_, bestBefore_) - offset_, passed = now - seenAt_;
    const bool lost = seenAt_ < 0 || std::abs(error) > 0.2;  // at the start, and after a standstill
    offset_ += lost ? error : std::clamp(error, -0.01 * passed, 0.1 * passed);
    seenAt_ = now;
    return now + offset_;
}

}
