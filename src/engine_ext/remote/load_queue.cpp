/*
 * Spreads file loads over four workers and drives them from one coroutine. Add() hands each new
 * load to the next worker in turn and starts the coroutine if none is held. Each worker runs one
 * OnLoad() job at a time and takes the next load from its own list when that job ends. Between
 * rounds, the coroutine waits for the next frame, unless a quick load is running and the frame
 * budget still has time.
 */
#include "engine_ext/remote/load_queue.h"

#include "engine_ext/coroutine_task_manager.h"

#include <chrono>
#include <thread>

namespace velmorine::WWWFile {
namespace {

// Lets several files that load quickly finish in the same frame, but limits the time that this takes.
class FrameBudget {
public:
    bool HasTimeLeft() {
        using std::chrono::steady_clock;
        if (host::Web::maxWait > 0 || host::Clock::realTime < pausedUntil_) return false;
        // The first call in a frame starts a new budget of 4 ms and forgets the progress of the
        // frame before.
        if (std::exchange(currentFrame_, host::Clock::frame) != host::Clock::frame)
            frameDeadline_ = steady_clock::now() + std::chrono::milliseconds(4), hasProgressed_ = false;
        if (steady_clock::now() < frameDeadline_) return true;
        // The whole budget passed without a load ending, so polling stops for 0.1 seconds instead
        // of using up 4 ms of each frame.
        if (!hasProgressed_) pausedUntil_ = host::Clock::realTime + 0.1;
        return false;
    }
    void RecordProgress() { hasProgressed_ = true; }

private:
    long currentFrame_ = -1;
    std::chrono::steady_clock::time_point frameDeadline_;
    double pausedUntil_ = 0;
    bool hasProgressed_ = false;
} frameBudget;

bool IsQuickLoad(const Result& load) {
    return load && (load->Type == TYPE::Bytes || load->HasOption(OPTION_SAVE_ONLY));
}

}

bool LoadQueue::Worker::Step() {
    const bool hasFinishedLoad = job && !job->Advance();
    if (hasFinishedLoad) job.reset(), doWork = {};
    if (job || list.empty()) return hasFinishedLoad;
    LoadInfo nextLoad = std::move(list.back());
    list.pop_back();
    doWork = nextLoad.ret;
    job = std::make_unique<host::Job>(OnLoad(std::move(nextLoad)));
    // Tests the flag of the shared data, not of this request, so the job goes on while another
    // request still needs the file.
    job->isCancelled = [result = doWork] { return result->IsCanceled; };
    // The new job advances at once, so a load that doesn't have to wait ends within this step and
    // counts as progress.
    if (!job->Advance()) job.reset(), doWork = {};
    return hasFinishedLoad || !job;
}

// Runs until all loads have finished. Stopping this coroutine also stops the running loads.
host::Routine LoadQueue::Run() {
    // These copies keep the workers alive in this coroutine even after Cancel() has emptied
    // `workers_`.
    const auto workers = workers_;
    const std::unique_ptr<const decltype(workers), void (*)(const decltype(workers)*)> stopLoadsAtEnd(
        &workers, [](auto* workers) {
            for (auto& worker : *workers) worker->job.reset();
        });
    co_await host::NextFrame();  // so that Add() doesn't wait for files that load quickly
    const auto isBusy = [](auto& worker) { return worker->job || !worker->list.empty(); };
    while (std::ranges::any_of(workers, isBusy)) {
        bool hasQuickLoad = false;
        for (auto& worker : workers) {
            if (worker->Step()) frameBudget.RecordProgress();
            hasQuickLoad |= IsQuickLoad(worker->doWork);
        }
        if (!hasQuickLoad || !frameBudget.HasTimeLeft()) co_await host::NextFrame();
        else std::this_thread::sleep_for(std::chrono::microseconds(50)), host::Web::Update();
    }
}

void LoadQueue::Add(LoadInfo load, ORDER order) {
    if (!workers_[0])
        for (auto& worker : workers_) worker = std::make_shared<Worker>();
    // The choice ignores how busy a worker is: the fifth load goes to the first worker again, and
    // ORDER::Foremost only overtakes loads in that worker's list.
    const auto worker = workers_[nextWorkerIndex_++ % workers_.size()];
    if (order == ORDER::Foremost) worker->list.push_back(std::move(load));
    else worker->list.push_front(std::move(load));
    if (!task_) task_ = CoroutineTaskManager::AddTask(Run());
    if (task_ && !worker->job) worker->Step();
}

void LoadQueue::Cancel() {
    if (!workers_[0]) return;
    task_ = {};
    for (auto& worker : std::exchange(workers_, {})) {
        // A queued load will never run, so it is aborted for all requests that share it, while the
        // running one is only cancelled for its own request.
        for (auto& load : std::exchange(worker->list, {})) AbortLoad(load.ret);
        worker->doWork.Cancel();
    }
    nextWorkerIndex_ = 0;
}

int LoadQueue::Count() const {
    int count = 0;
    for (auto& worker : workers_)
        if (worker) count += worker->list.size() + (worker->doWork ? 1 : 0);
    return count;
}

}
