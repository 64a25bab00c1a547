#include "screens/music/goal_status_presenter.h"

#include "shared_ui/rewards/provide_presenter.h"
#include "state/music/music_goal_status_control.h"

namespace velmorine {

host::Routine MusicGoalStatusPresenter::Run() {
    auto& rewards = MusicGoalStatusControl::MusicGoalRewards;
    if (!GetParam<MusicGoalStatusParam>().isReward || !rewards || rewards->reward.empty()) co_return;
    co_await ProvideControl::Deliver({{"all", std::exchange(rewards->reward, {})}});
    co_await ProvidePresenter::ShowAll("all");
    Close(true);
}

}
