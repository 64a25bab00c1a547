#pragma once
#include "records/entity/rewards.h"
#include "shell/answer.h"

namespace velmorine {

// Plays of one song decide which member has the title screen.
class TitleJackEventControl {
public:
    static Answer<int> GetRank(bool isAuto);  // TITLE_JACK_EVENT_NOT_PERIOD without an event
    static Answer<int> GetStatus();
    static inline TitleJackEventStatus Status = TitleJackEventStatus::NOT_PERIOD;  // as it told
    static Answer<int> ReceiveReward();
    static bool IsEventMusic(int music);
};

}
