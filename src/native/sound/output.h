#pragma once
#include "native/sound/sample_reader.h"

#include <AL/alc.h>

#include <functional>
#include <limits>
#include <memory>
#include <string>
#include <vector>

namespace velmorine {

struct OutputFault {
    int result = 0;                 // that of MinaAudio
    int alcError = 0, alError = 0;  // the sound library's own numbers
};

// The device that plays. Without a sound card it is one of our own, which takes sound as fast as a real one and lets it
// go.
class Output {
public:
    // When this is set, the next device is moved by hand: it takes sound as the platform's clock goes on, in each Step,
    // and hands it over here.
    static inline std::function<void(std::span<const Frame>)> byHand;

    // How many pieces of 6 ms a real device holds ready. Said before the first one is asked for.
    static inline int pieces = 4;

    static std::vector<std::string> Devices(int& defaultIndex);  // by their names
    // That device; the default one for an empty name, or where that one is gone. Null if there is none. It can take a
    // while, on any thread.
    static std::unique_ptr<Output> Find(const std::string& device);
    static std::unique_ptr<Output> Silence();      // our own; null if even that fails
    static inline thread_local OutputFault fault;  // of the last one that this thread could not open
    ~Output();
    void Use(float volume);  // what plays from now on plays here, and all of it so loud

    void Step();
    bool IsByHand() const { return static_cast<bool>(sink_); }
    bool IsSilent() const { return isSilent_; }  // no real device: it takes sound in Step alone
    bool IsConnected() const;
    int PlayLimit() const;  // how many plays it mixes

    // Both in seconds of the device's own clock, which counts the sound that it was given.
    double Taken() const;
    double Heard();  // what leaves the speakers at this moment

private:
    Output() = default;
    static std::unique_ptr<Output> Connect(std::unique_ptr<Output> output, const ALCint* attributes);

    ALCdevice* device_ = nullptr;
    ALCcontext* context_ = nullptr;
    bool isSilent_ = false;
    std::function<void(std::span<const Frame>)> sink_;
    double start_ = 0;  // when it opened, and what it took since then, while it is silent
    int64_t taken_ = 0;

    // The device's clock moves in steps, and `Heard` is it less this, carried on by the platform's clock.
    double offset_ = 0, seenAt_ = 0;
    double best_ = -std::numeric_limits<double>::infinity(), bestBefore_ = best_, bestSince_ = 0;
};

}
