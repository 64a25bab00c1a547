#pragma once
#include "native/sound/playback.h"

#include <condition_variable>
#include <map>
#include <mutex>
#include <optional>
#include <thread>

namespace velmorine {

// All open sounds and playbacks. They are updated by a background thread or, if it isn't running, once a frame.
class SoundLibrary {
public:
    ~SoundLibrary() { Close(); }
    bool Open();
    void Close();
    using Lock = std::unique_lock<std::mutex>;  // must hold `mutex`
    void Step(Lock& lock);
    void Restore(Lock& lock);  // tries to replace a lost or silent device; playbacks continue on the new one

    bool StartThread();  // false if the library is closed, or if a test controls the device (Output::testSink)
    void StopThread() { thread_ = {}; }
    bool HasThread() const { return thread_.joinable(); }
    void SetUpdateInterval(float seconds);

    // Ids increase and are never reused.
    int AddSound(std::shared_ptr<const DecodedSound> sound);
    // Returns an error if there are already `playMax` playbacks. Requires `output`.
    int AddPlayback(std::unique_ptr<SampleReader> reader, int soundId);
    void RemoveSound(int id);  // also ends its playbacks

    std::mutex mutex;        // guards everything below except the thread
    std::string deviceName;  // name of the chosen device, or empty for the default device
    bool isPaused = false;   // if true, Step does nothing
    float volume = 1;        // master volume, kept when the device changes
    std::unique_ptr<Output> output;
    std::map<int, std::shared_ptr<const DecodedSound>> sounds;
    std::map<int, Playback> playbacks;
    size_t soundMax = 0, playMax = 0;

private:
    void Run(const std::stop_token& stop);
    bool ShouldFindDevice() const;

    int lastId_ = 0;
    double lastSearchTime_ = 0;
    std::chrono::microseconds updateInterval_{25'000};
    std::condition_variable_any wake_;
    std::jthread thread_;
};

}
