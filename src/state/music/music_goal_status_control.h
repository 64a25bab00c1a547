#pragma once
#include "records/entity/records.h"
#include "records/enums.h"
#include "shell/answer.h"

namespace velmorine {

enum class MusicGoalStatusDataType { Before, After };

// The player's progress towards the goals of a song. The current status counts as Before. After a session, there is
// also the status After.
class MusicGoalStatusControl {
public:
    static Answer<int> getMusicGoalStatus(int16_t music);
    static Answer<int> getMusicGoalRewards(int16_t music);  // call it after the song was played

    static void Open(const MusicGoalStatusData& status);
    static void Open(MusicGoalRewardsData rewards);
    static void Close();
    static bool IsOpened() { return MusicGoalRewards.has_value(); }
    static inline std::optional<MusicGoalRewardsData> MusicGoalRewards;
    static inline Difficult DifficultIndex = Difficult::EASY;  // the difficulty being shown

    static void ChangeBeforeData();  // the status After becomes the new status Before

    // These return 0 if there is no such status or difficulty. A RewardLvl is the number of levels reached, from 0 to
    // 4.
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
    bool isReward = false;     // shown after a session
    int16_t music = -1;
    Difficult difficult{};
};

// The weekly league's song of the week
struct AppointMusicParam {  // PresenterFactory::Type::AppointMusic
    enum class PopupType { AlarmPopup, PlayPopup, NotChangePopup };
    PopupType popupType{};  // OK: the player has gone to the song or to the store
};

// A locked song. OK: it has been unlocked. Not OK: the player wants to clear the previous song first.
struct MusicUnlockParam {  // PresenterFactory::Type::MusicUnlock
    int16_t selectedCode = -1;
};

}
