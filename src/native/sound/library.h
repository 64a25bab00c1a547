#pragma once
#include "native/sound/play.h"

#include <condition_variable>
#include <map>
#include <mutex>
#include <optional>
#include <thread>

namespace velmorine {

// Everything that is open or plays. A thread of its own steps it; without one, it steps with the frames.
class SoundLibrary {
public:
    ~SoundLibrary() { Close(); }
    bool Open();
    void Close();
    using Held = std::unique_lock<std::mutex>;  // of `lock`
    void Step(Held& held);
    void Restore(Held& held);  // looks for a better device than none, and goes on there

    bool StartThread();  // false while it is closed, and for a device by hand, which steps with the frames alone
    void StopThread() { thread_ = {}; }
    bool HasThread() const { return thread_.joinable(); }
    void SetPace(float seconds);  // from one step of the thread to the next

    // Ids count up and are never used again.
    int AddSound(std::shared_ptr<const DecodedSound> sound);
    int AddPlay(std::unique_ptr<SampleReader> reader, int sound);  // an error if too many are there; needs an output
    void EndSound(int id);                                         // and its plays

    std::mutex lock;      // of all that follows
    std::string device;   // the chosen one, empty for the default
    bool isHeld = false;  // takes no steps
    float volume = 1;     // of all, on whichever device
    std::unique_ptr<Output> output;
    std::map<int, std::shared_ptr<const DecodedSound>> sounds;
    std::map<int, Play> plays;
    size_t soundMax = 0, playMax = 0;

private:
    void Run(const std::stop_token& stop);
    bool IsMissed() const;  // a device is

    int lastId_ = 0;
    double soughtAt_ = 0;  // when it last looked for a device
    std::chrono::microseconds pace_{25'000};
    std::condition_variable_any wake_;
    std::jthread thread_;
};

}
