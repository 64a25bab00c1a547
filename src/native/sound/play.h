#pragma once
#include "native/sound/output.h"

#include <array>

namespace velmorine {

// One sound on its way to the device, in pieces that are read a little ahead.
class Play {
public:
    enum State { New = -10310, Playing = 101, Paused = 102, Stopped = 103 };

    Play(Output& output, std::unique_ptr<SampleReader> reader, int sound);
    ~Play();
    Play(const Play&) = delete;
    Play& operator=(const Play&) = delete;

    void MoveTo(Output& output);  // and go on there; the device before is gone
    void Start(double seconds);   // from there, wherever it is
    void Pause();
    void Resume();
    void Stop();
    void Step();

    State state() const { return state_; }
    bool IsActive() const { return state_ == Playing || state_ == Paused; }
    double Seconds();  // that are heard at this moment
    void SetSeconds(double seconds);
    double Length() const { return static_cast<double>(reader_->length) / rate_; }
    const BufferInfo& Info() const { return reader_->info; }
    void SetVolume(float volume);
    float volume() const { return volume_; }
    void SetPan(float pan);  // 0 left, 1 right
    float pan() const { return pan_; }

    bool loop = false;
    std::string tag;
    const int sound;  // the decoded one that it plays, -1 for a stream

private:
    static constexpr int pieces = 4, piecesAtOnce = 2;
    static constexpr double pieceSeconds = 0.25;
    double Inside(double seconds) const;  // where in the sound that is
    void Feed(int most);
    void Clear();
    void Attach();

    Output* output_;
    std::unique_ptr<SampleReader> reader_;
    const double rate_;
    State state_ = New;
    float volume_ = 1, pan_ = 0.5;
    unsigned source_ = 0;
    std::array<unsigned, pieces> buffers_{};
    int queued_ = 0;  // pieces, from `oldest_` on
    int oldest_ = 0;
    int64_t queueStart_ = 0;  // frames from the sound's start to the oldest piece; loops count on
    double reached_ = 0;      // seconds, counted like that
};

}
