#pragma once
#include "native/sound/playback.h"

#include <condition_variable>
#include <map>
#include <mutex>
#include <optional>
#include <thread>

namespace velmorine {

// Contains all open sounds and everything that is playing, and supplies the sound device with data.
class SoundLibrary {
public:
    ~SoundLibrary() { Close(); }
    bool Open();
    void Close();
    using Lock = std::unique_lock<std::mutex>;  // the caller must hold a lock on `mutex`
    void Update(Lock& lock);
    void ReplaceLostOutput(Lock& lock);  // replaces the sound device if it was lost; playbacks continue on the new one

    bool StartThread();  // returns false if the library is closed or a test replaces the sound device
    void StopThread() { thread_ = {}; }
    bool HasThread() const { return thread_.joinable(); }
    void SetUpdateInterval(float seconds);

    // Ids are never used twice.
    int AddSound(std::shared_ptr<const DecodedSound> sound);
    // Returns an error if too many sounds are already playing. Requires `output`.
    int AddPlayback(std::unique_ptr<SampleReader> reader, int soundId);
    void RemoveSound(int id);  // also stops all playbacks of the sound

    std::mutex mutex;        // must be locked to use any of the variables below
    std::string deviceName;  // the sound device that was chosen; empty for the default device
    bool isPaused = false;   // stops all updates while true
    float volume = 1;        // volume of all sounds together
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
