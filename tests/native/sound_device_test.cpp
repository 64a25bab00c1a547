#include "native/speaker.h"

#include <AL/alc.h>
#include <dlfcn.h>

#include <atomic>
#include <cstdlib>
#include <thread>

// The machine has no sound card. What the game asks for is noted, and can fail.
static const int hasNoCard = setenv("ALSOFT_DRIVERS", "null", true);
static std::string asked;
static bool opensNone = false;

template <class Function> static Function* Real(const char* name) {
    return reinterpret_cast<Function*>(dlsym(RTLD_NEXT, name));
}
extern "C" ALCdevice* alcOpenDevice(const ALCchar* name) {
    asked += name ? name : "the default";
    return Real<ALCdevice*(const ALCchar*)>("alcOpenDevice")(name);
}
extern "C" ALCdevice* alcLoopbackOpenDeviceSOFT(const ALCchar* name) {
    return opensNone ? nullptr : Real<ALCdevice*(const ALCchar*)>("alcLoopbackOpenDeviceSOFT")(name);
}

namespace velmorine {

struct SoundDevice : Speaker {  // that isn't moved by hand
    SoundDevice() {
        MinaAudio::CleanUp();
        Output::byHand = nullptr;
        PlatformClock::now = [] { return time.load(); };
        MinaAudio::StartUp(nullptr, nullptr, nullptr);
        sound = MinaAudio::OpenOneshot(Tone(0.5), false);
    }
    int PlayOneSecond() {  // which are over at once, if somebody looks after it
        const int id = sound->Play(1, 0.5, 0, false);
        time = time + 1;
        return id;
    }
    static bool Plays(int id) { return MinaAudio::GetState(id) == MinaAudio::MINA_STATE_PLAYING; }
    bool Ends(int id) const {
        for (const double end = realClock() + 20; Plays(id) && realClock() < end;) std::this_thread::yield();
        return !Plays(id);
    }

    static inline std::atomic<double> time = 0;
    std::unique_ptr<MinaAudio> sound;
};

TEST_F(SoundDevice, IsLookedAfterByAThreadOrByTheFrames) {
    EXPECT_TRUE(Ends(PlayOneSecond()));
    MinaAudio::UpdateAsyncStop();
    int id = PlayOneSecond();
    EXPECT_TRUE(Plays(id));
    MinaAudio::UpdateLock(true);
    MinaAudio::Update();
    EXPECT_TRUE(Plays(id));
    MinaAudio::UpdateLock(false);
    MinaAudio::Update();
    EXPECT_FALSE(Plays(id));

    EXPECT_TRUE(MinaAudio::UpdateAsync(3000));
    id = PlayOneSecond();
    MinaAudio::SetFrameRate(0.001f);
    EXPECT_TRUE(Ends(id));

    BgmPlayer::TerminateMina();  // into the background, and back
    EXPECT_FALSE(MinaAudio::UpdateAsync(0.001f));
    BgmPlayer::InitMina();
    sound = MinaAudio::OpenOneshot(Tone(0.5), false);
    EXPECT_TRUE(Ends(PlayOneSecond()));
}

TEST_F(SoundDevice, IsChosenAndKept) {
    int usual = -1;
    const auto devices = MinaAudio::GetDeviceList(usual);
    ASSERT_EQ(devices, std::vector<std::string>{"No Output"});
    EXPECT_EQ(usual, 0);
    EXPECT_FALSE(MinaAudio::InitAdvanced(1, 8, 1));
    EXPECT_EQ(log.lines, "MINA_ERROR(mina_init_advanced)_RET:-10002\n");
    asked.clear();
    EXPECT_TRUE(MinaAudio::InitAdvanced(0, 8, 1));
    MinaAudio::TerminateMina();
    EXPECT_EQ(MinaAudio::GetPlayLimit(), 0);
    EXPECT_TRUE(MinaAudio::InitMina());
    EXPECT_EQ(asked, "No OutputNo Output");
    EXPECT_EQ(MinaAudio::GetPlayMax(), 1);
    EXPECT_GT(MinaAudio::GetPlayLimit(), 1);
}

TEST_F(SoundDevice, ItsLossIsToldOnce) {
    const auto music = MinaAudio::OpenOneshot(Tone(0.5), true);
    const int handle = sound->Handle(), musicHandle = music->Handle();
    const size_t earlier = MinaAudio::ErrLogBuffer().size();  // of this test, when it is repeated
    MinaAudio::UseErrLogDataList = true;
    opensNone = true;
    MinaAudio::mina_restore();
    for (const bool isQuiet : {false, true}) {
        sound->IsPlayNoExcept = isQuiet;
        EXPECT_EQ(sound->Play(1, 0.5, 0, true), -1);
        EXPECT_EQ(music->Play(1, 0.5, 0, false), -1);
    }
    EXPECT_FALSE(MinaAudio::OpenOneshot(Tone(0.5), true, [](auto&) {}));
    opensNone = false;
    MinaAudio::UseErrLogDataList = false;
    EXPECT_EQ(log.lines, fmt::format("MINA_ERROR(mina_play_advanced)_HANDLE:{}, RET:-10104, LOOP:True\n"
                                     "MINA_WARNING_PLAY_STREAMING_INVALID_OBJECT_URI:{}, HANDLE:{}, UKEY:{}, "
                                     "REAL_UKEY:-10203\n",
                                     handle, Tone(0.5), musicHandle, musicHandle));
    std::string failures;
    const auto all = MinaAudio::ErrLogBuffer();
    for (auto& each : std::span(all).subspan(earlier))
        failures += fmt::format("{} {} {}, ", int(each.state), each.ret, each.handle);
    EXPECT_EQ(failures,
              fmt::format("1 -10104 {}, 1 -10203 {}, 1 -10104 {}, 0 -10104 -10104, ", handle, musicHandle, handle));
}

}
