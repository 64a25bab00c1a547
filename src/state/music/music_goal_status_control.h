#pragma once
#include "records/entity/records.h"
#include "records/enums.h"
#include "shell/answer.h"

namespace velmorine {

enum class MusicGoalStatusDataType { Before, After };

// How far the player has come with the goals of a song: as it is, which counts as Before, or before and after a play.
class MusicGoalStatusControl {
public:
    static Answer<int> getMusicGoalStatus(int16_t music);
    static Answer<int> getMusicGoalRewards(int16_t music);  // after a play of it

    static void Open(const MusicGoalStatusData& status);
    static void Open(MusicGoalRewardsData rewards);
    static void Close();
    static bool IsOpened() { return MusicGoalRewards.has_value(); }
    static inline std::optional<MusicGoalRewardsData> MusicGoalRewards;
    static inline Difficult DifficultIndex = Difficult::EASY;  // that is shown

    static void ChangeBeforeData();  // what came after the play is all that there is now

    // 0 where there is no such status or difficulty. A RewardLvl says how many of the four levels are reached.
    using Type = MusicGoalStatusDataType;
    static const MusicGoalStatusData* GetMusicGoalStatusData(Type type);
    static int64_t GetScore(Difficult difficult, Type type);
    static int GetClear(Difficult difficult, Type type);
    static int GetCombo(Difficult difficult, Type type);
    static int GetScoreRewardLvl(Difficult difficult, Type type);
    static int GetClearRewardLvl(Difficult difficult, Type type);
    static int GetComboRewardLvl(Difficult difficult, Type type);

private:
    static inline bool isAfter_ = false;
};

struct MusicGoalStatusParam {  // PresenterFactory::Type::MusicGoalStatus
    bool isReward = false;     // after a play
    int16_t music = -1;
    Difficult difficult{};
};

// The song that the weekly league appoints
struct AppointMusicParam {  // PresenterFactory::Type::AppointMusic
    enum class PopupType { AlarmPopup, PlayPopup, NotChangePopup };
    PopupType popupType{};  // it tells of it, leads to it, or to better cards. OK: the player has gone there
};

// A locked song: OK when it is bought. Not OK: the player would rather clear the song before it.
struct MusicUnlockParam {  // PresenterFactory::Type::MusicUnlock
    int16_t selectedCode = -1;
};

}
