/*
 * Connects the game's parts at startup: RegisterGame runs the registration of each module, adds
 * the views, scene and presenters that belong to this level, and finally installs the callbacks
 * through which other layers reach this one.
 */
#include "app/register.h"

#include "app/exit_presenter.h"
#include "app/servers.h"
#include "app/splash/splash_scene.h"
#include "app/startup.h"
#include "foundation/math/math_helper.h"
#include "host/layout/layout.h"
#include "host/register.h"
#include "masterdata/preload_control.h"
#include "masterdata/register.h"
#include "network/register.h"
#include "play/screen/ingame_view.h"
#include "screens/register.h"
#include "shared_ui/register.h"
#include "shell/popup/message_popup.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/register.h"
#include "shell/scene/scene_control.h"
#include "shell/system_control.h"
#include "state/account/login_control.h"
#include "state/register.h"

namespace velmorine {
namespace {

// Waits for the legal notice popup to finish, then closes itself with true.
struct RightsPresenter : IPresenter {
    host::Routine Run() override {
        constexpr int legalNoticeTextId = 7010;
        co_await Show<MessagePopup>("Popup_Rights", {}, legalNoticeTextId);
        Close(true);
    }
};

// Lets lower layers of the code call higher ones, whose headers they can't include.
void SetCallbacks() {
    // The Restarter gets a new object of its own under the scene's root, added only after the
    // server check and after the login flag is cleared.
    Restart::begin = [] {
        Servers::RestartIfFailed();
        LoginControl::IsFinishedFirstAutoSync = false;
        host::Scene::Get().root.AddChild(std::make_unique<host::SceneObject>()).Add<Restarter>();
    };
    SceneControl::OnSceneChange.Add([] { PreloadControl::Clear(); });
    // Passes a function rather than a copied number, so that each call reads the current clock.
    MathHelper::RealTime = [] { return host::Clock::realTime; };
}

}

// Run calls this first, before it looks up popups and scenes by name or creates the engine.
void RegisterGame() {
    host::RegisterHost();
    RegisterShell(), RegisterNetwork(), RegisterMasterdata(), RegisterPlayScreen(), RegisterState();
    RegisterSharedUi(), RegisterScreens();
    host::Register<Startup>("Startup"), host::Register<SplashView>("SplashView");
    SceneControl::Register<SplashScene>(SCENE_TYPE::Splash);
    PresenterFactory::Register<ExitPresenter>(PresenterFactory::Type::Exit);
    PresenterFactory::Register<RightsPresenter>(PresenterFactory::Type::Rights);
    SetCallbacks();
}

}
