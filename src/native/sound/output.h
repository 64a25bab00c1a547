#pragma once
#include "native/sound/sample_reader.h"

#include <AL/alc.h>

#include <functional>
#include <limits>
#include <memory>
#include <string>
#include <vector>

namespace velmorine {

struct OutputError {
    int result = 0;                 // error code of MinaAudio
    int alcError = 0, alError = 0;  // error codes of OpenAL
};

// A sound device. Without a sound card, a silent device is used instead, which consumes sound at normal speed and
// discards it.
class Output {
public:
    // For tests. If this is set when a device is opened, the device is simulated: each Step consumes as much sound as
    // the platform's clock has advanced, and passes it to this function.
    static inline std::function<void(std::span<const Frame>)> testSink;

    // Number of 6 ms buffers in a real device. Must be set before the first call of Devices or Open.
    static inline int bufferCount = 4;

    static std::vector<std::string> Devices(int& defaultIndex);
    // Opens the named device, or the default device if the name is empty or the device is unavailable. Returns null if
    // there is no device. This can take a while, and works on any thread.
    static std::unique_ptr<Output> Open(const std::string& device);
    static std::unique_ptr<Output> OpenSilent();       // opens a silent device; null if even that fails
    static inline thread_local OutputError lastError;  // why this thread last failed to open a device
    ~Output();
    void MakeCurrent(float volume);  // makes this device the output for new playbacks, and sets the master volume

    void Step();
    bool IsTestDevice() const { return static_cast<bool>(sink_); }
    bool IsSilent() const { return isSilent_; }  // not a real device, so only Step consumes sound
    bool IsConnected() const;
    int PlayLimit() const;  // maximum number of simultaneous sounds

    // Times in seconds on the device's own clock, which counts the sound that it has consumed.
    double ConsumedTime() const;
    double AudibleTime();  // the time of the sound that is audible now

private:
    Output() = default;
    static std::unique_ptr<Output> Connect(std::unique_ptr<Output> output, const ALCint* attributes);

    ALCdevice* device_ = nullptr;
    ALCcontext* context_ = nullptr;
    bool isSilent_ = false;
    std::function<void(std::span<const Frame>)> sink_;
    // For a silent device: the platform time at which its clock was 0, and the number of frames it has consumed.
    double startTime_ = 0;
    int64_t consumedFrames_ = 0;

    // For a real device, `AudibleTime` returns the platform's time plus `clockOffset_`, because the device's clock
    // advances in steps.
    double clockOffset_ = 0, measuredAt_ = 0;
    double bestOffset_ = -std::numeric_limits<double>::infinity(), previousBest_ = bestOffset_, bestSince_ = 0;
};

}
