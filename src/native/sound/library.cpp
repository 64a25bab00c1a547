#include "native/sound/library.h"

#include "native/sound/mina_audio.h"

#include <algorithm>
#include <cmath>

namespace velmorine {

bool SoundLibrary::Open() {
    Close();
    const std::scoped_lock held(lock);
    output = Output::Open(device);
    isHeld = false;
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
    std::unique_lock held(lock);
    while (!stop.stop_requested()) {
        Step();
        wake_.wait_for(held, stop, pace_, [this, before = pace_] { return pace_ != before; });
    }
}

void SoundLibrary::Step() {
    if (isHeld) return;
    if (output && !output->IsConnected()) Restore();
    if (!output) return;
    output->Step();
    for (auto& [id, play] : plays) play.Step();
    std::erase_if(plays, [](auto& entry) {  // a stream waits for its owner
        return entry.second.sound >= 0 && entry.second.state() == Play::Stopped;
    });
}

void SoundLibrary::Restore() {
    if (!output || (output->IsConnected() && !output->IsSilent())) return;
    for (auto& [id, play] : plays) play.Seconds();  // so that each knows where it was
    output = nullptr;
    output = Output::Open(device);
    if (!output) return plays.clear();
    for (auto& [id, play] : plays) play.MoveTo(*output);
}

int SoundLibrary::AddSound(std::shared_ptr<const DecodedSound> sound) {
    if (sounds.size() >= soundMax) return MinaAudio::MINA_ERR_LOAD_BUFFER_FULL;
    sounds[++lastId_] = std::move(sound);
    return lastId_;
}

int SoundLibrary::AddPlay(std::unique_ptr<SampleReader> reader, int sound) {
    if (!output) return MinaAudio::MINA_ERR_LOAD_AL_NOT_INIT;  // it went away, and none took its place
    if (plays.size() >= playMax) return MinaAudio::MINA_ERR_PLAY_FULL;
    plays.try_emplace(++lastId_, *output, std::move(reader), sound);
    return lastId_;
}

void SoundLibrary::EndSound(int id) {
    sounds.erase(id);
    std::erase_if(plays, [id](auto& entry) { return entry.second.sound == id; });
}

}
