#pragma once
#include "host/draw/texture.h"
#include "host/object/component.h"
#include "host/video/video_reader.h"

namespace velmorine::host {

// Plays a video file, without sound, into a texture. It follows the time scale, and only runs while its object is
// active. If the file can't be opened, all events are still raised, but the video ends immediately.
class Video : public Component {
public:
    std::string file;
    bool loop = false, autoPlay = false;
    // Called in `Update`: when the video is ready to play, when playback starts, and when it has ended.
    std::function<void()> prepared, started, ended;

    void Prepare();  // opens the file, or reopens it
    void Play();     // continues from the current position; calls `Prepare` first if necessary
    void Pause() { playing_ = false; }
    void Stop();  // closes the file; the texture keeps the last frame
    void Seek(double seconds);

    bool isPrepared() const { return prepared_; }
    bool isPlaying() const { return playing_; }
    double time() const { return time_; }
    double length() const { return reader_ ? reader_->length() : 0; }
    const std::shared_ptr<Texture>& texture() const { return texture_; }  // null before the first frame is ready

    void Enabled() override {
        if (autoPlay) Play();
    }
    void Update() override;
    void Destroyed() override { Stop(); }
    static void Fields(auto& field) {
        Component::Fields(field), field("file", &Video::file), field("loop", &Video::loop),
            field("autoPlay", &Video::autoPlay);
    }

private:
    void UpdateTexture();
    std::unique_ptr<VideoReader> reader_;
    VideoReader::Frame frame_;
    std::shared_ptr<Texture> texture_;
    double time_ = 0;
    bool prepared_ = false, playing_ = false, started_ = false;
};

}
