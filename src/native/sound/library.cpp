#include "native/sound/library.h"

#include "native/platform_clock.h"
#include "native/sound/mina_audio.h"

#include <algorithm>
#include <cmath>

namespace velmorine {

bool SoundLibrary::Open() {
    Close();
    const std::scoped_lock held(lock);
    isHeld = false;
    output = Output::Find(device);
    if (!output) output = Output::Silence();
    if (output) output->Use(volume);
    soughtAt_ = PlatformClock::now();
    return output != nullptr;
}

void SoundLibrary::Close() {
    StopThread();
    const std::scoped_lock held(lock);
    plays.clear();
    sounds.clear();
    output = nullptr;
}

bool SoundLibrary::StartThread() {
    StopThread();
    const std::scoped_lock held(lock);
    const bool isSteady = output && !output->IsByHand();
    if (isSteady) thread_ = std::jthread([this](const std::stop_token& stop) { Run(stop); });
    return isSteady;
}

void SoundLibrary::SetPace(float seconds) {
    const std::scoped_lock held(lock);
    pace_ = std::chrono::microseconds(std::llround(std::clamp(seconds, 0.001f, 3600.f) * 1e6));
    wake_.notify_all();
}

void SoundLibrary::Run(const std::stop_token& stop) {
    Held held(lock);
    while (!stop.stop_requested()) {
        Step(held);
        wake_.wait_for(held, stop, pace_, [this, before = pace_] { return pace_ != before; });
    }
}

void SoundLibrary::Step(Held& held) {
    if (isHeld) return;
    if (IsMissed()) Restore(held);
    if (!output) return;
    output->Step();
    for (auto& [id, play] : plays) play.Step();
    std::erase_if(plays, [](auto& entry) {  // stopped streams stay until their owners close them
        return entry.second.sound >= 0 && entry.second.state() == Play::Stopped;
    });
}

bool SoundLibrary::IsMissed() const {
    constexpr double untilNextLook = 5;  // seconds
    if (!output || output->IsByHand()) return false;
    return !output->IsConnected() || (output->IsSilent() && PlatformClock::now() - soughtAt_ > untilNextLook);
}

// Opens and closes devices without holding the lock: both can take a while, and the game mustn't freeze meanwhile.
void SoundLibrary::Restore(Held& held) {
    const auto isFine = [this] { return !output || (output->IsConnected() && !output->IsSilent()); };
    if (isFine()) return;
    soughtAt_ = PlatformClock::now();
    const bool isLost = !output->IsConnected();
    const std::string wanted = device;
    held.unlock();
    auto next = Output::Find(wanted);
    if (!next && isLost) next = Output::Silence();
    held.lock();
    if (isFine() || (!next && !isLost)) return;
    for (auto& [id, play] : plays) play.Seconds();  // saves the current position
    if (!next) plays.clear();
    std::swap(output, next);
    if (output) output->Use(volume);
    for (auto& [id, play] : plays) play.MoveTo(*output);
    held.unlock();
    next = nullptr;
    held.lock();
}

int SoundLibrary::AddSound(std::shared_ptr<const DecodedSound> sound) {
    if (sounds.size() >= soundMax) return MinaAudio::MINA_ERR_LOAD_BUFFER_FULL;
    sounds[++lastId_] = std::move(sound);
    return lastId_;
}

int SoundLibrary::AddPlay(std::unique_ptr<SampleReader> reader, int sound) {
    if (plays.size() >= playMax) return MinaAudio::MINA_ERR_PLAY_FULL;
    plays.try_emplace(++lastId_, *output, std::move(reader), sound);
    return lastId_;
}

void SoundLibrary::EndSound(int id) {
    sounds.erase(id);
    std::erase_if(plays, [id](auto& entry) { return entry.second.sound == id; });
}

}
