#pragma once
#include "native/sound/output.h"

#include <array>

namespace velmorine {

// One playback of a sound. Reads the sound slightly ahead and sends it to the device in buffers.
class Playback {
public:
    enum State { New = -10310, Playing = 101, Paused = 102, Stopped = 103 };

    Playback(Output& output, std::unique_ptr<SampleReader> reader, int soundId);
    ~Playback();
    Playback(const Playback&) = delete;
    Playback& operator=(const Playback&) = delete;

    void ContinueOn(Output& output);  // continues on a new device after the old one was lost
    void Start(double seconds);       // plays from this position, even if already playing
    void Pause();
    void Resume();
    void Stop();
    void Step();

    State state() const { return state_; }
    bool IsActive() const { return state_ == Playing || state_ == Paused; }
    double Position();  // the position that is audible now
    void SetPosition(double seconds);
    double Length() const { return static_cast<double>(reader_->length) / sampleRate_; }
    const BufferInfo& Info() const { return reader_->info; }
    void SetVolume(float volume);
    float volume() const { return volume_; }
    void SetPan(float pan);  // 0: left, 1: right
    float pan() const { return pan_; }

    bool loop = false;
    std::string tag;
    const int soundId;  // id of the decoded sound, or -1 for a stream

private:
    static constexpr int bufferCount = 4, initialBufferCount = 2;
    static constexpr double bufferSeconds = 0.25;
    double ClampPosition(double seconds) const;  // wraps the position if looping, otherwise limits it to the length
    void FillQueue(int targetCount);
    void ClearQueue();
    void CreateSource();

    Output* output_;
    std::unique_ptr<SampleReader> reader_;
    const double sampleRate_;
    State state_ = New;
    float volume_ = 1, pan_ = 0.5;
    unsigned source_ = 0;
    std::array<unsigned, bufferCount> buffers_{};
    int queuedCount_ = 0;  // number of queued buffers, starting with `oldestBuffer_`
    int oldestBuffer_ = 0;
    int64_t queueStart_ = 0;  // position of the oldest queued buffer in frames; keeps increasing when looping
    double position_ = 0;     // last known position in seconds; keeps increasing when looping
};

}
