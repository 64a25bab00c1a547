/*
 * Reports the tutorial steps the player hasn't reached, one request at a time. A failed request
 * ends the routine, and a later call skips the steps already recorded and carries on from there.
 */
#include "screens/stage/result/newcomer_gifts.h"

#include "masterdata/player/ask.h"
#include "network/api_except_control.h"
#include "network/command/game.h"
#include "shared_ui/rewards/provide_presenter.h"
#include "shell/scene/scene_control.h"

namespace velmorine {

host::Routine WelcomeNewcomer() {
    for (auto step : {TutorialStep::ProfileSetting, TutorialStep::AutoSync, TutorialStep::Reward}) {
        if (UserControl::TutorialStep() >= step) continue;
        const int code = co_await Ask(
            GameCommand::tutorialStepComplete(int16_t(step)).setExternalOption(ApiExceptControl::FLAG_IGNORE),
            [step](std::vector<RecentProvide> given) -> host::Routine {
                UserControl::TutorialStep.Set(step);
                co_await ProvideControl::Deliver({{"all", given}});
            });
        if (code != ResponseCode::OK) co_return;
        // The gifts of every step are delivered under "all", so they are shown together after the
        // last one.
        if (step == TutorialStep::Reward) co_await ProvidePresenter::ShowAll("all");
    }
}

}
