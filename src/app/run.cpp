#include "app/run.h"

#include "app/frame_limiter.h"
#include "app/page_view.h"
#include "app/register.h"
#include "app/servers.h"
#include "app/startup.h"
#include "app/timed_run.h"
#include "basic/locale_control.h"
#include "basic/tunables/tutorial_help.h"
#include "engine_ext/background.h"
#include "engine_ext/coroutine_task_manager.h"
#include "foundation/file/storage.h"
#include "foundation/folders.h"
#include "foundation/log.h"
#include "foundation/preferences.h"
#include "host/device/device.h"
#include "host/draw/painter.h"
#include "host/engine.h"
#include "host/input/input_reader.h"
#include "host/layout/layout.h"
#include "host/services/log_stub_call.h"
#include "native/sound/output.h"
#include "shared_ui/links/uri_execute_control.h"
#include "shell/popup/common_popup.h"
#include "shell/scene/scene_control.h"
#include "shell/showcase.h"
#include "shell/system_control.h"
#include "state/stage/direct_song_start.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <filesystem>
#include <future>
#include <thread>

namespace velmorine {

using host::Clock;

// Returns whether another instance of the game has locked the data folder. If not, locks the folder until the program
// exits. Two instances would sign each other out and overwrite each other's settings.
static bool IsAlreadyRunning() {
    std::error_code error;
    // Makes a new folder private, because it will contain the player's data.
    if (std::filesystem::create_directories(Folders::persistent, error))
        std::filesystem::permissions(Folders::persistent, std::filesystem::perms::owner_all, error);
    const int lockFile = open((Folders::persistent + "open").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    return lockFile >= 0 && flock(lockFile, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
}

static bool DataFolderExists() { return access((Folders::persistent + "open").c_str(), F_OK) == 0; }

// Warns the player that their data has been deleted or replaced. Otherwise, they could keep playing without noticing
// that their progress is no longer saved.
static void WarnAboutLostData() {
    constexpr int lostDataTextId = 10100008;
    constexpr int flags = CommonPopup::Urgent | CommonPopup::Quits | CommonPopup::OnlyOnce;
    if (LocaleControl::IsOpened())
        CommonPopup{"Popup_Exception_1Btn", lostDataTextId, flags}.OpenWithValues({Folders::persistent});
}

// Saves the screenshot in the background, because compressing it would interrupt the game.
static void SaveScreenshot(const host::Window& window, const std::string& folder, const std::string& name) {
    RunOnSharedThread([screenshot = window.CaptureFrame(), folder, name] {
        std::error_code error;
        std::filesystem::create_directories(folder, error);
        host::Window::SavePng(screenshot, folder + "/" + name + ".png");
    });
}

// Selects the popup or scene called `name`, if `name` is set. If the name is unknown, prints all valid ones and returns
// false.
static bool TrySelectFromShowcase(const char* optionName, const std::optional<std::string>& name, auto& entries) {
    if (!name) return true;
    const auto found = entries.find(*name);
    if (found == entries.end())
        return std::printf("%s takes one of these: %s\n", optionName, Showcase::ListNames(entries).c_str()), false;
    Showcase::onTitleReady = found->second;
    return true;
}

static void StartGame(const Options& options) {
    URLSchemeReceiver::Receive(options.link);
    DirectSongStart::autoPlayError = options.autoPlayError;
    DirectSongStart::startSec = static_cast<float>(options.songStartSeconds);
    if (options.songCode > 0)
        Showcase::onTitleReady = [songCode = static_cast<int16_t>(options.songCode),
                                  difficulty = Difficult(options.difficulty)] {
            CoroutineTaskManager::AddTask(DirectSongStart::StartIfUnlocked(songCode, difficulty));
        };
    if (Showcase::onTitleReady) Startup::StartSceneType = SCENE_TYPE::Title;  // skips the splash screen
    TutorialHelpTunables::isShown = !Showcase::onTitleReady;
    Startup::Load();
}

int Run(const Options& options) {
    RegisterGame();
    if (!TrySelectFromShowcase("--popup", options.popupName, Showcase::popups) ||
        !TrySelectFromShowcase("--scene", options.sceneName, Showcase::scenes))
        return 2;
    // These options use a separate account and data folder, so that they can't change the player's own data.
    const bool isShowcase = options.popupName || options.sceneName || options.autoPlayError;
    if (isShowcase) Folders::persistent.insert(Folders::persistent.size() - 1, "-showcase"), Preferences::Load();
    if (IsAlreadyRunning()) return Log("Velmorine is already running with the data in {}", Folders::persistent), 1;
    const auto cleanup = std::async(std::launch::async, [] {
        for (auto& folder : {Folders::persistent, Folders::cache}) io::Storage::DeleteLeftoverFiles(folder);
    });
    // Headless mode also disables sound output, unless ALSOFT_DRIVERS is already set.
    if (options.isHeadless) setenv("ALSOFT_DRIVERS", "null", false);
    host::logsStubCalls = options.isHeadless;
    host::Window window(host::kReferenceSize, options.isHeadless ? host::Window::Offscreen : host::Window::Visible);
    if (!window.isOpen())
        return Log("{}{}", window.error(), options.isHeadless ? "" : "; start the game from your desktop"), 1;
    // Buffers more sound if the game draws on the CPU, because drawing can then delay the sound.
    if (host::Painter::makesMipmaps) Output::bufferCount = 8;
    const Servers servers(isShowcase);
    host::Service<host::WebView>() = std::make_unique<PageView>();
    Clock::maxFrameSeconds = 0.25;
    host::Engine engine(window);
    StartGame(options);

    host::InputReader inputReader;
    FrameLimiter frameLimiter(options.isHeadless ? 0 : window.refreshRate());
    int screenshotNumber = 0;
    bool isSuspended = false;
    const bool hadDataFolderAtStart = DataFolderExists();
    TimedRun timedRun(options);
    while (!host::Device::mustQuit && !timedRun.CheckIfOver()) {
        const host::Input& input = inputReader.ReadInput(window.FrameSize());
        if (input.quit) break;
        if (input.suspended) SystemControl::AppSuspend(), Preferences::Save();
        if (input.resumed) SystemControl::AppResume();
        isSuspended = (isSuspended || input.suspended) && !input.resumed;
        if (isSuspended) {  // the window is minimised, so the game pauses until the player returns
            std::this_thread::sleep_for(std::chrono::milliseconds(50));
            continue;
        }
        const bool mustSaveScreenshot = !options.screenshotFolder.empty() && timedRun.IsTargetVisible() &&
                                        (Clock::realTime >= screenshotNumber || timedRun.IsLastFrame());
        engine.RunFrame(input, frameLimiter.BeginFrame(), !options.isHeadless || mustSaveScreenshot);
        if (mustSaveScreenshot && timedRun.IsTargetVisible())  // the popup may have closed during this frame
            SaveScreenshot(window, options.screenshotFolder,
                           fmt::format("{:04}", screenshotNumber = int(Clock::realTime) + 1));
        if (input.WasPressed(host::Key::F12))
            SaveScreenshot(window, Folders::persistent + "pictures", std::to_string(Clock::wallTime()));
        if (input.WasPressed(host::Key::F11)) window.ToggleFullScreen();
        const bool isSongRunning = SceneControl::IsCurrentScene(SCENE_TYPE::Ingame);
        if (isSongRunning) host::Service<host::WebView>()->FreeResources();
        else if ((hadDataFolderAtStart && !DataFolderExists()) || servers.AreAccountsReplaced()) WarnAboutLostData();
        // Reads touches every millisecond during a song, because their timing affects the score.
        while (frameLimiter.SleepIfEarly(isSongRunning ? 0.001 : 0.02)) inputReader.PollEvents();
        if (!options.isHeadless) window.Show();
    }
    Preferences::Save();
    if (!timedRun.error().empty()) return Log("{}", timedRun.error()), 1;
    return 0;
}

}
