/*
 * Plays seven days for each of two simulated players by sending the server the requests of a
 * typical day, and checks that the economy is neither too stingy nor too generous. Day() collects
 * gifts, plays twenty songs through Play(), takes rewards, spends what it can and returns the
 * result as an Evening. The methods share the simulated clock `now`, which Play() advances and the
 * test sets to the next morning. The test must fill memberOfCard before the first Day().
 */
#include "foundation/math/random.h"
#include "network/command/attendance.h"
#include "network/command/cards.h"
#include "network/command/game.h"
#include "network/command/messages.h"
#include "network/command/profile.h"
#include "network/command/store.h"
#include "server/rules/cards.h"
#include "server_test.h"

#include <algorithm>

// Simulates players who play for an hour a day, with the real tables and rules. Logs what they own each evening.
namespace velmorine::server {

using namespace ResponseCode;

struct EconomyTest : ServerTest {
    // The plays are those of one day, while the other values are what the player owns after the
    // day's purchases.
    struct Evening {
        int plays = 0, headphones = 0, diamonds = 0, points = 0, rubies = 0;
        std::map<CardGrade, int> cards;
        int strongMembers = 0;  // members with a card of grade B or better
        std::string Describe() const {
            return fmt::format(
                "{} songs; left: {} headphones, {} diamonds, {} rhythm points, {} rubies; cards: {} C, {} B, {} A, "
                "{} S, {} R; {} members with grade B or better",
                plays, headphones, diamonds, points, rubies, CardCount(CardGrade::C), CardCount(CardGrade::B),
                CardCount(CardGrade::A), CardCount(CardGrade::S), CardCount(CardGrade::R), strongMembers);
        }
        // A grade without cards has no entry, and at() would throw for it.
        int CardCount(CardGrade grade) const { return cards.contains(grade) ? cards.at(grade) : 0; }
    };

    int Headphones() {
        const auto player = Me();
        return player.headphone + player.freeHeadphone;
    }

    // Assumes three minutes per song, including the selection, loading, and the result screen. Players who are low on
    // headphones choose Easy.
    int Play(int16_t song) {
        const int remainingHeadphones = Headphones();
        const Difficult difficulty = remainingHeadphones > 8 ? Difficult::NORMAL : Difficult::EASY;
        // The clock advances even if the song is then refused. Twenty songs take 20 * 3 = 60
        // minutes.
        now += 180'000;
        const auto session = Ask(GameCommand::stageStart, song, difficulty, -1);
        // A refused song counts as 0, so the day ends with fewer than 20 plays and the test
        // reports it.
        if (session.code != OK) return 0;
        // The two counts sent below add up to 300. For example, 30 misses go with 270 other notes.
        const int misses = SystemExtension::RandomRangeSafe(0, 36);  // of 300 notes
        const auto reply = Ask(GameCommand::stageComplete, session.result, 10'000, int16_t(misses), 0, 0,
                               int16_t(300 - misses), int16_t(60), {}, 0, 0, {}, "[]");
        EXPECT_EQ(reply.code, OK);
        return 1;
    }

    // Asks only for missions with status 2. Achievements are tried without looking at their
    // status: the code is increased after each request until one is refused, so several
    // consecutive steps can be collected at once.
    void TakeMissionRewards() {
        for (auto& mission : Ask(ScheduleCommand::getScheduleData).result)
            if (mission.status == 2) Ask(ScheduleCommand::getScheduleReward, mission.progressId);
        for (auto& mission : Ask(BeginnerMissionCommand::getBeginnerMissionList).result)
            if (mission.status == 2) Ask(BeginnerMissionCommand::takeBeginnerMissionReward, mission.code);
        for (auto& achievement : Ask(MyRoomCommand::getAchievements).result)
            while (Ask(MyRoomCommand::rewardAchievement, achievement.achievementCode++).code == OK) {}
        Ask(AccountCommand::advancement);
    }

    Evening Day(bool isFirst) {
        // The clock has moved to another day since the last request, so the version is read again
        // before signing in.
        ReadVersion();
        SignIn();
        Ask(AttendanceCommand::checkAttendance);
        for (auto& event : Ask(AttendanceCommand::getEventAttendanceList).result)
            Ask(AttendanceCommand::checkEventAttendance, event.attendanceCode);
        Ask(PostBoxCommand::pullNoticeMessage);
        Ask(PostBoxCommand::takeAttachmentAll);
        Ask(StoreCommand::buyCash, CashStore::Diamond, 7);
        if (isFirst)
            Ask(StoreCommand::buyCash, CashStore::Recommend, 2), Ask(StoreCommand::buyCash, CashStore::Recommend, 3);

        Evening evening;
        // Cycles through five songs, so each is played four times a day.
        for (int time = 0; time < 20; ++time) evening.plays += Play(std::array<int16_t, 5>{1, 2, 4, 5, 7}[time % 5]);
        if (isFirst) Ask(StoreCommand::buyRecommendItem, 4);
        // Must follow the songs, because they are what makes progress in the missions. The rewards
        // can then be spent on the card packs below.
        TakeMissionRewards();
        // Buys until the server refuses.
        while (Ask(StoreCommand::buyCardPack, 101).code == OK) {}
        // Keeps some rhythm points, which players need to level up cards.
        while (Me().freeRhythmPoint > 5000 && Ask(StoreCommand::buyCardPack, 111).code == OK) {}

        const auto player = Me();
        evening.headphones = Headphones(), evening.diamonds = player.diamond + player.freeDiamond;
        evening.points = player.rhythmPoint + player.freeRhythmPoint, evening.rubies = player.ruby + player.freeRuby;
        // Collects members, not cards: two strong cards of the same member count once.
        std::set<int> strongMembers;
        for (const CardEntity& card : Ask(CardInventoryCommand::getCardList).result) {
            ++evening.cards[card.grade];
            if (card.grade != CardGrade::C && card.grade != CardGrade::N)
                strongMembers.insert(memberOfCard.at(card.card));
        }
        evening.strongMembers = int(strongMembers.size());
        return evening;
    }
    // Maps the code of a card to its artist. Day() looks up strong cards with at(), which throws
    // if a card is absent.
    std::map<int16_t, int> memberOfCard;
};

TEST_F(EconomyTest, GivesPlayersABetterUnitWithinAWeek) {
    const Content content(SOURCES "/build/assets/", server->key(), server->address(), now);
    for (const CardData& card : content.Rows(Sheet<CardData>{"carddata"})) memberOfCard[card.code] = card.artist;
    for (const int seed : {1, 3}) {
        // A fixed seed makes the random misses of each player repeatable.
        SystemExtension::RandomSeedSafe(seed);
        ReadVersion();
        // Forgets the previous player, so that a new one signs in. The clock is not set back: the
        // second player starts seven days after the first.
        me = {};
        SignIn();
        FinishTutorial();
        Evening evening;
        int dayOfFirstUnit = 0;
        for (int day = 1; day <= 7; ++day) {
            const int64_t morning = now;
            evening = Day(day == 1);
            // Keeps the first day that reaches five members. 0 means that no day has done so yet,
            // which fails the check after the loop.
            if (!dayOfFirstUnit && evening.strongMembers >= 5) dayOfFirstUnit = day;
            Log("player {}, day {}: {}", seed, day, evening.Describe());
            EXPECT_EQ(evening.plays, 20) << "too few headphones on day " << day;
            // Counts from the morning, because the songs have already advanced the clock by an
            // hour. Adding a day to `now` would start each day an hour later.
            now = morning + 24 * 60 * 60 * 1000;
        }
        EXPECT_TRUE(dayOfFirstUnit) << seed;
        // `evening` still holds the last day here.
        EXPECT_LT(evening.CardCount(CardGrade::S) + evening.CardCount(CardGrade::R), 10)
            << "players must have something left to collect";
    }
}

}
