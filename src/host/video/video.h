#pragma once
#include "host/draw/texture.h"
#include "host/object/component.h"
#include "host/video/video_reader.h"

namespace velmorine::host {

// Plays a video file without sound. If the file can't be opened, the callbacks are still called, as if the video had
// ended immediately.
class Video : public Component {
public:
    std::string file;
    bool loop = false, autoPlay = false;
    // Called when the video is ready to play, when it starts, and when it has ended.
    std::function<void()> onPrepared, onStarted, onEnded;

    void Prepare();  // starts opening the file in the background
    void Play();     // starts the video, or continues it after Pause()
    void Pause() { isPlaying_ = false; }
    void Stop();  // closes the file; `texture` keeps the last frame
    void Seek(double seconds);

    bool isPrepared() const { return isPrepared_; }
    bool isPlaying() const { return isPlaying_; }
    double time() const { return time_; }
    double length() const { return reader_ ? reader_->length() : 0; }
    // The current frame of the video; null until the first one is ready.
    const std::shared_ptr<Texture>& texture() const { return texture_; }

    void OnEnabled() override {
        if (autoPlay) Play();
    }
    void Update() override;
    void OnDestroyed() override { Stop(); }
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("file", &Video::file), visit("loop", &Video::loop),
            visit("autoPlay", &Video::autoPlay);
    }

private:
    void UpdateTexture();
    std::unique_ptr<VideoReader> reader_;
    VideoReader::Frame frame_;
    std::shared_ptr<Texture> texture_;
    double time_ = 0;
    bool isPrepared_ = false, isPlaying_ = false, hasStarted_ = false;
};

}
