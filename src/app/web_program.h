#pragma once
#include <string>

namespace velmorine {

// Runs the program that draws web pages, and kills it when this object is destroyed.
class WebProgram {
public:
    static bool isInstalled();
    WebProgram();
    ~WebProgram();
    WebProgram(const WebProgram&) = delete;

    bool Send(const std::string& message);  // false if sending failed
    std::string Receive();                  // returns the next message, or "" if there is none
    bool isRunning();

    bool ReserveMemory(int width, int height);   // allocates shared memory for an image
    const void* Picture(int width, int height);  // null if the memory is too small for this size

private:
    int process_ = 0, socket_ = -1, memory_ = -1;
    void* pixels_ = nullptr;
    size_t memorySize_ = 0;  // in bytes
};

}
