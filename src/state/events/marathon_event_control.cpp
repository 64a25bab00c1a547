/*
 * Fetches the marathon event's data from the server and keeps it in static fields, where it stays
 * until the account changes, the server reports that no event is running, or Close is called. Each
 * request passes Ask a handler that copies the response into those fields. The order of loading
 * matters: GetStatus keeps its numbers only if LoadInfo has already stored the same event, and
 * GetPointReward compares each threshold with the TotalPoint that GetStatus stored. Claims and
 * exchanges then adjust the loaded lists in place, so no reload is needed.
 */
#include "state/events/marathon_event_control.h"

#include "foundation/time/clamped_date.h"
#include "masterdata/contents_registry.h"
#include "masterdata/player/ask.h"
#include "network/command/events.h"
#include "state/events/marathon_ranking.h"
#include "state/profile/mission_progress.h"
#include "state/rewards/provide_control.h"

#include <algorithm>

namespace velmorine {

using Status = MarathonEventPointRewardStatus;

// Status relies on Data being declared, and so initialized, before it, because ValueMax() reads
// Data. The server's completed flag wins over the points. Otherwise, with a threshold of 500, a
// total of 499 gives Progress and 500 gives BeforeReward.
MarathonEventPointReward::MarathonEventPointReward(const MarathonPointRewardEntity& entity, int64_t totalPoint)
    : Data(MarathonEventPointRewardDataWrapper::GetData(entity.code)),
      IsCompleted(entity.isComplete),
      Status(entity.isComplete          ? Status::Complete
             : totalPoint >= ValueMax() ? Status::BeforeReward
                                        : Status::Progress) {}

void MarathonEventControl::Register() {
    ContentsRegistry::Add<MarathonEventDataWrapper, MarathonEventPointRewardDataWrapper,
                          MarathonEventExchangeDataWrapper, MarathonEventRankingRewardDataWrapper,
                          MarathonEventControl>();
    UserControl::AddAccountCallbacks({.open = &MarathonEventControl::Open});
}

void MarathonEventControl::Open() {
    // Opening the same account again keeps the loaded data. The ID is stored after Close, which
    // resets it to -1.
    if (playerId_ != UserControl::ObjectId()) Close();
    playerId_ = UserControl::ObjectId();
}

void MarathonEventControl::Close() {
    CurrentMarathonEvent = nullptr, IsOpened = RankingRewardTaken = false;
    CurrentMarathonEventStartAt = endAt_ = TakeRewardLimitAt = DateTime::MinValue;
    TicketCount = Rank = TotalPoint = 0;
    // The display lists point into the other lists, so each pair must be cleared together.
    PointRewardDisplayList.clear(), PointRewardList.clear();
    ExchangeItemDisplayList.clear(), ExchangeItemList.clear();
    selectedItemCode = -1, EntryQuantity = 0;
    playerId_ = -1;
    // Set notifies listeners, so it is skipped when the badge is already off.
    if (IsNewMark()) IsNewMark.Set(false);
    MarathonEventRankingControl::Close();
}

// Only the "not in event period" code clears the data; after other errors, the previously loaded
// event stays. onDone runs last, so whoever waits for the answer sees the final state.
host::Routine MarathonEventControl::LoadInfo(std::function<void(int)> onDone) {
    const int code = co_await Ask(MarathonEventCommand::getEventInfo(), [](const MarathonEventInfoEntity& event) {
        CurrentMarathonEvent = MarathonEventDataWrapper::GetData(event.eventCode);
        Rank = event.rank.value_or(0);
        CurrentMarathonEventStartAt = MsToClampedDate(event.startAt);
        endAt_ = MsToClampedDate(event.endAt);
        TakeRewardLimitAt = MsToClampedDate(event.takeRewardLimitAt);
        RankingRewardTaken = event.rankingRewardTaken;
        IsOpened = true;
    });
    if (code == ResponseCode::NOT_MARATHON_EVENT_PERIOD) Close();
    onDone(code);
}

Answer<int> MarathonEventControl::GetEventInfo() {
    Answer<int> answer;
    CoroutineTaskManager::AddTask(LoadInfo(answer.MakeCallback()));
    return answer;
}

// The end time itself is still too early, while the limit itself is still in time. After Close,
// both are MinValue, so the result is false for any real date.
bool MarathonEventControl::IsReward(DateTime now) {
    return !RankingRewardTaken && endAt_ < now && now <= TakeRewardLimitAt;
}

Answer<int> MarathonEventControl::GetStatus() {
    return Ask(MarathonEventCommand::getStatus(), [](const MarathonEventStatusEntity& status) {
        // Numbers that belong to a different event than the loaded one are replaced by 0, as are
        // all numbers while no event is loaded.
        const bool isCurrentEvent = CurrentMarathonEvent && CurrentMarathonEvent->Code() == status.eventCode;
        TicketCount = isCurrentEvent ? status.itemQuantity : 0;
        Rank = isCurrentEvent ? status.rank : 0;
        TotalPoint = isCurrentEvent ? status.totalPoints : 0;
    });
}

Answer<int> MarathonEventControl::CheckStatus() {
    // Without an event, this reports success without a request and leaves the badge as it is.
    if (!IsOpened) return ReadyAnswer(int(ResponseCode::OK));
    return Ask(MarathonEventCommand::anythingNew(), [](int32_t count) { IsNewMark.Set(count > 0); });
}

Answer<int> MarathonEventControl::GetPointReward() {
    return Ask(MarathonEventCommand::getPointReward(), [](const std::vector<MarathonPointRewardEntity>& rewards) {
        PointRewardList.clear();
        for (const MarathonPointRewardEntity& reward : rewards)
            // Skips rewards that are missing from the table, which may be older than the server's.
            if (MarathonEventPointRewardDataWrapper::GetData(reward.code))
                PointRewardList.emplace_back(reward, TotalPoint);
        // Must follow the loop: emplace_back can move the elements, which would leave earlier
        // pointers dangling.
        UpdatePointRewardDisplayList();
    });
}

void MarathonEventControl::UpdatePointRewardDisplayList() {
    PointRewardDisplayList.clear();
    for (MarathonEventPointReward& reward : PointRewardList) PointRewardDisplayList.push_back(&reward);
    StableSortBy(PointRewardDisplayList, [](const MarathonEventPointReward* reward) {
        // The enum's own order would put Progress first, hence this mapping. For example, a
        // completed reward with index 1, one in progress with index 2 and a claimable one with
        // index 3 are shown as 3, 2, 1.
        const int statusOrder = reward->Status == Status::BeforeReward ? 1 : reward->Status == Status::Progress ? 2 : 3;
        return std::pair(statusOrder, reward->Index());
    });
}

void MarathonEventControl::CheckNewMark() {
    // Derives the badge from the loaded list, whereas CheckStatus asks the server.
    IsNewMark.Set(std::ranges::count(PointRewardList, Status::BeforeReward, &MarathonEventPointReward::Status));
}

Answer<int> MarathonEventControl::ExchangePointReward(int16_t rewardCode) {
    return Ask(MarathonEventCommand::exchangePointReward(rewardCode),
               [rewardCode](std::vector<RecentProvide>& receivedItems) {
                   const auto claimedReward =
                       std::ranges::find(PointRewardList, rewardCode, [](auto& reward) { return reward.Data->Code(); });
                   // The reward can be absent, for instance if the list was never loaded. The
                   // received items are delivered all the same.
                   if (claimedReward != PointRewardList.end())
                       claimedReward->IsCompleted = true, claimedReward->Status = Status::Complete;
                   // Both depend on the new status: the claimed reward moves behind the unclaimed
                   // ones, and the badge no longer counts it.
                   UpdatePointRewardDisplayList(), CheckNewMark();
                   return ProvideControl::Deliver({{"all", std::move(receivedItems)}});
               });
}

Answer<int> MarathonEventControl::GetExchangeableItems() {
    return Ask(MarathonEventCommand::getExchangeableItems(), [](const std::vector<MarathonExchangeEntity>& items) {
        ExchangeItemDisplayList.clear(), ExchangeItemList.clear();
        for (const MarathonExchangeEntity& item : items)
            if (const MarathonProduct* data = MarathonEventExchangeDataWrapper::GetData(item.code))
                ExchangeItemList.push_back({data, item.buyCount});
        // Pointers are taken only once the list has its final size.
        for (MarathonEventExchange& item : ExchangeItemList) ExchangeItemDisplayList.push_back(&item);
        StableSortBy(ExchangeItemDisplayList, [](auto* item) { return item->Data->data.index; });
    });
}

MarathonEventExchange* MarathonEventControl::FindExchangeItem(int16_t itemCode) {
    const auto found = std::ranges::find(ExchangeItemList, itemCode, [](auto& item) { return item.Data->Code(); });
    return found == ExchangeItemList.end() ? nullptr : &*found;
}

Answer<int> MarathonEventControl::ExchangeReward(int16_t itemCode, int count) {
    return Ask(MarathonEventCommand::exchangeReward(itemCode, count), [=](std::vector<RecentProvide>& receivedItems) {
        // Looks the item up when the response arrives, since the list may have been rebuilt after
        // the request was sent.
        if (MarathonEventExchange* item = FindExchangeItem(itemCode)) {
            // Buying 3 items at 30 tickets each turns 100 tickets into 10, and 5 remaining
            // purchases into 2.
            TicketCount -= count * item->Data->Cost();
            item->BuyCountCurrent -= count;
        }
        return ProvideControl::Deliver({{"all", std::move(receivedItems)}});
    });
}

Answer<int> MarathonEventControl::GetRankingReward() {
    // Makes IsReward return false from now on, without reloading the event.
    return Ask(MarathonEventCommand::getRankingReward(), [] { RankingRewardTaken = true; });
}

}
