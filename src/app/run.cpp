#include "app/run.h"

#include "app/pace.h"
#include "foundation/folders.h"
#include "foundation/log.h"
#include "foundation/preferences.h"
#include "host/device/device.h"
#include "host/engine.h"
#include "host/input/input_reader.h"
#include "host/layout/layout.h"
#include "host/register.h"
#include "stage/stage.h"

#include <filesystem>
#include <thread>

namespace velmorine {

using host::Clock, host::Device;

static void SavePicture(host::Window& window, const std::string& folder, const std::string& name) {
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    window.SavePicture(folder + "/" + name + ".png");
}

int Run(const Options& options) {
    host::Window window(host::kReferenceSize, options.headless ? host::Window::Unseen : host::Window::Seen);
    if (!window.open()) return Log("{}{}", window.fault(), options.headless ? "" : "; try --headless"), 1;
    host::RegisterHost();
    RegisterStage();
    Clock::longestFrame = 0.25;
    host::Engine engine(window);
    engine.scene.root.Adopt(host::Load("stage"));

    host::InputReader reader;
    Pace pace(options.headless ? 0 : window.refreshRate());
    int pictures = 0;
    bool suspended = false;
    while (!Device::quits && (options.seconds == 0 || Clock::real < options.seconds)) {
        const host::Input& input = reader.Frame(window.Size());
        if (input.quit) break;
        if (input.suspended) Preferences::Save();
        suspended = (suspended || input.suspended) && !input.resumed;
        if (suspended) {  // as on a phone, nothing goes on until the player is back
            std::this_thread::sleep_for(std::chrono::milliseconds(50));
            continue;
        }
        const bool picture = !options.pictures.empty() && Clock::real >= pictures;
        engine.Frame(input, pace.Passed(), !options.headless || picture);
        if (picture) SavePicture(window, options.pictures, fmt::format("{:04}", pictures = int(Clock::real) + 1));
        if (input.Down(host::Key::F12))
            SavePicture(window, Folders::persistent + "pictures", std::to_string(Clock::wall()));
        if (input.Down(host::Key::F11)) window.SwitchFullScreen();
        while (pace.Rests()) reader.Gather();
        if (!options.headless) window.Show();
    }
    Preferences::Save();
    return 0;
}

}
