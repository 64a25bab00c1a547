#pragma once
#include "native/sound/output.h"

#include <array>

namespace velmorine {

// One playback of a sound. Sends the sound to the device in small parts.
class Playback {
public:
    enum State { New = -10310, Playing = 101, Paused = 102, Stopped = 103 };

    Playback(Output& output, std::unique_ptr<SampleReader> reader, int soundId);
    ~Playback();
    Playback(const Playback&) = delete;
    Playback& operator=(const Playback&) = delete;

    void ContinueOn(Output& output);  // continues on another device
    void Start(double seconds);       // plays the sound from this position, even if it is already playing
    void Pause();
    void Resume();
    void Stop();
    void Update();

    State state() const { return state_; }
    bool IsActive() const { return state_ == Playing || state_ == Paused; }
    double MeasurePosition();  // returns the position that the player hears now, in seconds
    void SetPosition(double seconds);
    double Length() const { return static_cast<double>(reader_->length) / sampleRate_; }
    const BufferInfo& Info() const { return reader_->info; }
    void SetVolume(float volume);
    float volume() const { return volume_; }
    void SetPan(float pan);  // 0 is left, and 1 is right
    float pan() const { return pan_; }

    bool loop = false;
    std::string tag;
    const int soundId;  // id of the decoded sound; -1 for a stream

private:
    static constexpr int bufferCount = 4, initialBufferCount = 2;
    static constexpr double bufferSeconds = 0.25;
    // Limits the position to the sound or, if the sound loops, wraps it around at the end.
    double WrapOrClampPosition(double seconds) const;
    void FillQueue(int targetBufferCount);
    void ClearQueue();
    void CreateSource();

    Output* output_;
    std::unique_ptr<SampleReader> reader_;
    const double sampleRate_;
    State state_ = New;
    float volume_ = 1, pan_ = 0.5;
    unsigned source_ = 0;
    std::array<unsigned, bufferCount> buffers_{};
    int queuedBufferCount_ = 0;  // number of buffers in the queue
    int oldestBufferIndex_ = 0;
    // Where the oldest queued buffer starts, in frames. Keeps increasing when the sound loops.
    int64_t queueStartFrame_ = 0;
    double lastPosition_ = 0;  // last known position in seconds; keeps increasing when the sound loops
};

}
