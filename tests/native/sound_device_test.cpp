/*
 * Runs the sound code on OpenAL devices to check its update thread, its choice of device and how
 * it reacts when headphones come and go. Wrappers with OpenAL's own function names take the calls,
 * consult a few global switches and pass the calls on, mostly unchanged. The tests set these
 * switches, move a simulated clock and wait until the update thread has reacted. Switches and
 * clock are atomic because that thread uses them too.
 */
#include "native/sound_test.h"
#include "support/patience.h"

#include <AL/alc.h>
#include <AL/alext.h>
#include <dlfcn.h>

#include <atomic>
#include <cstdlib>
#include <thread>

// Uses OpenAL's null driver, as on a machine without a sound card. The functions below wrap OpenAL functions. They
// record which devices the game requests, and simulate errors and headphones.
static const int hasNoCard = setenv("ALSOFT_DRIVERS", "null", true);
static std::string requestedDevices;
static std::atomic<bool> cannotOpen = false, cannotCreateContext = false, areHeadphonesPluggedIn = false;
static std::atomic<ALCdevice*> headphones = nullptr;  // null unless the headphones are open

// RTLD_NEXT continues the symbol search behind this program, so it finds OpenAL's function and not
// the wrapper of the same name. Without it, a wrapper would call itself forever.
template <class Function> static Function* GetRealFunction(const char* name) {
    return reinterpret_cast<Function*>(dlsym(RTLD_NEXT, name));
}
extern "C" ALCdevice* alcOpenDevice(const ALCchar* name) {
    requestedDevices += name ? name : "the default";
    ALCdevice* device = GetRealFunction<ALCdevice*(const ALCchar*)>("alcOpenDevice")(name);
    // A device counts as the headphones if it's opened while they are plugged in, whatever name
    // was requested.
    if (areHeadphonesPluggedIn) headphones = device;
    return device;
}
extern "C" ALCboolean alcCloseDevice(ALCdevice* device) {
    // Cleared before the device is closed, because its address may be reused for another device
    // afterwards.
    if (device == headphones) headphones = nullptr;
    return GetRealFunction<ALCboolean(ALCdevice*)>("alcCloseDevice")(device);
}
extern "C" const ALCchar* alcGetString(ALCdevice* device, ALCenum parameter) {
    // Only the open headphones get a name of their own. A null device asks for the list of devices
    // and goes to OpenAL.
    if (device && device == headphones && parameter == ALC_ALL_DEVICES_SPECIFIER) return "Headphones";
    return GetRealFunction<const ALCchar*(ALCdevice*, ALCenum)>("alcGetString")(device, parameter);
}
extern "C" void alcGetIntegerv(ALCdevice* device, ALCenum parameter, ALCsizei size, ALCint* values) {
    GetRealFunction<void(ALCdevice*, ALCenum, ALCsizei, ALCint*)>("alcGetIntegerv")(device, parameter, size, values);
    // The real value is fetched first and then overwritten, so headphones that were pulled out
    // look like a lost device, although the null driver is still running.
    if (parameter == ALC_CONNECTED && device == headphones && !areHeadphonesPluggedIn) *values = 0;
}
extern "C" ALCcontext* alcCreateContext(ALCdevice* device, const ALCint* attributes) {
    constexpr ALCint invalidAttributes[] = {ALC_FREQUENCY, -1, 0};  // not supported by any device
    // OpenAL itself is made to fail, instead of just returning null here, so that it also sets the
    // error code that the log must show.
    return GetRealFunction<ALCcontext*(ALCdevice*, const ALCint*)>("alcCreateContext")(
        device, cannotCreateContext ? invalidAttributes : attributes);
}
extern "C" ALCdevice* alcLoopbackOpenDeviceSOFT(const ALCchar* name) {
    return cannotOpen ? nullptr : GetRealFunction<ALCdevice*(const ALCchar*)>("alcLoopbackOpenDeviceSOFT")(name);
}

namespace velmorine {

// Opens sound devices through OpenAL, instead of using the one that SoundTest simulates.
struct SoundDeviceTest : SoundTest {
    // Everything that SoundTest has set up is shut down first. The sink and the clock are replaced
    // before StartUp(), so that the new devices and the thread use them from the start.
    SoundDeviceTest() {
        MinaAudio::CleanUp();
        Output::testSink = nullptr;
        PlatformClock::now = [] { return time.load(); };
        MinaAudio::StartUp(nullptr, nullptr, nullptr);
        sound = MinaAudio::OpenOneshot(WriteTone(0.5), false);
    }
    // Plays a short sound and moves the clock past its end, so the next update ends the playback.
    int PlayOneSecond() {
        const int id = sound->Play(1, 0.5, 0, false);
        time = time + 1;
        return id;
    }
    void SetHeadphonesPluggedIn(bool arePluggedIn) const {
        areHeadphonesPluggedIn = arePluggedIn;
        time = time + 6;
        // The switch happens on the update thread, so the test has to wait for it. The pointer
        // shows when the headphones have been opened or closed.
        EXPECT_TRUE(WaitForCondition([=] { return (headphones != nullptr) == arePluggedIn; })) << arePluggedIn;
    }
    static bool IsPlaying(int id) { return MinaAudio::GetState(id) == MinaAudio::MINA_STATE_PLAYING; }
    static bool WaitForEnd(int id) {
        return WaitForCondition([=] { return !IsPlaying(id); });
    }

    // Static, so the clock function needs no fixture. It isn't reset between tests and only moves
    // forward.
    static inline std::atomic<double> time = 0;
    std::unique_ptr<MinaAudio> sound;
};

TEST_F(SoundDeviceTest, IsUpdatedByThreadOrByFrames) {
    EXPECT_TRUE(WaitForEnd(PlayOneSecond()));
    MinaAudio::UpdateAsyncStop();
    int id = PlayOneSecond();
    // The clock is already past the end of the sound, but without the thread nobody has noticed
    // yet.
    EXPECT_TRUE(IsPlaying(id));
    MinaAudio::UpdateLock(true);
    MinaAudio::Update();
    EXPECT_TRUE(IsPlaying(id));
    MinaAudio::UpdateLock(false);
    MinaAudio::Update();
    EXPECT_FALSE(IsPlaying(id));

    id = PlayOneSecond();
    // The next regular update is too far away for this test, so only the first one can end the
    // sound in time.
    EXPECT_TRUE(MinaAudio::UpdateAsync(3000));
    EXPECT_TRUE(WaitForEnd(id)) << "the thread must start with an update";
    id = PlayOneSecond();
    MinaAudio::SetFrameRate(0.001f);  // wakes the update thread
    EXPECT_TRUE(WaitForEnd(id));

    BgmPlayer::TerminateMina();  // simulates going to the background and back
    EXPECT_FALSE(MinaAudio::UpdateAsync(0.001f));
    BgmPlayer::InitMina();
    // Sounds that were opened before the shutdown can't be played any more, so a new one is
    // needed.
    sound = MinaAudio::OpenOneshot(WriteTone(0.5), false);
    EXPECT_TRUE(WaitForEnd(PlayOneSecond()));
}

TEST_F(SoundDeviceTest, KeepsChosenDevice) {
    int defaultIndex = -1;
    const auto devices = MinaAudio::GetDeviceList(defaultIndex);
    ASSERT_EQ(devices, std::vector<std::string>{"No Output"});
    EXPECT_EQ(defaultIndex, 0);
    // There is just one device, with index 0, so index 1 must be refused.
    EXPECT_FALSE(MinaAudio::InitAdvanced(1, 8, 1));
    EXPECT_EQ(log.lines, "MINA_ERROR(mina_init_advanced)_RET:-10002\n");
    requestedDevices.clear();
    EXPECT_TRUE(MinaAudio::InitAdvanced(0, 8, 1));
    MinaAudio::TerminateMina();
    EXPECT_EQ(MinaAudio::GetPlayLimit(), 0);
    EXPECT_TRUE(MinaAudio::InitMina());
    // The chosen name is requested twice, by InitAdvanced() and again by InitMina(). The default
    // device would have been recorded as "the default".
    EXPECT_EQ(requestedDevices, "No OutputNo Output");
    EXPECT_EQ(MinaAudio::GetPlayMax(), 1);
    EXPECT_GT(MinaAudio::GetPlayLimit(), 1);

    log.lines.clear();
    cannotCreateContext = true;
    EXPECT_FALSE(MinaAudio::Init(8, 1));
    EXPECT_FALSE(MinaAudio::InitAdvanced(0, 8, 1));
    cannotCreateContext = false;
    EXPECT_EQ(log.lines,
              "MINA_ERROR(mina_init):-10006, ALC_ERROR:40964, AL_ERROR:40964\n"
              "MINA_ERROR(mina_init_advanced)_RET:-10006\n");
}

TEST_F(SoundDeviceTest, SwitchesToHeadphonesThatArePluggedIn) {
    // Looped, because the clock jumps by 24 s in this test and the tone lasts only half a second.
    const int id = sound->Play(1, 0.5, 0, true);
    for (const bool arePluggedIn : {true, false, true, false}) {
        SetHeadphonesPluggedIn(arePluggedIn);
        EXPECT_TRUE(IsPlaying(id));
    }
    EXPECT_EQ(log.lines, "");
}

TEST_F(SoundDeviceTest, PlaybacksFailSilentlyWithoutDevice) {
    SetHeadphonesPluggedIn(true);
    const auto music = MinaAudio::OpenOneshot(WriteTone(0.5), true);
    const size_t earlierCount = MinaAudio::ErrLogBuffer().size();  // not 0 if the test is repeated
    MinaAudio::UseErrLogDataList = true;
    // Set while the headphones are still in use. When they are pulled out, the game loses its
    // device and can't open another.
    cannotOpen = true;
    SetHeadphonesPluggedIn(false);
    EXPECT_EQ(sound->Play(1, 0.5, 0, true), -1);
    EXPECT_EQ(music->Play(1, 0.5, 0, false), -1);
    EXPECT_EQ(MinaAudio::OpenAndPlayOneshotStreaming(WriteTone(0.5), 1, 0.5, 0), -1);
    EXPECT_EQ(log.lines, "");
    cannotOpen = false;
    // Both switches are global and would affect the tests that follow.
    MinaAudio::UseErrLogDataList = false;
    std::string failures;
    const auto errors = MinaAudio::ErrLogBuffer();
    for (auto& error : std::span(errors).subspan(earlierCount))
        failures += fmt::format("{} {} {}, ", int(error.state), error.ret, error.handle);
    // The first two failures name the object that was played. The last one has no object, so the
    // error code takes the place of the handle.
    EXPECT_EQ(failures, fmt::format("1 -10208 {}, 1 -10208 {}, 0 -10208 -10208, ", sound->Handle(), music->Handle()));
}

}
