#include "state/music/music_goal_status_control.h"

#include "masterdata/player/ask.h"
#include "network/command/game.h"
#include "records/growth/song_goals.h"

namespace velmorine {

using song_goals::ProgressFields;

Answer<int> MusicGoalStatusControl::getMusicGoalStatus(int16_t songCode) {
    return Ask(MusicGoalStatusCommand::getMusicGoalStatus(songCode), [](auto& status) { Open(status); });
}
Answer<int> MusicGoalStatusControl::getMusicGoalRewards(int16_t songCode) {
    return Ask(MusicGoalStatusCommand::getMusicGoalRewards(songCode), [](auto& rewards) { Open(std::move(rewards)); });
}

void MusicGoalStatusControl::Open(const MusicGoalStatusData& status) {
    Close();
    MusicGoalRewards.emplace().beforeData = status;
}
void MusicGoalStatusControl::Open(MusicGoalRewardsData rewards) {
    Close();
    MusicGoalRewards = std::move(rewards), hasAfterData_ = true;
}
void MusicGoalStatusControl::Close() {
    MusicGoalRewards.reset(), hasAfterData_ = false, DifficultIndex = Difficult::EASY;
}

void MusicGoalStatusControl::ChangeBeforeData() {
    if (!MusicGoalRewards || !hasAfterData_) return;
    MusicGoalRewards = {.beforeData = MusicGoalRewards->data}, hasAfterData_ = false;
}

const MusicGoalStatusData* MusicGoalStatusControl::GetMusicGoalStatusData(Type type) {
    if (!MusicGoalRewards) return nullptr;
    if (type == Type::Before) return &MusicGoalRewards->beforeData;
    return type == Type::After && hasAfterData_ ? &MusicGoalRewards->data : nullptr;
}

static int64_t GetStatusValue(Difficult difficulty, MusicGoalStatusDataType type, auto getField) {
    const MusicGoalStatusData* status = MusicGoalStatusControl::GetMusicGoalStatusData(type);
    const ProgressFields* fields = song_goals::ProgressFieldsOf(difficulty);
    return status && fields ? status->*getField(*fields) : 0;
}
int64_t MusicGoalStatusControl::GetScore(Difficult difficulty, Type type) {
    return GetStatusValue(difficulty, type, [](auto& fields) { return fields.score; });
}
int MusicGoalStatusControl::GetClear(Difficult difficulty, Type type) {
    return int(GetStatusValue(difficulty, type, [](auto& fields) { return fields.clear; }));
}
int MusicGoalStatusControl::GetCombo(Difficult difficulty, Type type) {
    return int(GetStatusValue(difficulty, type, [](auto& fields) { return fields.combo; }));
}
int MusicGoalStatusControl::GetScoreRewardLvl(Difficult difficulty, Type type) {
    return int(GetStatusValue(difficulty, type, [](auto& fields) { return fields.rewardedLevels[song_goals::Score]; }));
}
int MusicGoalStatusControl::GetClearRewardLvl(Difficult difficulty, Type type) {
    return int(GetStatusValue(difficulty, type, [](auto& fields) { return fields.rewardedLevels[song_goals::Clear]; }));
}
int MusicGoalStatusControl::GetComboRewardLvl(Difficult difficulty, Type type) {
    return int(GetStatusValue(difficulty, type, [](auto& fields) { return fields.rewardedLevels[song_goals::Combo]; }));
}

}
