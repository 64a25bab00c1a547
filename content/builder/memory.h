#pragma once

namespace velmorine::content {

// Reserves part of the memory budget for a large job, but doesn't allocate anything. The constructor waits until other
// jobs have released enough.
class MemoryReservation {
public:
    explicit MemoryReservation(int megabytes);
    ~MemoryReservation();
    MemoryReservation(const MemoryReservation&) = delete;
    bool Resize(int megabytes);  // returns false if too little of the budget is left; shrinking always succeeds

private:
    int megabytes_;
};

}
