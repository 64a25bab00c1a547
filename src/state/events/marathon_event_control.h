#pragma once
#include "records/entity/marathon.h"
#include "shell/answer.h"
#include "shell/popup/popup.h"
#include "state/events/marathon_tables.h"
#include "state/new_mark.h"

namespace velmorine {

enum class MarathonEventPointRewardStatus { Progress = 1, BeforeReward, Complete };

// A reward for points, as far as the player has come. Without a row, its numbers are the smallest and its texts empty.
struct MarathonEventPointReward {
    MarathonEventPointReward(const MarathonPointRewardEntity& told, int64_t totalPoint);
    const MarathonPointReward* Data = nullptr;
    bool IsCompleted = false;
    MarathonEventPointRewardStatus Status{};

    int16_t Type() const { return Data ? Data->data.type : std::numeric_limits<int16_t>::min(); }
    int16_t EventCode() const { return Data ? Data->data.marathonEventCode : std::numeric_limits<int16_t>::min(); }
    int16_t IconType() const { return Data ? Data->data.iconType : std::numeric_limits<int16_t>::min(); }
    int Index() const { return Data ? Data->data.index : std::numeric_limits<int>::min(); }
    int64_t ValueMax() const { return Data ? Data->Value() : std::numeric_limits<int64_t>::min(); }
    std::string Title() const { return Data ? Data->Title() : ""; }
    std::string Description() const { return Data ? Data->Description() : ""; }
};

// Something that he can trade tickets for.
struct MarathonEventExchange {
    const MarathonProduct* Data = nullptr;
    int BuyCountCurrent = 0;  // as often as he still can, where that is limited
};

// Players collect points over many days. Points bring rewards and a place, and the tickets among the rewards can be
// traded. The server counts; here is what it has told.
class MarathonEventControl {
public:
    static void Register();
    static void Open();   // for a player: what was told of another one is forgotten
    static void Close();  // as if the server had told nothing

    static Answer<int> GetEventInfo();
    static inline const MarathonEvent* CurrentMarathonEvent = nullptr;  // none until it is told, and without an event
    static bool Available() { return CurrentMarathonEvent; }
    static inline bool IsOpened = false;                            // it was told
    static DateTime CurrentMarathonEventEndAt() { return endAt_; }  // DateTime::MinValue without one
    static inline DateTime CurrentMarathonEventStartAt, TakeRewardLimitAt;
    static inline bool RankingRewardTaken = false;
    static bool IsReward(DateTime now);  // the reward for his place can be had

    static Answer<int> GetStatus();
    static inline int TicketCount = 0, Rank = 0, TotalPoint = 0;  // the first rank is 1; 0: none

    static Answer<int> CheckStatus();  // whether rewards wait: IsNewMark
    static inline NewMark IsNewMark{"MarathonEvent"};

    // Whoever reads these lists again after another answer of the server finds other ones. They are in the server's
    // order, and in that in which they are shown.
    static Answer<int> GetPointReward();
    static inline std::vector<MarathonEventPointReward> PointRewardList;
    static inline std::vector<MarathonEventPointReward*> PointRewardDisplayList;  // those that can be had first
    static Answer<int> ExchangePointReward(int16_t code);

    static Answer<int> GetExchangeableItems();
    static inline std::vector<MarathonEventExchange> ExchangeItemList;
    static inline std::vector<MarathonEventExchange*> ExchangeItemDisplayList;
    static MarathonEventExchange* FindExchange(int16_t code);    // null if there is none
    static Answer<int> ExchangeReward(int16_t code, int count);  // also takes tickets and chances off

    // What the player has chosen last, and how many. Null: nothing, or it is no longer there.
    static MarathonEventExchange* CurrentExchangeItem() { return FindExchange(chosenExchange); }
    static inline int16_t chosenExchange = -1;
    static inline int EntryQuantity = 0;

    static Answer<int> GetRankingReward();  // goes to the message box

private:
    static host::Routine ReadInfo(std::function<void(int)> answer);
    static void UpdatePointRewardDisplayList(), CheckNewMark();
    static inline DateTime endAt_ = DateTime::MinValue;
    static inline int64_t player_ = -1;
};

// "Popup_Marathon_Event_Earned_Point": what a play has brought.
struct MarathonEventEarnedPointParam : Popup::Param {
    int difficultyBonus = 0, scorePoint = 0, totalPoint = 0;
    int earnedPoint() const { return difficultyBonus + scorePoint; }
};

}
