#pragma once

namespace velmorine::content {

// Reserves memory for a large job. If there isn't enough left, the constructor waits for other jobs to finish.
class Memory {
public:
    explicit Memory(int megabytes);
    ~Memory();
    Memory(const Memory&) = delete;
    bool Resize(int megabytes);  // returns false if there isn't enough; shrinking always succeeds

private:
    int megabytes_;
};

}
