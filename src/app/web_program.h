#pragma once
#include <string>

namespace velmorine {

// The program that draws web pages. It runs while this object exists, and is killed with it.
class WebProgram {
public:
    static bool isInstalled();
    WebProgram();
    ~WebProgram();
    WebProgram(const WebProgram&) = delete;

    bool Send(const std::string& message);  // false if the message couldn't be sent
    std::string Receive();                  // returns the next message, or "" if there is none
    bool isRunning();

    bool ReserveMemory(int width, int height);   // allocates memory for an image
    const void* Picture(int width, int height);  // null if the memory is too small for this size

private:
    int process_ = 0, socket_ = -1, memory_ = -1;
    void* pixels_ = nullptr;
    size_t memorySize_ = 0;  // size of the memory, in bytes
};

}
