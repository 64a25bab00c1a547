/*
 * Brings up system values, audio and song sequencing in Open and takes them down in Close, with
 * the audio library started before the two players and stopped after them. Audio problems take a
 * detour: the library's callbacks only log and queue them, and Update turns the first of a batch
 * into a popup.
 */
#include "app/framework.h"

#include "basic/asset_path_control.h"
#include "basic/version_control.h"
#include "engine_ext/coroutine_task_manager.h"
#include "engine_ext/remote/www_file.h"
#include "foundation/log.h"
#include "host/device/device.h"
#include "native/chart/seq.h"
#include "native/sound/bgm_player.h"
#include "native/sound/sound_fx.h"
#include "native/system/native_manager.h"
#include "native/system/system_bridge.h"
#include "shared_ui/view_control.h"
#include "shell/system_control.h"

#include <mutex>

namespace velmorine {
namespace {

enum class Severity { Warning, Error };
struct AudioProblem {
    Severity severity;
    std::string message;
};
// Guards audioProblems, since a callback can add to it while Update reads it.
std::mutex audioProblemsMutex;
std::vector<AudioProblem> audioProblems;  // problems reported by the audio library, possibly on other threads
// Shows a problem in a popup. While the popup is open, further problems are only logged.
Ref<host::Job> problemPopupJob;

MinaAudio::LogFunction MakeAudioProblemHandler(Severity severity) {
    return [severity](const std::string& message) {
        Log("{}", message);
        const std::lock_guard guard(audioProblemsMutex);
        audioProblems.push_back({severity, message});
    };
}

// Takes the problem by value, because the coroutine can still need it after Update has cleared the
// queue.
host::Routine ShowAudioProblem(AudioProblem problem) {
    const bool isError = problem.severity == Severity::Error;
    co_await ViewControl::OpenDebugPopup(isError ? "AUDIO ERROR" : "AUDIO WARNING", problem.message);
    // Restarts only after the wait for the popup is over, so that the player can read the message
    // first.
    if (isError) Restart::Open();
}

void RegisterSystemValues() {
    using Bridge = SystemBridge;
    QVNative::SetText(Bridge::SYSBRIDGE_KEY_BUNDLE_IDENTIFIER, "com.corvanthel.velmorine");
    QVNative::SetText(Bridge::SYSBRIDGE_KEY_BUNDLE_VERSION, VersionControl::VersionString());
    QVNative::Setup();
    // Each of these two callbacks answers for a single key and returns an empty optional for
    // others.
    Bridge::Register<int32_t>([](int key) {
        return key == Bridge::SYSBRIDGE_KEY_BUNDLE_VERSION_CODE ? std::optional(VersionControl::Config.buildNumber)
                                                                : std::nullopt;
    });
    Bridge::Register<uint64_t>([](int key) {
        return key == Bridge::SYSBRIDGE_KEY_MONOTONIC_TIME ? std::optional(seq::seq_platform_time_ms()) : std::nullopt;
    });
}

}

void Framework::Open() {
    RegisterSystemValues();
    SystemBridge::Open();
    MNativeManager::nativeBinder = host::Device::ShowAlert;
    MinaAudio::StartUp([](const std::string& message) { Log("{}", message); },
                       MakeAudioProblemHandler(Severity::Warning), MakeAudioProblemHandler(Severity::Error));
    BgmPlayer::Create(AssetPathControl::PATH_FOLDER_BUILTIN_BGM);
    SoundFx::Create(AssetPathControl::PATH_FOLDER_BUILTIN_SOUNDFX);
    seq::seq_open(/*contextCapacity=*/2, /*seqCapacity=*/2, /*streamCapacity=*/2);
    WWWFile::Capacity = 1024, WWWFile::MemoryCapacity = 64 << 20;
}

void Framework::Update() {
    MinaAudio::Update();
    const std::lock_guard guard(audioProblemsMutex);
    if (!audioProblems.empty() && !problemPopupJob)
        problemPopupJob = CoroutineTaskManager::AddTask(ShowAudioProblem(audioProblems[0]));
    // Drops the rest of the batch, even while a popup is open, so that old problems don't pile up;
    // they are in the log already.
    audioProblems.clear();
}

void Framework::Close() {
    WWWFile::Terminate();
    seq::seq_close();
    SoundFx::Destroy();
    BgmPlayer::Destroy();
    MinaAudio::StopAll();
    MinaAudio::CleanUp();
    SystemBridge::Close();
    audioProblems.clear();
}

}
