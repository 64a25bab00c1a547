#include "network/command/account.h"
#include "network/command/attendance.h"
#include "network/command/cards.h"
#include "network/command/events.h"
#include "network/command/game.h"
#include "network/command/messages.h"
#include "network/command/profile.h"
#include "network/command/store.h"
#include "rules.h"

#include <nlohmann/json.hpp>

// What a player would see of features whose rules are not written yet: nothing, or no event. All that would change
// something is refused. Who writes the rules of a feature takes its lines away here.
namespace velmorine::server {
namespace {

// The caller names only the error code; the result and argument types are deduced from the method.
// The lambda needs its explicit result type because its body only throws, which would otherwise
// make it void.
template <int code, class R, class... A> void Refuse(Rules& rules, const Method<R(A...)>& method) {
    rules.On(method, [](Visit&, const A&...) -> R { throw Refusal{code}; });
}

constexpr int64_t day = 24 * 60 * 60 * 1000;
int64_t EndOfWeek(int64_t now) {  // Monday, 0:00 in Seoul and Tokyo
    // Day 0 of Unix time was a Thursday, so four days later is a Monday. The nine hours are
    // subtracted because midnight in Seoul and Tokyo comes nine hours before midnight UTC.
    constexpr int64_t firstMonday = 4 * day - 9 * 60 * 60 * 1000;
    // The remainder is the time since the last Monday. On a Wednesday at 10:00 that's 2 days and
    // 10 hours, so 4 days and 14 hours are added. Exactly at Monday 0:00 it's zero, and the result
    // is the following Monday. Times before firstMonday would give a negative remainder and a
    // wrong week.
    return now + 7 * day - (now - firstMonday) % (7 * day);
}

}

void AddUnbuilt(Rules& rules) {
    rules.Nothing(AccountCommand::getBuyProfileImage);
    // Always the same three entries, numbered from 0, with their other fields left at the
    // defaults.
    rules.On(AccountCommand::getAdvancement,
             [](Visit&) { return std::vector<LevelUpMissionEntity>{{.num = 0}, {.num = 1}, {.num = 2}}; });
    rules.Nothing(AccountCommand::share);

    // Both rankings take the same arguments, so they can share this answer. Only the end time is
    // filled in.
    const auto noRanking = [](Visit& visit, int16_t, Difficult) {
        return MusicRanking{.endTime = EndOfWeek(visit.now)};
    };
    rules.On(GameCommand::getRankTopNMe, noRanking);
    rules.On(GameCommand::getRankTopHundred, noRanking);
    rules.On(GameCommand::getRankOfHonor, [](Visit& visit, Difficult) { return HallOfFame{EndOfWeek(visit.now), {}}; });
    rules.Nothing(GameCommand::getRank);
    rules.Nothing(MusicGoalStatusCommand::getMusicGoalStatus);

    rules.Nothing(CardBookCommand::getList);
    rules.Nothing(CardBookCommand::getBenefitList);
    rules.Nothing(CardBookCommand::getDetail);
    rules.Nothing(CardBookCommand::hasUnlockableBenefit);
    rules.Nothing(CardBookCommand::getUnlockableBenefitcardList);
    rules.Nothing(CardBookCommand::getFriendshipList);

    rules.Nothing(AttendanceCommand::getAttendanceInfo);
    rules.Nothing(AttendanceCommand::getEventAttendanceList);
    rules.Nothing(BeginnerMissionCommand::getBeginnerMissionList);
    rules.Nothing(BeginnerMissionCommand::getBeginnerMissionStatus);

    rules.On(LeagueWeeklyCommand::getRank, [](Visit& visit) { return LeagueWeekly{.endAt = EndOfWeek(visit.now)}; });
    // A refusal instead of an empty result, since an empty one could pass for a reward that was
    // collected.
    Refuse<ResponseCode::NOT_REWARD_TIMING>(rules, LeagueWeeklyCommand::getWeeklyReward);
    Refuse<ResponseCode::NOT_MARATHON_EVENT_PERIOD>(rules, MarathonEventCommand::getEventInfo);
    rules.Nothing(MarathonEventCommand::getStatus);
    rules.Nothing(MarathonEventCommand::getTopRanking);
    rules.Nothing(MarathonEventCommand::getNearRanking);
    rules.Nothing(MarathonEventCommand::getRankingInfo);
    rules.Nothing(MarathonEventCommand::getPointReward);
    rules.Nothing(MarathonEventCommand::getExchangeableItems);
    rules.Nothing(MarathonEventCommand::anythingNew);
    Refuse<ResponseCode::RANKING_EVENT_NO_OPEN>(rules, RankingEventCommand::getRankingInfo);
    rules.Nothing(RankingEventCommand::getTop100Rank);
    rules.Nothing(RankingEventCommand::getNearRank);
    rules.Nothing(RankingEventCommand::getUpdateRankInfo);
    rules.Nothing(RaffleEventCommand::getRaffleEventStatus);
    rules.Nothing(TitleJackEventCommand::getRank);
    rules.Nothing(TitleJackEventCommand::getStatus);

    rules.Nothing(PostBoxCommand::pullNoticeMessage);
    rules.Nothing(PostBoxCommand::getMessageList);
    rules.Nothing(PostBoxCommand::getUnreadWebNoticeMessage);
    rules.Nothing(PromotionCommand::getNoticePopupData);
    rules.Nothing(PromotionCommand::getNewsData);
    rules.Nothing(PromotionCommand::getAdminInfo);
    Refuse<ResponseCode::COLLECT_EVENT_TIME_OVER>(rules, PromotionCommand::getCollectEventInfo);
    rules.Nothing(PromotionCommand::getGameEventInfo);

    rules.Nothing(StoreCommand::getPurchaseEvent);
    rules.Nothing(StoreCommand::getBuyCount);
    rules.Nothing(StoreCommand::getConditionStoreBuyCount);
    // The command itself returns nothing; what it has to say goes out through Tell under this
    // name.
    rules.On(StoreCommand::getLimitedBuyCount, [](Visit& visit) { visit.Tell("limitedRecommendStore"); });
    rules.Nothing(StoreCommand::getMembership);
    rules.On(StoreCommand::isAvailablePopupStore, [](Visit&, const std::vector<int16_t>& codes) {
        // An explicit object, because a default JSON value is null and an empty list of codes
        // would return that. Every requested code gets an entry, and repeated codes share one.
        nlohmann::json none = nlohmann::json::object();
        for (const int code : codes) none[std::to_string(code)] = false;
        return wire::Json(std::make_shared<nlohmann::json>(std::move(none)));
    });

    // The argument is ignored, so the answer is the same for whichever number is requested.
    rules.On(MyRoomCommand::getStatistics, [](Visit&, int64_t) { return wire::Values(); });  // an empty list
    rules.Nothing(MyRoomCommand::getAchievements);
    rules.Nothing(ScheduleCommand::getScheduleData);
    rules.Nothing(VideoWatchCommand::videoList);
}

}
