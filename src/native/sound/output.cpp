/*
 * Opens an OpenAL device and context, and measures which moment of the sound is audible now. A
 * real device plays by itself, while a silent one is a loopback device that only advances when
 * Update() renders the frames due by the platform's clock. Both kinds get their context in
 * CreateContext(), which records the error codes on failure. Update() must be called regularly,
 * both to render silent output and to keep the time estimate accurate.
 */
#include "native/sound/output.h"

#include "foundation/folders.h"
#include "foundation/log.h"
#include "native/platform_clock.h"
#include "native/sound/mina_audio.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <dlfcn.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <string_view>
#include <utility>

namespace velmorine {

static constexpr int silentFrequency = 44100;

static void IgnoreAlsaError(const char*, int, const char*, int, const char*, ...) {}

// Reduces OpenAL's latency, and prevents messages on the terminal if there is no sound device.
static void ConfigureOpenAl() {
    // Runs only once, and before OpenAL is first used to list or open devices, because OpenAL Soft
    // reads these settings when it initializes.
    static bool isConfigured = false;
    if (std::exchange(isConfigured, true)) return;
    const std::string configPath = Folders::cache + "sound.conf";
    std::error_code error;
    std::filesystem::create_directories(Folders::cache, error);
    std::ofstream(configPath) << "period_size = 256\nperiods = " << Output::bufferCount
                              << "\n[pulse]\nallow-moves = true\n";
    // The last argument, false, keeps a value that the user has already set in the environment.
    setenv("ALSOFT_CONF", configPath.c_str(), false);
    setenv("ALSOFT_LOGLEVEL", "0", false);
    // Loaded at run time, so the program also works without ALSA. The library is never unloaded.
    static void* alsa = dlopen("libasound.so.2", RTLD_LAZY);
    if (void* setErrorHandler = alsa ? dlsym(alsa, "snd_lib_error_set_handler") : nullptr)
        reinterpret_cast<int (*)(decltype(&IgnoreAlsaError))>(setErrorHandler)(&IgnoreAlsaError);
}

std::vector<std::string> Output::ListDeviceNames(int& defaultIndex) {
    ConfigureOpenAl();
    std::vector<std::string> names;
    // A list of null-terminated names that ends with an empty name.
    const char* name = alcGetString(nullptr, ALC_ALL_DEVICES_SPECIFIER);
    // For "A", "BC" and the final empty name, the pointer advances by 2 and then by 3 characters,
    // and the loop ends at the empty name.
    for (; name && *name; name += names.back().size() + 1) names.emplace_back(name);
    const char* defaultName = alcGetString(nullptr, ALC_DEFAULT_ALL_DEVICES_SPECIFIER);
    // The empty string matches no entry, so an unknown default gives index 0. The index is also 0
    // if the list is empty.
    const auto found = std::find(names.begin(), names.end(), defaultName ? defaultName : "");
    defaultIndex = found == names.end() ? 0 : static_cast<int>(found - names.begin());
    return names;
}

// Returns null if there is no real sound device, because the silent device that OpenAL would use wastes processor time.
static ALCdevice* OpenRealDevice(const std::string& name) {
    // A named device that can't be opened is replaced by the default one, so a saved name may
    // refer to a device that was unplugged.
    ALCdevice* device = name.empty() ? nullptr : alcOpenDevice(name.c_str());
    if (!device && !name.empty()) Log("can't open the sound device {}", name);
    if (!device) device = alcOpenDevice(nullptr);
    if (!device || alcGetString(device, ALC_ALL_DEVICES_SPECIFIER) != std::string_view("No Output")) return device;
    alcCloseDevice(device);
    return nullptr;
}

std::unique_ptr<Output> Output::Open(const std::string& deviceName) {
    if (testSink) return OpenSilent();
    ConfigureOpenAl();
    std::unique_ptr<Output> output(new Output);
    // May be null, which CreateContext() turns into an error. The output owns the device from here
    // on, so it is closed if the context can't be created.
    output->device_ = OpenRealDevice(deviceName);
    const ALCint attributes[] = {ALC_HRTF_SOFT, ALC_FALSE, 0};
    return CreateContext(std::move(output), attributes);
}

std::unique_ptr<Output> Output::OpenSilent() {
    std::unique_ptr<Output> output(new Output);
    output->isSilent_ = true;
    output->sink_ = testSink;
    output->startTime_ = PlatformClock::now();
    output->device_ = alcLoopbackOpenDeviceSOFT(nullptr);
    // The format must match Frame, because alcRenderSamplesSOFT() writes into an array of frames
    // in Update(). The list consists of pairs and ends with 0.
    const ALCint attributes[] = {ALC_FORMAT_CHANNELS_SOFT,
                                 ALC_STEREO_SOFT,
                                 ALC_FORMAT_TYPE_SOFT,
                                 ALC_SHORT_SOFT,
                                 ALC_FREQUENCY,
                                 silentFrequency,
                                 0};
    return CreateContext(std::move(output), attributes);
}

std::unique_ptr<Output> Output::CreateContext(std::unique_ptr<Output> output, const ALCint* attributes) {
    ALCdevice* device = output->device_;
    if (device) output->context_ = alcCreateContext(device, attributes);
    if (output->context_) return output;
    // The errors must be read before returning, because destroying `output` closes the device.
    lastError = {.result = device ? MinaAudio::MINA_ERR_INIT_FAILED_ALC_CREATE_CONTEXT
                                  : MinaAudio::MINA_ERR_INIT_FAILED_ALC_OPEN_DEVICE,
                 .alcError = alcGetError(device),
                 .alError = alGetError()};
    return nullptr;
}

Output::~Output() {
    // The order matters: a context shouldn't be destroyed while it is current, and a device can't
    // be closed while it still has contexts.
    if (alcGetCurrentContext() == context_) alcMakeContextCurrent(nullptr);
    if (context_) alcDestroyContext(context_);
    if (device_) alcCloseDevice(device_);
}

// The context must be made current first, because alListenerf() applies to the current one.
void Output::MakeCurrent(float volume) {
    alcMakeContextCurrent(context_);
    alListenerf(AL_GAIN, volume);
}

bool Output::IsConnected() const {
    // Stays 1 if the query isn't supported, so such a device counts as connected.
    ALCint connected = 1;
    alcGetIntegerv(device_, ALC_CONNECTED, 1, &connected);
    return connected;
}

int Output::MaxPlaybacks() const {
    ALCint limit = 0;
    alcGetIntegerv(device_, ALC_MONO_SOURCES, 1, &limit);
    return std::max(limit, 0);
}

void Output::Update() {
    Frame frames[1024];
    // If 30 seconds have passed but only 5 were rendered, the start moves 25 seconds later. The
    // audible time is then 5 again, and the gap isn't rendered all at once.
    if (isSilent_ && MeasureAudibleTime() - RenderedTime() > 10)
        startTime_ += MeasureAudibleTime() - RenderedTime();  // skips long gaps between two updates
    // Calculated from the total time rather than the time since the last update, so rounding
    // errors don't add up. At 0.05 seconds, 2205 frames are due, rendered in blocks of 1024, 1024
    // and 157.
    const int64_t dueFrameCount = isSilent_ ? std::llround(MeasureAudibleTime() * silentFrequency) : 0;
    while (renderedFrameCount_ < dueFrameCount) {
        const auto count = static_cast<int>(std::min<int64_t>(dueFrameCount - renderedFrameCount_, std::size(frames)));
        alcRenderSamplesSOFT(device_, frames, count);
        if (sink_) sink_({frames, frames + count});
        renderedFrameCount_ += count;
    }
    MeasureAudibleTime();  // regular measurements make the results more accurate
}

double Output::RenderedTime() const {
    ALCint64SOFT clock = 0;
    alcGetInteger64vSOFT(device_, ALC_DEVICE_CLOCK_SOFT, 1, &clock);
    return static_cast<double>(clock) * 1e-9;
}

// Calculates the time from the platform's clock, because the device's own clock advances in steps. Small differences
// between the clocks are corrected gradually, so that the result doesn't jump.
double Output::MeasureAudibleTime() {
    const double now = PlatformClock::now();
    if (isSilent_) return now - startTime_;
    // The time of the sound that has reached the device, and the delay until it is audible, both in nanoseconds.
    ALCint64SOFT clockAndLatency[2]{};
    alcGetInteger64vSOFT(device_, ALC_DEVICE_CLOCK_LATENCY_SOFT, 2, clockAndLatency);
    // With a device clock of 5 s, a latency of 0.02 s and `now` at 100 s, the offset is -95.02 s.
    const double measuredOffset = static_cast<double>(clockAndLatency[0] - clockAndLatency[1]) * 1e-9 - now;
    // Starts a new window each second and keeps the best offset of the last one. Between steps of
    // the device's clock the measured offset falls, so the largest value is the most accurate.
    // Older maxima expire, so that the estimate can also follow a slower device.
    if (now - bestOffsetTime_ > 1)
        previousBestOffset_ = std::exchange(bestOffset_, measuredOffset), bestOffsetTime_ = now;
    bestOffset_ = std::max(bestOffset_, measuredOffset);
    const double offsetError = std::max(bestOffset_, previousBestOffset_) - clockOffset_;
    // Allows a correction of 5% of the elapsed time, such as 1.25 ms after 25 ms. Without a
    // resync, the result therefore never runs backwards.
    const double maxCorrection = 0.05 * (now - std::exchange(lastMeasurementTime_, now));
    const bool needsResync = std::abs(offsetError) > 0.05;  // for example at the start
    clockOffset_ += needsResync ? offsetError : std::clamp(offsetError, -maxCorrection, maxCorrection);
    return now + clockOffset_;
}

}
