/*
 * Owns the sound output, the loaded sounds and their playbacks, and keeps them running. A
 * background thread, if started, calls Update() at a set interval to advance playbacks, drop
 * finished ones and replace a lost output. This state is guarded by `mutex`: Update() expects its
 * caller to hold it, and the functions that add or remove sounds and playbacks don't lock it
 * themselves.
 */
#include "native/sound/library.h"

#include "native/platform_clock.h"
#include "native/sound/mina_audio.h"

#include <algorithm>
#include <cmath>

namespace velmorine {

bool SoundLibrary::Open() {
    Close();
    const std::scoped_lock lock(mutex);
    isPaused = false;
    output = Output::Open(deviceName);
    if (!output) output = Output::OpenSilent();
    if (output) output->MakeCurrent(volume);
    lastDeviceSearchTime_ = PlatformClock::now();
    return output != nullptr;
}

void SoundLibrary::Close() {
    // The update thread takes the same mutex, so it is stopped before this function locks it.
    StopThread();
    const std::scoped_lock lock(mutex);
    // Playbacks are created with `*output`, so they go before it.
    playbacks.clear();
    sounds.clear();
    output = nullptr;
}

bool SoundLibrary::TryStartThread() {
    StopThread();
    const std::scoped_lock lock(mutex);
    const bool canUseThread = output && !output->IsTestDevice();
    if (canUseThread) thread_ = std::jthread([this](const std::stop_token& stopToken) { RunUpdates(stopToken); });
    return canUseThread;
}

void SoundLibrary::SetUpdateInterval(float seconds) {
    const std::scoped_lock lock(mutex);
    // Keeps the interval between 1 ms and an hour: 0.02 becomes 20000 microseconds, and 0 becomes
    // 1000.
    updateInterval_ = std::chrono::microseconds(std::llround(std::clamp(seconds, 0.001f, 3600.f) * 1e6));
    intervalChanged_.notify_all();
}

void SoundLibrary::RunUpdates(const std::stop_token& stopToken) {
    Lock lock(mutex);
    while (!stopToken.stop_requested()) {
        Update(lock);
        // Frees the mutex while waiting. A stop request or a changed interval ends the wait early;
        // comparing with the previous interval filters out spurious wakeups.
        intervalChanged_.wait_for(lock, stopToken, updateInterval_, [this, previousInterval = updateInterval_] {
            return updateInterval_ != previousInterval;
        });
    }
}

void SoundLibrary::Update(Lock& lock) {
    if (isPaused) return;
    if (ShouldSearchForDevice()) ReplaceLostOutput(lock);
    if (!output) return;
    output->Update();
    for (auto& [id, playback] : playbacks) playback.Update();
    // Removes playbacks that have ended, except streams, which their owners close.
    std::erase_if(playbacks,
                  [](auto& entry) { return entry.second.soundId >= 0 && entry.second.state() == Playback::Stopped; });
}

bool SoundLibrary::ShouldSearchForDevice() const {
    constexpr double searchInterval = 5;  // seconds between two attempts to find a sound device
    if (!output || output->IsTestDevice()) return false;
    // A disconnected device is replaced at once, while a silent one waits 5 seconds between
    // attempts.
    return !output->IsConnected() ||
           (output->IsSilent() && PlatformClock::now() - lastDeviceSearchTime_ > searchInterval);
}

// Replaces a sound device that was lost, or a silent one if there is a real one now. Releases the lock in the meantime,
// because opening a device can take long enough to freeze the game.
void SoundLibrary::ReplaceLostOutput(Lock& lock) {
    const auto isOutputLost = [this] { return output && (!output->IsConnected() || output->IsSilent()); };
    if (!isOutputLost()) return;
    lastDeviceSearchTime_ = PlatformClock::now();
    const bool isDisconnected = !output->IsConnected();
    // Copied under the lock, because `deviceName` may change once it is released.
    const std::string wantedDeviceName = deviceName;
    lock.unlock();
    auto newOutput = Output::Open(wantedDeviceName);
    if (!newOutput && isDisconnected) newOutput = Output::OpenSilent();
    lock.lock();
    // Checks again, because the output may have been closed or replaced while the lock was free.
    // If no real device was found, a silent output that still works stays in use.
    if (!isOutputLost() || (!newOutput && !isDisconnected)) return;
    // Saves the position of each playback, so that it can continue there on the new device.
    for (auto& [id, playback] : playbacks) playback.MeasurePosition();
    // Emptying the list also keeps the loop below from dereferencing a null `output`.
    if (!newOutput) playbacks.clear();
    std::swap(output, newOutput);
    if (output) output->MakeCurrent(volume);
    for (auto& [id, playback] : playbacks) playback.ContinueOn(*output);
    lock.unlock();
    // After the swap, this is the old output. It is destroyed only once the playbacks have moved,
    // and without the lock, so that other threads don't wait for it.
    newOutput = nullptr;
    lock.lock();
}

int SoundLibrary::AddSound(std::shared_ptr<const DecodedSound> sound) {
    if (sounds.size() >= maxSounds) return MinaAudio::MINA_ERR_LOAD_BUFFER_FULL;
    // Sounds and playbacks share one counter, so their ids differ from each other too.
    sounds[++lastId_] = std::move(sound);
    return lastId_;
}

int SoundLibrary::AddPlayback(std::unique_ptr<SampleReader> reader, int soundId) {
    if (playbacks.size() >= maxPlaybacks) return MinaAudio::MINA_ERR_PLAY_FULL;
    // Requires an open output, since `output` is dereferenced without a check.
    playbacks.try_emplace(++lastId_, *output, std::move(reader), soundId);
    return lastId_;
}

void SoundLibrary::RemoveSound(int id) {
    sounds.erase(id);
    // Streams have a negative `soundId`, so removing a sound doesn't end them.
    std::erase_if(playbacks, [id](auto& entry) { return entry.second.soundId == id; });
}

}
