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
void CancelForAll(const Result& load);  // cancels all requests for the same file

// Distributes loads to four workers, each of which runs one load at a time.
class LoadQueue {
public:
    void Add(LoadInfo load, ORDER order);
    void Cancel();
    int Count() const;  // number of waiting and running loads

private:
    struct Worker {
        std::deque<LoadInfo> list;  // waiting loads; the last one in the list is loaded next
        Result doWork;
        std::unique_ptr<host::Job> load;
        bool Step();  // returns whether a load has ended
    };
    host::Routine Run();

    std::array<std::shared_ptr<Worker>, 4> workers_;
    size_t nextWorker_ = 0;
    Ref<host::Job> task_;
};

}
