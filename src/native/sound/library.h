#pragma once
#include "native/sound/playback.h"

#include <condition_variable>
#include <map>
#include <mutex>
#include <optional>
#include <thread>

namespace velmorine {

// Holds all open sounds and playbacks, and supplies the sound device with data.
class SoundLibrary {
public:
    ~SoundLibrary() { Close(); }
    bool Open();
    void Close();
    using Lock = std::unique_lock<std::mutex>;  // the caller must hold a lock on `mutex`
    void Update(Lock& lock);
    void ReplaceLostOutput(Lock& lock);  // looks for another sound device if the current one is lost or silent

    bool TryStartThread();  // returns false if the library is closed or a test replaces the sound device
    void StopThread() { thread_ = {}; }
    bool HasThread() const { return thread_.joinable(); }
    void SetUpdateInterval(float seconds);

    // IDs are never reused.
    int AddSound(std::shared_ptr<const DecodedSound> sound);
    // Returns a negative error code if there are too many playbacks. Requires `output`.
    int AddPlayback(std::unique_ptr<SampleReader> reader, int soundId);
    void RemoveSound(int id);  // also stops all playbacks of the sound

    std::mutex mutex;        // protects the public variables below
    std::string deviceName;  // the selected sound device; empty for the default device
    bool isPaused = false;   // if true, playbacks aren't updated
    float volume = 1;        // master volume
    std::unique_ptr<Output> output;
    std::map<int, std::shared_ptr<const DecodedSound>> sounds;
    std::map<int, Playback> playbacks;
    size_t maxSounds = 0, maxPlaybacks = 0;

private:
    void RunUpdates(const std::stop_token& stopToken);
    bool ShouldSearchForDevice() const;

    int lastId_ = 0;
    double lastDeviceSearchTime_ = 0;
    std::chrono::microseconds updateInterval_{25'000};
    std::condition_variable_any intervalChanged_;
    std::jthread thread_;
};

}
