#include "network/command/events.h"
#include "network/command/game.h"
#include "network/command/messages.h"
#include "network/command/profile.h"
#include "server_test.h"

#include <algorithm>
#include <set>

// Some prizes are shown on a screen for a limited time. Players who miss that screen receive the prizes as messages.
namespace velmorine::server {

using namespace ResponseCode;

constexpr int64_t firstSeason = 1'767'538'800'000;  // 5 January 2026

struct PrizesTest : ServerTest {
    struct Event {
        std::set<int64_t> occurrences;  // occurrences in which the player took part
        size_t prizes = 0;
    };
    std::map<std::string, Event> events;

    void PlaySongs() {
        for (const int16_t song : {1, 4}) {  // one of these songs counts for the member race
            const int64_t session = Ask(GameCommand::stageStart, song, Difficult::EASY, -1).result;
            EXPECT_EQ(Ask(GameCommand::stageComplete, session, 90'000, 0, 0, 0, 300, 300, {}, 0, 0, {}, "[]").code, OK);
        }
        events["league"].occurrences.insert(Ask(LeagueWeeklyCommand::getRank).result.endAt);
        if (const auto season = Ask(RankingEventCommand::getRankingInfo).result; season.isEvent)
            events["ranking event"].occurrences.insert(season.endAt);
        if (const auto marathon = Ask(MarathonEventCommand::getEventInfo).result; marathon.endAt > now)
            events["marathon"].occurrences.insert(marathon.endAt);
        if (Ask(TitleJackEventCommand::getStatus).result == TitleJackEventStatus::IS_PERIOD)
            events["race"].occurrences.insert((now - firstSeason) / (14 * day));
    }
    std::vector<Message> TakeMessages() {
        const auto messages = Ask(PostBoxCommand::getMessageList).result;
        Ask(PostBoxCommand::takeAttachmentAll);
        return messages;
    }
    // Counts the events whose prizes have arrived as messages. Several messages from one event count as one prize.
    void CountPrizes(const char* source) {
        std::set<std::string> eventNames;
        for (const Message& message : TakeMessages())
            if (message.subject == "Locale@70210100") eventNames.insert("league");
            else if (message.subject == "Locale@70210060") eventNames.insert("ranking event");
            else if (message.subject == "Locale@70210020") eventNames.insert("marathon");
            else if (message.subject == "Locale@70210080" && message.provideItem == ItemCategory::FreeDiamond)
                eventNames.insert("race");  // without diamonds, the message only rewards seeing the result
        for (const std::string& event : eventNames)
            ++events[event].prizes, Log("day {}: {} prize, {}", DayOf(now), event, source);
    }
    void VisitLobby() {  // signs in, collects the prizes shown on screens and counts all that have arrived
        ReadVersion();
        SignIn();
        if (Ask(LeagueWeeklyCommand::getRank).result.endAt <= now &&
            !Ask(LeagueWeeklyCommand::getWeeklyReward).result.reward.empty())
            ++events["league"].prizes, Log("day {}: league prize, on screen", DayOf(now));
        if (Ask(TitleJackEventCommand::getStatus).result == TitleJackEventStatus::RESULT_PERIOD)
            Ask(TitleJackEventCommand::receiveReward, Ask(TitleJackEventCommand::getRank).result.code);
        Ask(RankingEventCommand::getReward, Difficult::EASY);
        Ask(MarathonEventCommand::getRankingReward);
        CountPrizes("on screen");
        for (int times = 0; times < 2; ++times) Ask(PostBoxCommand::pullNoticeMessage), CountPrizes("by message");
    }
};

TEST_F(PrizesTest, AreGivenOnceToInfrequentPlayers) {
    const int64_t monday = EndOfWeek(now);
    struct Habit {
        const char* name;
        int weekday, days;
    };
    for (const Habit& habit : {Habit{"on Saturdays", 5, 7}, {"on Mondays", 0, 7}, {"once a month", 4, 28}}) {
        SCOPED_TRACE(habit.name);
        Log("{}", habit.name);
        events.clear(), me = {};
        const int64_t firstVisit = monday + habit.weekday * day + 12 * hour;
        now = firstVisit;
        SignIn();
        Ask(AccountCommand::changeProfileImage, 1, 0);
        FinishTutorial();
        for (int times = 0; times < 6; ++times, now += habit.days * day) VisitLobby(), PlaySongs();
        const int64_t lastVisit = now;
        now += 42 * day, VisitLobby();
        EXPECT_EQ(events.size(), 4);
        const auto checkPrizes = [&] {
            for (auto& [name, event] : events) EXPECT_EQ(event.prizes, event.occurrences.size()) << name;
        };
        checkPrizes();
        // Visits the lobby on the same days again, after the clock was set back.
        for (now = firstVisit; now <= lastVisit; now += habit.days * day) VisitLobby();
        checkPrizes();
    }
}

struct StoredSeasonAchievement {  // the server's record of an achievement in progress
    int64_t step = 0, value = 0, endAt = 0;
    static void VisitFields(auto& visit) {
        visit("step", &StoredSeasonAchievement::step), visit("value", &StoredSeasonAchievement::value),
            visit("endAt", &StoredSeasonAchievement::endAt);
    }
};

TEST_F(PrizesTest, AreSentAfterASeasonOfAchievements) {
    constexpr int64_t season = 28 * day, stages = 901, friendship = 301;
    SignIn();
    FinishTutorial();
    const int64_t end = now + season - (now - firstSeason) % season;
    const Shelf<StoredSeasonAchievement> chains{"achievements"};
    Put(me.userObjectID, chains, stages, {stages, 60, end});
    // Simulates an achievement that used to have seasons. Two of its four steps are completed, and the second one also
    // gives a profile picture.
    Put(me.userObjectID, chains, friendship, {friendship, 5, end});
    const auto messages = [&] {
        Ask(PostBoxCommand::pullNoticeMessage);
        std::map<ItemCategory, std::vector<int>> quantities;
        for (const Message& message : TakeMessages())
            if (message.subject == "Locale@70210120") quantities[*message.provideItem].push_back(*message.quantity);
        return quantities;
    };
    const auto getProgress = [&] {
        const auto all = Ask(MyRoomCommand::getAchievements).result;
        return std::ranges::find(all, stages, &AchievementEntity::achievementCode)->value;
    };
    EXPECT_EQ(getProgress(), 60);
    EXPECT_TRUE(messages().empty()) << "the reward can still be collected";

    now = end + hour;
    PlaySongs();  // counts for the next season
    const std::map<ItemCategory, std::vector<int>> expectedRewards = {{ItemCategory::CardPackPremium, {2}},
                                                                      {ItemCategory::QX47_Ruby, {10, 20}}};
    EXPECT_EQ(messages(), expectedRewards);
    EXPECT_EQ(Ask(AccountCommand::getBuyProfileImage).result, std::vector<int64_t>{37});
    EXPECT_TRUE(messages().empty());
    EXPECT_EQ(getProgress(), 2);

    now = end - hour;
    EXPECT_EQ(Ask(MyRoomCommand::rewardAchievement, stages).code, ARLEADY_REWARD_ACHIEVEMENT);
}

}
