#pragma once
#include "records/entity/records.h"
#include "records/enums.h"
#include "shell/answer.h"

namespace velmorine {

enum class MusicGoalStatusDataType { Before, After };

// The player's progress towards a song's goals. getMusicGoalStatus() loads the current progress as Before. After a
// session, getMusicGoalRewards() loads the previous progress as Before and the new progress as After.
class MusicGoalStatusControl {
public:
    static Answer<int> getMusicGoalStatus(int16_t songCode);
    static Answer<int> getMusicGoalRewards(int16_t songCode);  // call this after playing the song

    static void Open(const MusicGoalStatusData& status);
    static void Open(MusicGoalRewardsData rewards);
    static void Close();
    static bool IsOpened() { return MusicGoalRewards.has_value(); }
    static inline std::optional<MusicGoalRewardsData> MusicGoalRewards;
    static inline Difficult DifficultIndex = Difficult::EASY;  // the difficulty that the popup shows

    static void ChangeBeforeData();  // moves the After status to Before

    // These functions return 0 or null if there is no such status. The RewardLvl functions return the number of levels,
    // from 0 to 4, whose rewards have been granted.
    using Type = MusicGoalStatusDataType;
    static const MusicGoalStatusData* GetMusicGoalStatusData(Type type);
    static int64_t GetScore(Difficult difficulty, Type type);
    static int GetClear(Difficult difficulty, Type type);
    static int GetCombo(Difficult difficulty, Type type);
    static int GetScoreRewardLvl(Difficult difficulty, Type type);
    static int GetClearRewardLvl(Difficult difficulty, Type type);
    static int GetComboRewardLvl(Difficult difficulty, Type type);

private:
    static inline bool hasAfterData_ = false;
};

struct MusicGoalStatusParam {  // PresenterFactory::Type::MusicGoalStatus
    bool isReward = false;     // true after a session; the popup then only opens if there are rewards
    int16_t music = -1;
    Difficult difficult{};
};

// Parameters for showing the weekly league's song of the week. The presenter returns OK if the player has opened the
// song or the store.
struct AppointMusicParam {  // PresenterFactory::Type::AppointMusic
    enum class PopupType { AlarmPopup, PlayPopup, NotChangePopup };
    PopupType popupType{};
};

// Parameters for offering to unlock a song. The presenter returns OK if the song was unlocked. Not OK means that the
// player would rather clear the previous song first.
struct MusicUnlockParam {  // PresenterFactory::Type::MusicUnlock
    int16_t selectedCode = -1;
};

}
