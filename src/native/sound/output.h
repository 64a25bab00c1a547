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
    int result = 0;                 // an error code of MinaAudio
    int alcError = 0, alError = 0;  // error codes of the OpenAL library
};

// A sound device. If there is no sound card, a silent device takes its place, so that playbacks still advance and end.
class Output {
public:
    // For tests: if this function is set, it receives all sound instead of a real device.
    static inline std::function<void(std::span<const Frame>)> testSink;

    // Number of buffers of 5 to 6 ms each. More buffers prevent gaps in the sound, but delay it.
    static inline int bufferCount = 4;

    static std::vector<std::string> ListDeviceNames(int& defaultIndex);
    // Opens the device with this name or, if that fails, the default device. Returns null if there is no device. This
    // can take a while, and can be called on any thread.
    static std::unique_ptr<Output> Open(const std::string& deviceName);
    static std::unique_ptr<Output> OpenSilent();       // opens a silent device; returns null on failure
    static inline thread_local OutputError lastError;  // why a device couldn't be opened on this thread
    ~Output();
    void MakeCurrent(float volume);  // plays all new sounds on this device

    void Update();
    bool IsTestDevice() const { return static_cast<bool>(sink_); }
    bool IsSilent() const { return isSilent_; }  // whether there is no real device
    bool IsConnected() const;
    int PlayLimit() const;  // maximum number of sounds that can play at once

    // Times in seconds since the device was opened, measured by the amount of sound it has played.
    double RenderedTime() const;
    double MeasureAudibleTime();  // time of the sound that the player hears now

private:
    Output() = default;
    static std::unique_ptr<Output> CreateContext(std::unique_ptr<Output> output, const ALCint* attributes);

    ALCdevice* device_ = nullptr;
    ALCcontext* context_ = nullptr;
    bool isSilent_ = false;
    std::function<void(std::span<const Frame>)> sink_;
    // For a silent device: the platform's time at its start, and the number of frames that it has discarded.
    double startTime_ = 0;
    int64_t renderedFrameCount_ = 0;

    // For a real device: the difference between its time and the platform's, and the latest measurements of it.
    double clockOffset_ = 0, lastMeasurementTime_ = 0;
    double bestOffset_ = -std::numeric_limits<double>::infinity(), previousBestOffset_ = bestOffset_,
           bestOffsetTime_ = 0;
};

}
