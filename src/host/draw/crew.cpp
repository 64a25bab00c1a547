/*
 * Spreads numbered parts over the calling thread and some helpers, which draw the next number from
 * one atomic counter until it reaches the count.
 */
#include "host/draw/crew.h"

#include <algorithm>

namespace velmorine::host {

Crew::Crew() {
    // The core count is 0 if unknown. With 8 cores, 7 threads start, since the caller is the
    // eighth worker.
    const int cores = std::clamp<int>(std::thread::hardware_concurrency(), 1, 8);
    for (int i = 1; i < cores; ++i) threads_.emplace_back(&Crew::Help, this);
}

Crew::~Crew() {
    {
        std::lock_guard held(lock_);
        stop_ = true;
    }
    begins_.notify_all();
    for (auto& thread : threads_) thread.join();
}

void Crew::Take() {
    for (int part; (part = next_++) < count_;) (*work_)(part);
}

void Crew::Do(int count, const std::function<void(int)>& work) {
    // For example, 20 parts wake at most 2 helpers, and fewer than 8 are left to the caller alone.
    const int helpers = std::min<int>(threads_.size(), count / 8);  // waking a thread takes as long as a few parts
    {
        std::lock_guard held(lock_);
        work_ = &work, count_ = count, next_ = 0, wanted_ = busy_ = helpers;
    }
    for (int i = 0; i < helpers; ++i) begins_.notify_one();
    Take();
    std::unique_lock held(lock_);
    // Helpers may still be running `work`, which belongs to the caller, so this can't return
    // before they finish.
    ends_.wait(held, [&] { return busy_ == 0; });
}

void Crew::Help() {
    std::unique_lock held(lock_);
    for (;;) {
        begins_.wait(held, [&] { return stop_ || wanted_ > 0; });
        if (stop_) return;
        --wanted_;
        held.unlock();
        Take();
        held.lock();
        if (--busy_ == 0) ends_.notify_one();
    }
}

}
