/*
 * Plays a video by moving time_ forward each frame and asking a VideoReader for the picture that
 * belongs to that time. Update first waits until the reader is no longer opening, then calls the
 * callbacks in order. Each callback may stop the video, so reader_ is checked again afterwards.
 */
#include "host/video/video.h"

namespace velmorine::host {

static void CallListener(std::function<void()> listener) {  // takes a copy, because the listener may replace itself
    if (listener) listener();
}

void Video::Prepare() {
    Stop();
    reader_ = std::make_unique<VideoReader>(file);
}

void Video::Play() {
    if (!reader_) Prepare();
    isPlaying_ = true;
}

void Video::Stop() {
    reader_ = nullptr;
    time_ = 0, isPrepared_ = isPlaying_ = hasStarted_ = false;
}

void Video::Seek(double seconds) {
    if (reader_) reader_->Seek(seconds);
    time_ = std::max(seconds, 0.0);
}

void Video::Update() {
    if (!reader_) return;
    reader_->SetLoop(loop);
    if (!isPrepared_) {
        // A broken file also gets past this line, so its callbacks still run.
        if (reader_->state() == VideoReader::Opening) return;
        isPrepared_ = true;
        UpdateTexture();
        CallListener(onPrepared);
    }
    if (!reader_ || !isPlaying_) return UpdateTexture();
    // The frame in which playback starts doesn't add to the time, so the first picture isn't
    // skipped.
    if (!std::exchange(hasStarted_, true)) CallListener(onStarted);
    else time_ += Clock::delta;
    if (!reader_ || !isPlaying_) return;
    UpdateTexture();
    // The flags are cleared first, so that the listener can start the video again.
    if (reader_->IsOver(time_)) isPlaying_ = hasStarted_ = false, CallListener(onEnded);
}

void Video::UpdateTexture() {
    if (!reader_ || !reader_->TakeNewFrame(time_, frame_)) return;
    const auto& [width, height, pixels] = frame_.picture;
    // The texture is reused while the size stays the same.
    if (!texture_ || texture_->width() != width || texture_->height() != height)
        texture_ = Texture::CreateStreaming(width, height);
    texture_->Fill(pixels.data());
}

}
