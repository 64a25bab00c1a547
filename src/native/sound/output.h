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

// A sound device. If no real one can be opened, a silent device takes its place, so that playbacks still advance and
// end.
class Output {
public:
    // For tests: if set when a device is opened, this function receives the sound instead of a real device.
    static inline std::function<void(std::span<const Frame>)> testSink;

    // Number of buffers, each 5 to 6 ms long. More buffers prevent gaps in the sound, but increase its delay.
    static inline int bufferCount = 4;

    static std::vector<std::string> ListDeviceNames(int& defaultIndex);
    // Opens the device with this name or, if that fails, the default device. Returns null if neither works. Can take a
    // while; can be called on any thread.
    static std::unique_ptr<Output> Open(const std::string& deviceName);
    static std::unique_ptr<Output> OpenSilent();       // opens a silent device; returns null on failure
    static inline thread_local OutputError lastError;  // why a device couldn't be opened on this thread
    ~Output();
    void MakeCurrent(float volume);  // makes new playbacks use this device

    void Update();
    bool IsTestDevice() const { return static_cast<bool>(sink_); }
    bool IsSilent() const { return isSilent_; }  // whether this device replaces a real one
    bool IsConnected() const;
    int MaxPlaybacks() const;  // maximum number of sounds that can play at once

    // Positions in the device's sound, in seconds: how much it has processed, and what the player hears now.
    double RenderedTime() const;
    double MeasureAudibleTime();

private:
    Output() = default;
    static std::unique_ptr<Output> CreateContext(std::unique_ptr<Output> output, const ALCint* attributes);

    ALCdevice* device_ = nullptr;
    ALCcontext* context_ = nullptr;
    bool isSilent_ = false;
    std::function<void(std::span<const Frame>)> sink_;
    // For a silent device: PlatformClock's time when it was opened, plus any skipped time, and the number of frames it
    // has processed.
    double startTime_ = 0;
    int64_t renderedFrameCount_ = 0;

    // For a real device: the difference between MeasureAudibleTime() and PlatformClock's time, and the data to correct
    // it.
    double clockOffset_ = 0, lastMeasurementTime_ = 0;
    double bestOffset_ = -std::numeric_limits<double>::infinity(), previousBestOffset_ = bestOffset_,
           bestOffsetTime_ = 0;
};

}
