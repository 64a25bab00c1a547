#pragma once
#include "host/draw/texture.h"
#include "host/object/component.h"
#include "host/video/video_reader.h"

namespace velmorine::host {

// Plays a video file, without its sound, to a texture that anything can show. It runs in scaled time, while its object
// is active. A broken or missing file plays too: it has no pictures and is over at once, so nobody waits in vain.
class Video : public Component {
public:
    std::string file;
    bool loop = false, autoPlay = false;
    std::function<void()> prepared, started,
        ended;  // in Update: ready to play; its first picture is there; all is shown

    void Prepare();  // opens the file, or opens it anew
    void Play();     // goes on from where it is; prepares first if need be
    void Pause() { playing_ = false; }
    void Stop();  // lets go of the file; the texture keeps its last picture
    void Seek(double seconds);

    bool isPrepared() const { return prepared_; }
    bool isPlaying() const { return playing_; }
    double time() const { return time_; }
    double length() const { return reader_ ? reader_->length() : 0; }
    const std::shared_ptr<Texture>& texture() const { return texture_; }  // null before it is prepared

    void Enabled() override {
        if (autoPlay) Play();
    }
    void Update() override;
    void Destroyed() override { Stop(); }
    static void Fields(auto& f) {
        Component::Fields(f), f("file", &Video::file), f("loop", &Video::loop), f("autoPlay", &Video::autoPlay);
    }

private:
    void Show();
    std::unique_ptr<VideoReader> reader_;
    VideoReader::Frame frame_;
    std::shared_ptr<Texture> texture_;
    double time_ = 0;
    bool prepared_ = false, playing_ = false, started_ = false;
};

}
