#pragma once
#include "host/draw/picture.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <string>
#include <thread>

namespace velmorine::host {

// Decodes a video on a separate thread, a few frames ahead.
class VideoReader {
public:
    struct Frame {
        double time = 0;  // position in the video in seconds; when a looping video repeats, this keeps increasing
        Picture picture;  // colours are already multiplied by their alpha
    };

    explicit VideoReader(std::string path);
    ~VideoReader();

    // Ready: the first frame is available. Broken: an error occurred, and no more frames will be decoded.
    enum State { Opening, Ready, Broken };
    State state();
    // Gets the frame to show at the given time. Returns false and changes nothing if there is no newer frame.
    bool TakeNewFrame(double time, Frame& frame);
    bool IsOver(double time);

    void Seek(double time);
    void SetLoop(bool loop);
    double length();  // returns the length of the video in seconds; 0 if unknown

private:
    struct Source;
    void Run(std::string path);
    bool WaitForWork(Source& source);  // waits until there is something to do; returns false if the thread must end

    std::mutex mutex_;
    std::condition_variable stateChanged_;
    std::deque<Frame> decodedFrames_;
    std::vector<Picture> unusedPictures_;
    State state_ = Opening;
    bool isLooping_ = false, isStopping_ = false, isFullyDecoded_ = false;
    double seekTime_ = -1, length_ = 0, endTime_ = 0;
    std::thread thread_;  // must be declared last: the thread starts immediately and uses the other members
};

}
