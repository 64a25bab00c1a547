#include "native/sound/play.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alext.h>

#include <algorithm>
#include <cmath>

namespace velmorine {

Play::Play(Output& output, std::unique_ptr<SampleReader> reader, int sound)
    : sound(sound), output_(&output), reader_(std::move(reader)), rate_(reader_->info.frequency) {
    Attach();
}

void Play::Attach() {
    alGenSources(1, &source_);
    alGenBuffers(pieces, buffers_.data());
    SetPan(pan_);
}

void Play::MoveTo(Output& output) {
    output_ = &output;
    Attach();
    if (state_ == Playing) Start(reached_);
}

Play::~Play() {
    alDeleteSources(1, &source_);
    alDeleteBuffers(pieces, buffers_.data());
}

void Play::Clear() {
    alSourceStop(source_);
    alSourcei(source_, AL_BUFFER, 0);
    queued_ = 0;
}

double Play::Inside(double seconds) const {
    if (!(seconds > 0)) return 0;
    return loop ? std::fmod(seconds, Length()) : std::min(seconds, Length());
}

void Play::Start(double seconds) {
    Clear();
    reached_ = seconds = Inside(seconds);
    // Sound that is sent to the device now is heard after a delay. When starting in the middle, this skips as much
    // sound as the delay, so that the position is right once it is heard. At the beginning, nothing is skipped.
    output_->Step();
    const double first = seconds > 0 ? std::max(seconds + output_->Taken() - output_->Heard(), 0.0) : 0;
    queueStart_ = std::llround(first * rate_);
    reader_->Seek(loop ? queueStart_ % reader_->length : std::min(queueStart_, reader_->length));
    state_ = Playing;
    Feed(piecesAtOnce);
    alSourcePlay(source_);
}

void Play::Pause() {
    if (state_ != Playing) return;
    reached_ = Seconds();
    state_ = Paused;
    Clear();
}

void Play::Resume() {
    if (state_ == Paused) Start(reached_);
}

void Play::Stop() {
    Clear();
    if (state_ != New) state_ = Stopped;
}

void Play::Feed(int most) {
    static std::vector<Frame> piece;
    piece.resize(static_cast<size_t>(rate_ * pieceSeconds));
    for (; queued_ < most; ++queued_) {
        size_t count = reader_->Read(piece);
        while (loop && count < piece.size()) {
            reader_->Seek(0);
            const size_t more = reader_->Read(std::span(piece).subspan(count));
            if (more == 0) break;
            count += more;
        }
        if (count == 0) return;
        const unsigned buffer = buffers_[(oldest_ + queued_) % pieces];
        alBufferData(buffer, AL_FORMAT_STEREO16, piece.data(), static_cast<int>(count * sizeof(Frame)),
                     static_cast<int>(rate_));
        alSourceQueueBuffers(source_, 1, &buffer);
    }
}

void Play::Step() {
    if (state_ != Playing) return;
    Seconds();  // saves the position, which a lost device can no longer report
    int done = 0;
    for (alGetSourcei(source_, AL_BUFFERS_PROCESSED, &done); done > 0; --done, --queued_) {
        unsigned buffer;
        int size = 0;
        alSourceUnqueueBuffers(source_, 1, &buffer);
        alGetBufferi(buffer, AL_SIZE, &size);
        queueStart_ += size / static_cast<int>(sizeof(Frame));
        oldest_ = (oldest_ + 1) % pieces;
    }
    Feed(pieces);
    int state = AL_PLAYING;
    alGetSourcei(source_, AL_SOURCE_STATE, &state);
    if (state == AL_PLAYING) return;
    if (queued_ > 0) alSourcePlay(source_);  // it ran out of data and stopped
    else state_ = Stopped;
}

double Play::Seconds() {
    if (state_ == Playing) {
        int state = AL_PLAYING;
        int64_t at[2]{};  // offset in the queue in frames (32.32 fixed point), and the device's clock then in ns
        alGetSourcei64vSOFT(source_, AL_SAMPLE_OFFSET_CLOCK_SOFT, at);
        alGetSourcei(source_, AL_SOURCE_STATE, &state);
        const double given = (static_cast<double>(queueStart_) + std::ldexp(at[0], -32)) / rate_;
        const double heard = given + output_->Heard() - static_cast<double>(at[1]) * 1e-9;
        if (state == AL_PLAYING) reached_ = std::max(reached_, heard);
    }
    return Inside(reached_);
}

void Play::SetSeconds(double seconds) {
    if (state_ == Playing) Start(seconds);
    else reached_ = Inside(seconds);
}

void Play::SetVolume(float volume) {
    volume_ = std::clamp(volume, 0.f, 1.f);
    SetPan(pan_);
}

// In the centre, the channels are 30 degrees to the left and right. Panning moves the farther channel towards the
// nearer one, and lowers the volume because both add up there.
void Play::SetPan(float pan) {
    pan_ = std::clamp(pan, 0.f, 1.f);
    const float side = static_cast<float>(M_PI / 6);
    const float angles[] = {side * std::min(1.f, 3 - 4 * pan_), side * std::max(-1.f, 1 - 4 * pan_)};
    alSourcefv(source_, AL_STEREO_ANGLES, angles);
    alSourcef(source_, AL_GAIN, volume_ * (1 - std::abs(pan_ - 0.5f)));
}

}
