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

    bool Send(const std::string& message);  // returns false if the message couldn't be sent
    std::string Receive();                  // returns the next message, or an empty string if there is none
    bool isRunning();

    bool ReserveMemory(int width, int height);  // makes room for an image of this size in the shared memory
    const void* Pixels(int width, int height);  // returns the latest image, or null if there is no room for this size

private:
    int processId_ = 0, socket_ = -1, memoryFile_ = -1;
    void* pixels_ = nullptr;
    size_t memorySize_ = 0;  // in bytes
};

}
