#pragma once
#include "native/sound/output.h"

#include <array>

namespace velmorine {

// One playback of a sound. Reads the sound slightly ahead and sends it to the device in buffers.
class Play {
public:
    enum State { New = -10310, Playing = 101, Paused = 102, Stopped = 103 };

    Play(Output& output, std::unique_ptr<SampleReader> reader, int sound);
    ~Play();
    Play(const Play&) = delete;
    Play& operator=(const Play&) = delete;

    void MoveTo(Output& output);  // continues on a new device after the old one was lost
    void Start(double seconds);   // plays from this position, even if already playing
    void Pause();
    void Resume();
    void Stop();
    void Step();

    State state() const { return state_; }
    bool IsActive() const { return state_ == Playing || state_ == Paused; }
    double Seconds();  // the position that is audible now
    void SetSeconds(double seconds);
    double Length() const { return static_cast<double>(reader_->length) / rate_; }
    const BufferInfo& Info() const { return reader_->info; }
    void SetVolume(float volume);
    float volume() const { return volume_; }
    void SetPan(float pan);  // 0: left, 1: right
    float pan() const { return pan_; }

    bool loop = false;
    std::string tag;
    const int sound;  // id of the decoded sound, or -1 for a stream

private:
    static constexpr int pieces = 4, piecesAtOnce = 2;
    static constexpr double pieceSeconds = 0.25;
    double Inside(double seconds) const;  // wraps the position if looping, otherwise limits it to the length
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
    int queued_ = 0;  // number of queued buffers, starting with `oldest_`
    int oldest_ = 0;
    int64_t queueStart_ = 0;  // position of the oldest queued buffer in frames; keeps increasing when looping
    double reached_ = 0;      // last known position in seconds; also keeps increasing
};

}
