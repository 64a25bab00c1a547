#pragma once
#include "foundation/time/date_time.h"
#include "shell/answer.h"
#include "shell/popup/popup.h"
#include "state/new_mark.h"

namespace velmorine {

// Players collect points over a long time.
class MarathonEventControl {
public:
    static Answer<int> GetEventInfo();            // from the server
    static Answer<int> CheckStatus();             // whether rewards wait: IsNewMark
    static bool Available();                      // there is an event
    static DateTime CurrentMarathonEventEndAt();  // DateTime::MinValue without one
    static inline NewMark IsNewMark{"MarathonEvent"};
};

// "Popup_Marathon_Event_Earned_Point": what a play has brought.
struct MarathonEventEarnedPointParam : Popup::Param {
    int difficultyBonus = 0, scorePoint = 0, totalPoint = 0;
    int earnedPoint() const { return difficultyBonus + scorePoint; }
};

}
