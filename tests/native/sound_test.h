#pragma once
#include "native/platform_clock.h"
#include "native/sound/bgm_player.h"
#include "native/sound/output.h"
#include "native/vorbis_writer.h"
#include "support/log_listener.h"

#include <gtest/gtest.h>

#include <cmath>
#include <fstream>

namespace velmorine {

// Simulates a sound device that follows the test's clock and records its output.
struct SoundTest : testing::Test {
    SoundTest() {
        PlatformClock::now = [this] { return now; };
        Output::testSink = [this](std::span<const Frame> frames) {
            playedFrames.insert(playedFrames.end(), frames.begin(), frames.end());
        };
        MinaAudio::StartUp(nullptr, nullptr, nullptr);
    }
    ~SoundTest() override {
        BgmPlayer::Destroy();
        MinaAudio::CleanUp();
        Output::testSink = nullptr;
        PlatformClock::now = realClock;
    }

    void Run(double seconds) {  // advances the clock in frames of 1/60 s
        for (const double end = now + seconds - 1e-9; now < end;)
            now += 1 / 60.0, MinaAudio::Update(), BgmPlayer::Update();
    }
    // Returns the peak level of one channel in the last `seconds` seconds, from 0 to 1.
    double PeakLevel(double seconds, int16_t Frame::* side = &Frame::left) const {
        int level = 0;
        for (size_t i = playedFrames.size() - static_cast<size_t>(seconds * 44100); i < playedFrames.size(); ++i)
            level = std::max(level, std::abs(playedFrames[i].*side));
        return level / 32768.0;
    }
    static std::string WriteFile(const std::string& name, const std::string& bytes) {
        std::ofstream(testing::TempDir() + name) << bytes;
        return "file://" + testing::TempDir() + name;
    }
    // Writes a sound file: `silence` seconds of silence, then a tone at half the maximum level.
    static std::string WriteTone(double seconds, double silence = 0, int channels = 2) {
        return WriteFile(fmt::format("tone_{}_{}_{}.a.bytes", seconds, silence, channels),
                         WriteVorbis(
                             seconds,
                             [&](double time) {
                                 return time < silence ? 0.f
                                                       : 0.5f * static_cast<float>(std::sin(time * 440 * 2 * M_PI));
                             },
                             channels));
    }

    double now = 5000;
    std::vector<Frame> playedFrames;
    LogListener log;
    decltype(PlatformClock::now) realClock = PlatformClock::now;
};

}
