#pragma once
#include "host/draw/picture.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <string>
#include <thread>

namespace velmorine::host {

// Decodes a video on a separate thread, a few images in advance.
class VideoReader {
public:
    struct Frame {
        double time = 0;  // seconds since the video started; keeps rising when the video repeats
        Picture picture;  // colours are already multiplied by their alpha
    };

    explicit VideoReader(std::string path);
    ~VideoReader();

    // Ready: the first image is available. Broken: an error occurred, and no more images will be decoded.
    enum State { Opening, Ready, Broken };
    State state();
    // Gets the image for the given time. Returns false if it hasn't changed since the last call.
    bool TakeFrame(double time, Frame& frame);
    bool IsOver(double time);  // returns whether the video has ended at this time

    void Seek(double time);
    void SetLoop(bool loop);
    double length();  // returns the video's length in seconds; 0 if unknown

private:
    struct Source;
    void Run(std::string path);
    bool WaitForWork(Source& source);  // returns false if the thread must end

    std::mutex mutex_;
    std::condition_variable stateChanged_;
    std::deque<Frame> decodedFrames_;
    std::vector<Picture> unusedPictures_;
    State state_ = Opening;
    bool isLooping_ = false, isStopping_ = false, isFullyDecoded_ = false;
    double seekTime_ = -1, length_ = 0, endTime_ = 0;
    std::thread thread_;  // declared last, because the thread uses all other members
};

}
