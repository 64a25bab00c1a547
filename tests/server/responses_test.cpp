/*
 * Checks the server's answers to a newly signed-in account: the requests sent at sign-in, a call
 * without a result, the end of the league week and a request that the server doesn't know.
 */
#include "network/command/cards.h"
#include "network/command/events.h"
#include "network/command/game.h"
#include "network/command/messages.h"
#include "network/command/profile.h"
#include "network/command/store.h"
#include "server_test.h"
#include "support/log_listener.h"

namespace velmorine::server {

using namespace ResponseCode;

// Ask() also checks that the results can be parsed.
TEST_F(ServerTest, RespondsToAllRequestsAtSignIn) {
    const int64_t id = SignIn().objectId;
    const int64_t card = Ask(CardInventoryCommand::getCardList).result.at(0).objectId;
    // The initializers run from top to bottom, so the language changes before the other requests
    // are sent. Their codes are compared afterwards, by name.
    const std::pair<const char*, int> codes[] = {
        {"language", Ask(AccountCommand::changeLanguage, id, token, Language::English).code},
        {"advancement", Ask(AccountCommand::getAdvancement).code},
        {"achievements", Ask(MyRoomCommand::getAchievements).code},
        {"schedules", Ask(ScheduleCommand::getScheduleData).code},
        {"units", Ask(UnitCommand::getList, id).code},
        {"league", Ask(LeagueWeeklyCommand::getRank).code},
        {"benefits", Ask(CardBookCommand::getBenefitList, id).code},
        {"card book", Ask(CardBookCommand::regist, {card}).code},
        {"purchases", Ask(StoreCommand::getBuyCount).code},
        {"offers", Ask(StoreCommand::getConditionStoreBuyCount).code},
        {"notices", Ask(PromotionCommand::getNoticePopupData).code},
        {"songs", Ask(GameCommand::getStageStatus).code},
    };
    for (auto& [name, code] : codes) EXPECT_EQ(code, OK) << name;
    EXPECT_EQ(Ask(RankingEventCommand::getRankingInfo).code, RANKING_EVENT_NO_OPEN);
    // SignIn created the account with Korean, so English shows that the change was stored.
    EXPECT_EQ(Me().language, Language::English);
}

TEST_F(ServerTest, SendsEmptyObjectsAndEndsLeagueWeeksAtMidnight) {
    SignIn();
    EXPECT_EQ(Ask(PostBoxCommand::pullNoticeMessage).json->dump(), "{}");
    const auto league = Ask(LeagueWeeklyCommand::getRank).result;
    EXPECT_TRUE(league.endAt > now && league.endAt <= now + 7 * 86'400'000ll);
    // Adding nine hours gives the time of day at UTC+9: an end at 15:00 UTC is 54000 + 32400 =
    // 86400, which leaves 0.
    EXPECT_EQ((league.endAt / 1000 + 9 * 3600) % 86400, 0) << "must end at midnight";
}

TEST_F(ServerTest, LogsUnknownRequests) {
    SignIn();
    const LogListener log;
    EXPECT_EQ(Ask(Method<void()>("Store", "giveAway")).code, EXCEPT);
    // Compares the whole text, so an additional line would fail too. The listener is created after
    // SignIn to leave out what was logged before.
    EXPECT_EQ(log.lines, "server: unknown request Store.giveAway\n");
}

}
