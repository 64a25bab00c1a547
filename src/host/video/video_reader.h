#pragma once
#include "host/draw/picture.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <string>
#include <thread>

namespace velmorine::host {

// Decodes the pictures of a video file on a thread of its own, a few ahead of who shows them.
class VideoReader {
public:
    struct Frame {
        double time = 0;  // seconds from the start; with a loop it goes on rising
        Picture picture;  // its colours multiplied by their alpha
    };

    explicit VideoReader(std::string file);
    ~VideoReader();

    enum State {
        Opening,
        Ready,
        Broken
    };  // Ready: the first picture is there. Broken: nothing more comes, the log says why
    State state();
    // The last picture that is due; false if the one from before still is. `frame` is taken back and used again.
    bool Take(double time, Frame& frame);
    bool Over(double time);  // all has been shown

    void Seek(double time);
    void SetLoop(bool loop);
    double length();  // seconds, 0 if the file doesn't tell

private:
    struct Source;
    void Run(std::string file);
    bool WaitForRoom(Source& source);  // false: time to end

    std::mutex lock_;
    std::condition_variable change_;
    std::deque<Frame> ahead_;
    std::vector<Picture> spare_;
    State state_ = Opening;
    bool loop_ = false, stop_ = false, ended_ = false;
    double seek_ = -1, length_ = 0, end_ = 0;
    std::thread thread_;  // last: it uses all the others
};

}
