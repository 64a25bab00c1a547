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

host::Routine OnLoad(LoadInfo load);    // all of one load, its callback included
void CancelForAll(const Result& load);  // who shares it would wait for ever

// Four workers, each of which runs one load after another.
class LoadQueue {
public:
    void Add(LoadInfo load, ORDER order);
    void Cancel();
    int Count() const;  // those that run, too

private:
    struct Worker {
        std::deque<LoadInfo> list;  // the next one is at the back
        Result doWork;
        std::unique_ptr<host::Job> load;
        bool Step();  // whether a load ended, or was passed over
    };
    host::Routine Run();

    std::array<std::shared_ptr<Worker>, 4> workers_;
    size_t next_ = 0;
    Ref<host::Job> task_;
};

}
