/*
 * Makes the title jack event's views, popup, scene and presenter known to the factories that
 * create them, and adds showcase entries for the scene and the result. Both entries request the
 * ranking before they open anything, since the screens read it from shared event state.
 */
#include "screens/events/title_jack/register.h"

#include "engine_ext/coroutine_task_manager.h"
#include "host/layout/layout.h"
#include "screens/events/title_jack/title_jack_event_scene.h"
#include "screens/events/title_jack/title_jack_result.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/scene/scene_control.h"
#include "shell/showcase.h"

namespace velmorine {

// Takes the action by value, so that the coroutine's frame holds its own copy while the request is
// running.
template <class Action> static host::Routine LoadRankThen(Action action) {
    co_await TitleJackEventControl::GetRank(/*isAuto=*/true);
    action();
}

void RegisterTitleJackEvent() {
    using host::Register;
    Register<TitleJackEventView>("TitleJackEventView");
    Register<TitleJackEventRankingCellView>("TitleJackEventRankingCellView");
    Register<TitleJackEventResultPopup>("TitleJackEventResultPopup");
    SceneControl::Register<TitleJackEventScene>(SCENE_TYPE::TitleJackEvent);
    PresenterFactory::Register<TitleJackEventResultPresenter>(PresenterFactory::Type::TitleJackEventResult);
    Showcase::scenes["TitleJackEvent"] = [] {
        CoroutineTaskManager::AddTask(LoadRankThen([] { SceneControl::OpenScene(SCENE_TYPE::TitleJackEvent); }));
    };
    Showcase::AddPopup("TitleJackResult", [] {
        CoroutineTaskManager::AddTask(
            LoadRankThen([] { PresenterFactory::Open(PresenterFactory::Type::TitleJackEventResult); }));
    });
}

}
