#pragma once

namespace velmorine::content {

// Reserves memory for a large job. Together, all jobs use no more than a small machine can spare: if there isn't enough
// left, the constructor waits for others to finish.
class Memory {
public:
    explicit Memory(int megabytes);
    ~Memory();
    Memory(const Memory&) = delete;
    bool Resize(int megabytes);  // returns false if there isn't enough; reducing always works

private:
    int megabytes_;
};

}
