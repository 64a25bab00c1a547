#pragma once
#include "canvas.h"

#include <memory>

namespace velmorine::content {

// Encodes frames as a video file, without sound.
class VideoEncoder {
public:
    VideoEncoder(int width, int height, int framesPerSecond);
    ~VideoEncoder();
    void AddFrame(const Canvas& canvas);
    std::string Finish();  // returns the file's content

private:
    struct State;
    std::unique_ptr<State> state_;
};

}
