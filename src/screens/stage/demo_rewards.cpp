/*
 * Handles the server side of a demo play. Begin() reports the start; Complete() reports the end,
 * shows the rewards and then takes a newcomer through the remaining tutorial steps. Rewards are
 * looked up by tag, and Show() presents them only while the result scene is open.
 */
#include "screens/stage/demo_rewards.h"

#include "masterdata/player/ask.h"
#include "network/api_except_control.h"
#include "network/command/game.h"
#include "play/loading/game_control.h"
#include "shared_ui/rewards/provide_presenter.h"
#include "shell/scene/scene_control.h"
#include "state/music/songs.h"
#include "state/stage/stage_control.h"

namespace velmorine {

// Who has left the result by then gets it without a word.
static host::Routine Show(std::string tag) {
    if (SceneControl::IsCurrentScene(SCENE_TYPE::Result)) co_await ProvidePresenter::ShowAll(tag);
    else ProvideControl::Clear();
}

static bool IsNewcomer() { return UserControl::TutorialStep() < TutorialStep::Reward; }

Answer<int> DemoRewards::Begin() {
    Client::sessionId = 0;
    // No request is sent in this case; the caller gets EXCEPT at once.
    if (!UserControl::IsOpened()) return AtOnce(int(ResponseCode::EXCEPT));
    // Copied into locals, so that the price below belongs to the song that was started, even if
    // the selection changes before the answer arrives.
    const int16_t music = GameControl::SelectedMusicCode;
    const Difficult difficulty = GameControl::SelectedDifficult;
    return Ask(GameCommand::stageStart(music, difficulty, -1).setExternalOption(ApiExceptControl::FLAG_IGNORE),
               [=](int64_t) {
                   const int price = MusicDataWrapper::PlayHeadphoneCount(music, difficulty);
                   // Players who haven't reached the Reward step aren't charged.
                   if (!IsNewcomer() && UserControl::Headphone() > 0) UserControl::UseHeadphone(price);
               });
}

static host::Routine Welcome() {
    for (auto step : {TutorialStep::ProfileSetting, TutorialStep::AutoSync, TutorialStep::Reward}) {
        // Steps already reached are skipped, so an interrupted welcome continues where it stopped.
        if (!UserControl::IsOpened() || UserControl::TutorialStep() >= step) continue;
        const int code = co_await Ask(
            GameCommand::tutorialStepComplete(int16_t(step)).setExternalOption(ApiExceptControl::FLAG_IGNORE),
            [step](std::vector<RecentProvide> given) -> host::Routine {
                UserControl::TutorialStep.Set(step);
                co_await ProvideControl::Deliver({{"all", given}});
            });
        // A failed step ends the loop, so that no later step is reported before it.
        if (code != ResponseCode::OK) co_return;
        // Shown only after the last step, so that what the steps delivered under "all" appears
        // together.
        if (step == TutorialStep::Reward) co_await Show("all");
    }
}

host::Routine DemoRewards::Complete() {
    if (co_await StageControl::StageComplete() != ResponseCode::OK) co_return;
    co_await host::Seconds(1.5);  // the result comes first
    co_await Show("stageClearReward");
    co_await Welcome();
}

}
