#pragma once
#include "records/enums.h"
#include "shell/answer.h"

namespace velmorine {

// How far the player has come with the goals of a song.
class MusicGoalStatusControl {
public:
    static Answer<int> getMusicGoalRewards(int16_t music);  // after a play of it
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

}
