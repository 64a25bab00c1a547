#pragma once
#include "host/draw/picture.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <string>
#include <thread>

namespace velmorine::host {

// Decodes a video file on its own thread, a few frames ahead of playback.
class VideoReader {
public:
    struct Frame {
        double time = 0;  // seconds since the start; keeps rising when the video loops
        Picture picture;  // with premultiplied alpha
    };

    explicit VideoReader(std::string file);
    ~VideoReader();

    // Ready: the first frame is available. Broken: there will be no more frames, and the log says why.
    enum State { Opening, Ready, Broken };
    State state();
    // Gets the latest frame that is due. Returns false if that is still the previous one. Reuses the memory of `frame`.
    bool Take(double time, Frame& frame);
    bool IsOver(double time);  // every frame has been shown

    void Seek(double time);
    void SetLoop(bool loop);
    double length();  // seconds; 0 if unknown

private:
    struct Source;
    void Run(std::string file);
    bool WaitForRoom(Source& source);  // returns false if the thread must end

    std::mutex mutex_;
    std::condition_variable stateChanged_;
    std::deque<Frame> decodedFrames_;
    std::vector<Picture> unusedPictures_;
    State state_ = Opening;
    bool isLooping_ = false, isStopping_ = false, isEnded_ = false;
    double seekTime_ = -1, length_ = 0, videoEnd_ = 0;
    std::thread thread_;  // last, because it uses all other members
};

}
