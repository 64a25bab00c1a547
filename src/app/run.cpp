#include "app/run.h"

#include "app/pace.h"
#include "app/page_view.h"
#include "app/register.h"
#include "app/servers.h"
#include "app/startup.h"
#include "app/visit.h"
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
#include "state/stage/rehearsal.h"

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

// Two running games would sign each other out and overwrite each other's settings. The lock is released when the
// program ends.
static bool IsOpenAlready() {
    std::error_code error;
    if (std::filesystem::create_directories(Folders::persistent, error))  // private, even if the home folder isn't
        std::filesystem::permissions(Folders::persistent, std::filesystem::perms::owner_all, error);
    const int file = open((Folders::persistent + "open").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    return file >= 0 && flock(file, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
}

static bool HasData() { return access((Folders::persistent + "open").c_str(), F_OK) == 0; }

// If the data folder is deleted, the game keeps using the files that are still open, and loses them when it ends. This
// warns the player, who wouldn't notice otherwise.
static void TellOfLostData() {
    constexpr int how = CommonPopup::Urgent | CommonPopup::Quits | CommonPopup::OnlyOnce;
    if (LocaleControl::IsOpened()) CommonPopup{"Popup_Exception_1Btn", 10100008, how}.With({Folders::persistent});
}

// Compresses and saves the screenshot in the background, because that takes as long as ten frames.
static void SavePicture(const host::Window& window, const std::string& folder, const std::string& name) {
    RunOnSharedThread([picture = window.TakePicture(), folder, name] {
        std::error_code error;
        std::filesystem::create_directories(folder, error);
        host::Window::Save(picture, folder + "/" + name + ".png");
    });
}

// Sets the popup or scene to open. If its name is unknown, lists all names and returns false.
static bool Choose(const char* option, const std::optional<std::string>& name, auto& all) {
    if (!name) return true;
    const auto found = all.find(*name);
    if (found == all.end())
        return std::printf("%s takes one of these: %s\n", option, Showcase::Names(all).c_str()), false;
    Showcase::goOn = found->second;
    return true;
}

static void Begin(const Options& options) {
    URLSchemeReceiver::Receive(options.link);
    Rehearsal::autoPlayError = options.autoPlay, Rehearsal::startSec = static_cast<float>(options.from);
    if (options.song > 0)
        Showcase::goOn = [song = static_cast<int16_t>(options.song), difficulty = Difficult(options.difficulty)] {
            CoroutineTaskManager::AddTask(Rehearsal::StartIfUnlocked(song, difficulty));
        };
    if (Showcase::goOn) Startup::StartSceneType = SCENE_TYPE::Title;  // skips the splash screen
    TutorialHelpTunables::isShown = !Showcase::goOn;
    Startup::Load();
}

int Run(const Options& options) {
    RegisterGame();
    if (!Choose("--popup", options.popup, Showcase::popups) || !Choose("--scene", options.scene, Showcase::scenes))
        return 2;
    const bool isShowcase = options.popup || options.scene || options.autoPlay;  // has its own account and data folder
    if (isShowcase) Folders::persistent.insert(Folders::persistent.size() - 1, "-showcase"), Preferences::Load();
    if (IsOpenAlready()) return Log("Velmorine is already running with the data in {}", Folders::persistent), 1;
    const auto cleaning = std::async(std::launch::async, [] {
        for (auto& folder : {Folders::persistent, Folders::cache}) io::Storage::DeleteLeftoverFiles(folder);
    });
    if (options.headless) setenv("ALSOFT_DRIVERS", "null", false);  // no sound output either
    host::logsStubCalls = options.headless;
    host::Window window(host::kReferenceSize, options.headless ? host::Window::Offscreen : host::Window::Visible);
    if (!window.open()) return Log("{}{}", window.error(), options.headless ? "" : "; try --headless"), 1;
    if (host::Painter::makesMipmaps) Output::bufferCount = 8;  // drawing then uses all cores, which can delay the sound
    const Servers servers(isShowcase);
    host::Service<host::WebView>() = std::make_unique<PageView>();
    Clock::longestFrame = 0.25;
    host::Engine engine(window);
    Begin(options);

    host::InputReader reader;
    Pace pace(options.headless ? 0 : window.refreshRate());
    int pictures = 0;
    bool suspended = false;
    const bool hadData = HasData();
    Visit visit(options);
    while (!host::Device::quits && !visit.IsOver()) {
        const host::Input& input = reader.Frame(window.Size());
        if (input.quit) break;
        if (input.suspended) SystemControl::AppSuspend(), Preferences::Save();
        if (input.resumed) SystemControl::AppResume();
        suspended = (suspended || input.suspended) && !input.resumed;
        if (suspended) {  // as on a phone, the game stops until the player returns
            std::this_thread::sleep_for(std::chrono::milliseconds(50));
            continue;
        }
        const bool picture =
            !options.pictures.empty() && visit.IsThere() && (Clock::real >= pictures || visit.IsLastFrame());
        engine.Frame(input, pace.Passed(), !options.headless || picture);
        if (picture && visit.IsThere())  // the popup may have closed in this frame
            SavePicture(window, options.pictures, fmt::format("{:04}", pictures = int(Clock::real) + 1));
        if (input.Down(host::Key::F12))
            SavePicture(window, Folders::persistent + "pictures", std::to_string(Clock::wall()));
        if (input.Down(host::Key::F11)) window.SwitchFullScreen();
        const bool isPlay = SceneControl::IsCurrentScene(SCENE_TYPE::Ingame);
        if (isPlay) host::Service<host::WebView>()->FreeResources();
        else if (hadData && !HasData()) TellOfLostData();
        // Polls often during a song, to time touches to the millisecond.
        while (pace.Rests(isPlay ? 0.001 : 0.02)) reader.PollEvents();
        if (!options.headless) window.Show();
    }
    Preferences::Save();
    if (!visit.fault().empty()) return Log("{}", visit.fault()), 1;
    return 0;
}

}
