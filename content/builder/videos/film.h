#pragma once
#include "canvas.h"

#include <memory>

namespace velmorine::content {

// Writes frames into a video file, without sound.
class Film {
public:
    Film(int width, int height, int framesPerSecond);
    ~Film();
    void Add(const Canvas& canvas);
    std::string Finish();  // the file's bytes

private:
    struct Writer;
    std::unique_ptr<Writer> writer_;
};

}
