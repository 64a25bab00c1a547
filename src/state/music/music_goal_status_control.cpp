#include "state/music/music_goal_status_control.h"

#include "masterdata/player/ask.h"
#include "network/command/game.h"
#include "records/growth/song_goals.h"

namespace velmorine {

using Control = MusicGoalStatusControl;
using song_goals::Progress;

Answer<int> Control::getMusicGoalStatus(int16_t music) {
    return Ask(MusicGoalStatusCommand::getMusicGoalStatus(music), [](auto& status) { Open(status); });
}
Answer<int> Control::getMusicGoalRewards(int16_t music) {
    return Ask(MusicGoalStatusCommand::getMusicGoalRewards(music), [](auto& rewards) { Open(std::move(rewards)); });
}

void Control::Open(const MusicGoalStatusData& status) {
    Close();
    MusicGoalRewards.emplace().beforeData = status;
}
void Control::Open(MusicGoalRewardsData rewards) {
    Close();
    MusicGoalRewards = std::move(rewards), isAfter_ = true;
}
void Control::Close() { MusicGoalRewards.reset(), isAfter_ = false, DifficultIndex = Difficult::EASY; }

void Control::ChangeBeforeData() {
    if (!MusicGoalRewards || !isAfter_) return;
    MusicGoalRewards = {.beforeData = MusicGoalRewards->data}, isAfter_ = false;
}

const MusicGoalStatusData* Control::GetMusicGoalStatusData(Type type) {
    if (!MusicGoalRewards) return nullptr;
    if (type == Type::Before) return &MusicGoalRewards->beforeData;
    return type == Type::After && isAfter_ ? &MusicGoalRewards->data : nullptr;
}

static int64_t Read(Difficult difficult, MusicGoalStatusDataType type, auto field) {
    const MusicGoalStatusData* status = Control::GetMusicGoalStatusData(type);
    const Progress* progress = song_goals::Of(difficult);
    return status && progress ? status->*field(*progress) : 0;
}
int64_t Control::GetScore(Difficult difficult, Type type) {
    return Read(difficult, type, [](auto& p) { return p.score; });
}
int Control::GetClear(Difficult difficult, Type type) {
    return int(Read(difficult, type, [](auto& p) { return p.clear; }));
}
int Control::GetCombo(Difficult difficult, Type type) {
    return int(Read(difficult, type, [](auto& p) { return p.combo; }));
}
int Control::GetScoreRewardLvl(Difficult difficult, Type type) {
    return int(Read(difficult, type, [](auto& p) { return p.rewarded[song_goals::Score]; }));
}
int Control::GetClearRewardLvl(Difficult difficult, Type type) {
    return int(Read(difficult, type, [](auto& p) { return p.rewarded[song_goals::Clear]; }));
}
int Control::GetComboRewardLvl(Difficult difficult, Type type) {
    return int(Read(difficult, type, [](auto& p) { return p.rewarded[song_goals::Combo]; }));
}

}
