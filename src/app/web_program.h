#pragma once
#include <string>

namespace velmorine {

// The program that draws pages of the web. It runs for as long as this lives, and ends with it, whatever it does.
class WebProgram {
public:
    static bool isThere();
    WebProgram();
    ~WebProgram();
    WebProgram(const WebProgram&) = delete;

    bool Tell(const std::string& what);  // false if it no longer listens
    std::string Hear();                  // the next thing that it says; empty if there is none
    bool isRunning();

    bool MakeRoom(int width, int height);        // for a picture
    const void* Picture(int width, int height);  // null if there can be none of that size

private:
    int process_ = 0, socket_ = -1, memory_ = -1;
    void* pixels_ = nullptr;
    size_t room_ = 0;  // bytes
};

}
