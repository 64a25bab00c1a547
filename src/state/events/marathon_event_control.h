#pragma once
#include "records/entity/marathon.h"
#include "shell/answer.h"
#include "shell/popup/popup.h"
#include "state/events/marathon_tables.h"
#include "state/new_mark.h"

namespace velmorine {

enum class MarathonEventPointRewardStatus { Progress = 1, BeforeReward, Complete };

// A reward for collecting points, and the player's progress towards it. If `Data` is null, numbers have their minimum
// value and texts are empty.
struct MarathonEventPointReward {
    MarathonEventPointReward(const MarathonPointRewardEntity& entity, int64_t totalPoint);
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

// An item that tickets can be exchanged for.
struct MarathonEventExchange {
    const MarathonProduct* Data = nullptr;
    // How many more the player can get. Only meaningful if the item has a purchase limit.
    int BuyCountCurrent = 0;
};

// Stores the latest data about the marathon, an event in which players collect points over several days. Points bring a
// rank and rewards. Some rewards are tickets, which can be exchanged for items.
class MarathonEventControl {
public:
    static void Register();
    static void Open();   // clears the data if it belongs to another player
    static void Close();  // clears all data

    static Answer<int> GetEventInfo();
    // Null if no event is loaded.
    static inline const MarathonEvent* CurrentMarathonEvent = nullptr;
    static bool Available() { return CurrentMarathonEvent; }
    static inline bool IsOpened = false;                            // whether an event is loaded
    static DateTime CurrentMarathonEventEndAt() { return endAt_; }  // DateTime::MinValue without an event
    static inline DateTime CurrentMarathonEventStartAt, TakeRewardLimitAt;
    static inline bool RankingRewardTaken = false;
    static bool IsReward(DateTime now);  // whether the ranking reward is due and unclaimed; also true without a rank

    static Answer<int> GetStatus();
    static inline int TicketCount = 0, Rank = 0, TotalPoint = 0;  // ranks count from 1; 0 if unknown or unranked

    static Answer<int> CheckStatus();  // updates IsNewMark, the badge for point rewards that can be claimed
    static inline NewMark IsNewMark{"MarathonEvent"};

    // Reloading rebuilds these lists, so don't keep pointers to their elements. Each list exists twice: in the server's
    // order and in display order.
    static Answer<int> GetPointReward();
    static inline std::vector<MarathonEventPointReward> PointRewardList;
    static inline std::vector<MarathonEventPointReward*> PointRewardDisplayList;  // claimable rewards first
    static Answer<int> ExchangePointReward(int16_t rewardCode);

    static Answer<int> GetExchangeableItems();
    static inline std::vector<MarathonEventExchange> ExchangeItemList;
    static inline std::vector<MarathonEventExchange*> ExchangeItemDisplayList;
    static MarathonEventExchange* FindExchangeItem(int16_t itemCode);  // null if no item has this code
    static Answer<int> ExchangeReward(int16_t itemCode, int count);    // on success, also deducts the tickets

    // The item that the player selected last, and the quantity they chose. Null if nothing has been selected or the
    // item no longer exists.
    static MarathonEventExchange* CurrentExchangeItem() { return FindExchangeItem(selectedItemCode); }
    static inline int16_t selectedItemCode = -1;
    static inline int EntryQuantity = 0;

    static Answer<int> GetRankingReward();  // the server sends the reward to the player's inbox

private:
    static host::Routine LoadInfo(std::function<void(int)> onDone);
    static void UpdatePointRewardDisplayList(), CheckNewMark();
    static inline DateTime endAt_ = DateTime::MinValue;
    static inline int64_t playerId_ = -1;
};

// Parameters of "Popup_Marathon_Event_Earned_Point", which shows the points earned in a song.
struct MarathonEventEarnedPointParam : Popup::Param {
    int difficultyBonus = 0, scorePoint = 0, totalPoint = 0;
    int earnedPoint() const { return difficultyBonus + scorePoint; }
};

}
