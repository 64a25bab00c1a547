#pragma once
#include "engine_ext/remote/www_file.h"

#include <array>
#include <deque>

namespace velmorine::WWWFile {

struct LoadInfo {
    Result ret;
    Version version;
    OnResultCallback callback;
};

host::Routine OnLoad(LoadInfo load);
// Cancels this request. If the file is still loading, stops loading it, which makes all other requests for it fail.
void AbortLoad(const Result& load);

// Loads up to four files at the same time and queues the others.
class LoadQueue {
public:
    void Add(LoadInfo load, ORDER order);
    void Cancel();
    int Count() const;  // number of queued and running loads

private:
    struct Worker {
        std::deque<LoadInfo> list;  // queued loads; the last one in the list is loaded next
        Result doWork;
        std::unique_ptr<host::Job> job;
        // Continues the current load. If there is none or it ends, starts the next one. Returns whether a load has
        // ended.
        bool Step();
    };
    host::Routine Run();

    std::array<std::shared_ptr<Worker>, 4> workers_;
    size_t nextWorkerIndex_ = 0;
    Ref<host::Job> task_;
};

}
