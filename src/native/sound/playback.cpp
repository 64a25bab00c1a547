/*
 * Streams a sound through one OpenAL source with a ring of four buffers, each up to 0.25 s long.
 * Start() seeks the reader and queues the first buffers; from then on, Update() has to run often
 * enough to refill the queue before it is empty. The position is the start of the queue plus the
 * source's offset in it, corrected by the device's delay. The output's context must be current
 * during these calls, because sources belong to a context.
 */
#include "native/sound/playback.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alext.h>

#include <algorithm>
#include <cmath>

namespace velmorine {

Playback::Playback(Output& output, std::unique_ptr<SampleReader> reader, int soundId)
    : soundId(soundId), output_(&output), reader_(std::move(reader)), sampleRate_(reader_->info.frequency) {
    CreateSource();
}

void Playback::CreateSource() {
    alGenSources(1, &source_);
    alGenBuffers(bufferCount, buffers_.data());
    SetPan(pan_);
}

// A paused playback only gets a new source here; Resume() later fills it from lastPosition_.
void Playback::ContinueOn(Output& output) {
    output_ = &output;
    CreateSource();
    if (state_ == Playing) Start(lastPosition_);
}

Playback::~Playback() {
    alDeleteSources(1, &source_);
    alDeleteBuffers(bufferCount, buffers_.data());
}

void Playback::ClearQueue() {
    alSourceStop(source_);
    // Detaches all buffers, including those not yet played. OpenAL accepts this only after the
    // source has stopped.
    alSourcei(source_, AL_BUFFER, 0);
    queuedBufferCount_ = 0;
}

double Playback::WrapOrClampPosition(double seconds) const {
    // Written this way so that NaN also becomes 0.
    if (!(seconds > 0)) return 0;
    return loop ? std::fmod(seconds, Length()) : std::min(seconds, Length());
}

void Playback::Start(double seconds) {
    ClearQueue();
    lastPosition_ = seconds = WrapOrClampPosition(seconds);
    // When starting in the middle, skips as much sound as the device's delay, so that the sound is at the right
    // position when the player hears it.
    output_->Update();
    // Example: to start at 10 s with 5.00 s rendered and 4.95 s audible, the queue begins at 10.05
    // s.
    const double queueStartSeconds =
        seconds > 0 ? std::max(seconds + output_->RenderedTime() - output_->MeasureAudibleTime(), 0.0) : 0;
    queueStartFrame_ = std::llround(queueStartSeconds * sampleRate_);
    // Only the reader's position wraps; queueStartFrame_ keeps the full count, which
    // MeasurePosition() relies on.
    reader_->Seek(loop ? queueStartFrame_ % reader_->length : std::min(queueStartFrame_, reader_->length));
    state_ = Playing;
    FillQueue(initialBufferCount);
    alSourcePlay(source_);
}

void Playback::Pause() {
    if (state_ != Playing) return;
    // Must come first: the offset is read only in the Playing state and is lost when the queue is
    // cleared.
    lastPosition_ = MeasurePosition();
    state_ = Paused;
    ClearQueue();
}

void Playback::Resume() {
    if (state_ == Paused) Start(lastPosition_);
}

void Playback::Stop() {
    ClearQueue();
    if (state_ != New) state_ = Stopped;
}

void Playback::FillQueue(int targetBufferCount) {
    // Shared by all playbacks, so two threads must not fill queues at once. Reuse is possible
    // because alBufferData copies the data.
    static std::vector<Frame> frames;
    frames.resize(static_cast<size_t>(sampleRate_ * bufferSeconds));
    for (; queuedBufferCount_ < targetBufferCount; ++queuedBufferCount_) {
        size_t frameCount = reader_->Read(frames);
        // Joins the end and the beginning within one buffer, so that a loop has no gap. A sound of
        // 4000 frames fills 11025 frames as 4000 + 4000 + 3025.
        while (loop && frameCount < frames.size()) {
            reader_->Seek(0);
            const size_t extraFrameCount = reader_->Read(std::span(frames).subspan(frameCount));
            if (extraFrameCount == 0) break;
            frameCount += extraFrameCount;
        }
        if (frameCount == 0) return;
        // Example: if the oldest index is 3 and two buffers are queued, 3 and 0 are in use and (3
        // + 2) % 4 = 1 is free.
        const unsigned buffer = buffers_[(oldestBufferIndex_ + queuedBufferCount_) % bufferCount];
        alBufferData(buffer, AL_FORMAT_STEREO16, frames.data(), static_cast<int>(frameCount * sizeof(Frame)),
                     static_cast<int>(sampleRate_));
        alSourceQueueBuffers(source_, 1, &buffer);
    }
}

void Playback::Update() {
    if (state_ != Playing) return;
    MeasurePosition();  // saves the position, because it can't be read any more once the device is lost
    int processedBufferCount = 0;
    for (alGetSourcei(source_, AL_BUFFERS_PROCESSED, &processedBufferCount); processedBufferCount > 0;
         --processedBufferCount, --queuedBufferCount_) {
        unsigned buffer;
        int byteCount = 0;
        alSourceUnqueueBuffers(source_, 1, &buffer);
        alGetBufferi(buffer, AL_SIZE, &byteCount);
        // Uses the real size, since the last buffer can be shorter: 44100 bytes are 11025 frames.
        queueStartFrame_ += byteCount / static_cast<int>(sizeof(Frame));
        oldestBufferIndex_ = (oldestBufferIndex_ + 1) % bufferCount;
    }
    FillQueue(bufferCount);
    int sourceState = AL_PLAYING;
    alGetSourcei(source_, AL_SOURCE_STATE, &sourceState);
    if (sourceState == AL_PLAYING) return;
    if (queuedBufferCount_ > 0) alSourcePlay(source_);  // the sound had stopped because its queue was empty
    else state_ = Stopped;
}

double Playback::MeasurePosition() {
    if (state_ == Playing) {
        int sourceState = AL_PLAYING;
        // Position in the queue, in frames with 32 fractional bits, and the time of this measurement in nanoseconds.
        int64_t offsetAndClock[2]{};
        alGetSourcei64vSOFT(source_, AL_SAMPLE_OFFSET_CLOCK_SOFT, offsetAndClock);
        alGetSourcei(source_, AL_SOURCE_STATE, &sourceState);
        const double readPosition =
            (static_cast<double>(queueStartFrame_) + std::ldexp(offsetAndClock[0], -32)) / sampleRate_;
        // Example: if the source has read up to 10.30 s at device time 5.00 s, and 4.95 s is
        // audible, the player hears 10.25 s.
        const double audiblePosition =
            readPosition + output_->MeasureAudibleTime() - static_cast<double>(offsetAndClock[1]) * 1e-9;
        // A stopped source reports offset 0, so its value is ignored. The maximum keeps the
        // position from going back, for example below 0 while the first sound is still delayed.
        if (sourceState == AL_PLAYING) lastPosition_ = std::max(lastPosition_, audiblePosition);
    }
    return WrapOrClampPosition(lastPosition_);
}

void Playback::SetPosition(double seconds) {
    if (state_ == Playing) Start(seconds);
    else lastPosition_ = WrapOrClampPosition(seconds);
}

void Playback::SetVolume(float volume) {
    volume_ = std::clamp(volume, 0.f, 1.f);
    SetPan(pan_);
}

// Moves the sound to the left or right. By default, the two channels are 30 degrees to the left and right of the
// centre.
void Playback::SetPan(float pan) {
    pan_ = std::clamp(pan, 0.f, 1.f);
    const float speakerAngle = static_cast<float>(M_PI / 6);
    // Positive angles are to the left. Pan 0.5 gives 30 and -30 degrees, 0.75 gives 0 and -30, and
    // 1 gives -30 for both, at half the gain.
    const float angles[] = {speakerAngle * std::min(1.f, 3 - 4 * pan_), speakerAngle * std::max(-1.f, 1 - 4 * pan_)};
    alSourcefv(source_, AL_STEREO_ANGLES, angles);
    alSourcef(source_, AL_GAIN, volume_ * (1 - std::abs(pan_ - 0.5f)));
}

}
