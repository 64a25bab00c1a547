#include "app/register.h"

#include "app/cover.h"
#include "app/exit_presenter.h"
#include "app/splash/splash_scene.h"
#include "app/startup.h"
#include "app/title/sign_in.h"
#include "app/title/title_scene.h"
#include "foundation/log.h"
#include "host/layout/layout.h"
#include "host/register.h"
#include "masterdata/basic/urls_control.h"
#include "masterdata/contents_registry.h"
#include "masterdata/player/user.h"
#include "masterdata/preload_control.h"
#include "masterdata/register.h"
#include "masterdata/tables/artists.h"
#include "masterdata/tables/extra_resources.h"
#include "network/api_except_control.h"
#include "network/error_ui.h"
#include "network/register.h"
#include "play/demo/demo_play.h"
#include "play/loading/game_control.h"
#include "shared_ui/register.h"
#include "shared_ui/view_control.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/register.h"
#include "shell/scene/scene_control.h"
#include "shell/services/input_control.h"
#include "shell/system_control.h"

namespace velmorine {
namespace {

struct RightsPresenter : IPresenter {
    host::Routine Run() override {
        co_await Show<MessagePopup>("Popup_Rights", {}, 7010);
        Close(true);
    }
};

struct Skills {
    static void Open() {
        std::vector<SkillData> rows;
        for (auto& row : network::Storage<int16_t, SkillData>::Values()) rows.push_back(row);
        SkillDataWrapper::Open(rows, [](TextId text) { return LocaleControl::GetString(text); });
    }
    static void Close() { SkillDataWrapper::Close(); }
};

// What lies low and must reach up.
void Connect() {
    Restart::begin = [] { host::Scene::Get().root.Adopt(std::make_unique<host::SceneObject>()).Add<Restarter>(); };
    SceneControl::OnSceneChange.Add([] { PreloadControl::Clear(); });
    ApiExceptControl::RenewSession = &RenewToken;
    features.AccountCode = &AccountCode;
    ErrorUi::show = [others = ErrorUi::show](ServerTrouble what, const std::string& detail, auto closed) {
        if (what == ServerTrouble::NO_MANIFEST) Log("there is no server: {}", detail);  // the title goes on without it
        else others(what, detail, std::move(closed));
    };
}

}

void RegisterGame() {
    host::RegisterHost();
    RegisterShell(), RegisterNetwork(), RegisterMasterdata(), RegisterPlay(), RegisterSharedUi();
    host::Register<Startup>("Startup"), host::Register<Cover>("Cover");
    host::Register<SplashView>("SplashView"), host::Register<TitleView>("TitleView");
    SceneControl::Register<SplashScene>(SCENE_TYPE::Splash), SceneControl::Register<TitleScene>(SCENE_TYPE::Title);
    PresenterFactory::Register<ExitPresenter>(PresenterFactory::Type::Exit);
    PresenterFactory::Register<RightsPresenter>(PresenterFactory::Type::Rights);
    ContentsRegistry::Fill<URLsControl, ExtraResourceDataWrapper, ArtistDataWrapper, Skills, ProfileDataWrapper,
                           NationDataWrapper, UserLevelDataWrapper, InputControl, GameControl>();
    Connect();
}

}
