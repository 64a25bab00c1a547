/*
 * Checks which profile pictures an account may show and buy, by sending requests as the game does.
 * Each test begins with a new account and, where it needs a certain level, balance or achievement,
 * stores a record that takes effect when the next request restarts the server. Purchases and
 * achievement rewards add to the owned pictures, which can then be shown.
 */
#include "network/command/profile.h"

#include "network/command/events.h"
#include "network/command/game.h"
#include "records/asset/artists.h"
#include "server/rules/player.h"
#include "server_test.h"

#include <algorithm>

namespace velmorine::server {

using namespace ResponseCode;

// Profile pictures 1 to 11 are free for everyone. Picture 12 requires level 5. Pictures 28 and 34 must be bought, and
// 34 also requires level 15. Picture 37 comes with achievement 302.
struct ProfileTest : ServerTest {
    ProfileTest() { player = SignIn(); }
    int ShowPicture(int64_t picture) { return Ask(AccountCommand::changeProfileImage, picture, -1).code; }
    int BuyPicture(int64_t picture) { return Ask(AccountCommand::buyProfileImage, picture).code; }
    std::vector<int64_t> OwnedPictures() { return Ask(AccountCommand::getBuyProfileImage).result; }
    network::Player player;
};

TEST_F(ProfileTest, AllowsPicturesByLevelOrOwnership) {
    for (int64_t picture = 1; picture <= 11; ++picture) EXPECT_EQ(ShowPicture(picture), OK) << picture;
    for (const int64_t picture : {12, 28, 37, 999}) EXPECT_EQ(ShowPicture(picture), EXCEPT) << picture;
    ChangeMe([](auto& me) { me.level = 5; });
    EXPECT_EQ(ShowPicture(12), OK);
    EXPECT_EQ(Ask(AccountCommand::changeProfileImage, 12, 392).code, OK);
    // 392 + 65536 has the same lower 16 bits as 392, so a check made after narrowing to 16 bits
    // would let it pass.
    EXPECT_EQ(Ask(AccountCommand::changeProfileImage, 12, 392 + 65536).code, EXCEPT);
    EXPECT_TRUE(Me().profileCode == 12 && Me().nationCode == 392);
}

TEST_F(ProfileTest, SellsEachPictureOnce) {
    const int price = Row<ProfileData>("profiledata", 28).price;
    // 1 + (price - 2) leaves the two balances together one diamond short.
    ChangeMe([&](auto& me) { me.diamond = 1, me.freeDiamond = price - 2; });
    EXPECT_EQ(BuyPicture(28), NOT_ENOUGH_DIAMOND);
    EXPECT_EQ(OwnedPictures().size(), 0);
    ChangeMe([&](auto& me) { me.freeDiamond = price - 1; });
    EXPECT_EQ(BuyPicture(28), OK);
    EXPECT_EQ(Me().diamond + Me().freeDiamond, 0);
    // Both balances are empty by now, so this answer requires ownership to be checked before the
    // price.
    EXPECT_EQ(BuyPicture(28), ALREADY_HAVE_PROFILE);
    EXPECT_EQ(OwnedPictures(), std::vector<int64_t>{28});
    EXPECT_EQ(ShowPicture(28), OK);
    for (const int64_t notForSale : {1, 34, 37, 999})
        EXPECT_EQ(BuyPicture(notForSale), CAN_NOT_BUY_PROFILE) << notForSale;

    me = {};  // signs in as another player
    SignIn();
    EXPECT_EQ(OwnedPictures().size(), 0);
    EXPECT_EQ(ShowPicture(28), EXCEPT);
}

// During a member race, players who have played for a member can only switch to other pictures of her.
TEST_F(ProfileTest, PreventsSwitchingMembersDuringARace) {
    const auto status = [&] { return Ask(TitleJackEventCommand::getStatus).result; };
    // Moves a day at a time and gives up after 30 days, so that a race that doesn't come leads to
    // failed checks and not to an endless loop.
    const auto waitForRace = [&](bool isRunning) {
        for (int days = 0; days < 30 && (status() == TitleJackEventStatus::IS_PERIOD) != isRunning; ++days)
            now += 24 * 60 * 60 * 1000;
    };
    // If a race is already running, this lets it end first; the next one is then met within a day
    // of its start.
    waitForRace(false), waitForRace(true);
    EXPECT_EQ(ShowPicture(1), OK);
    EXPECT_EQ(ShowPicture(2), OK);
    FinishTutorial();
    for (const int16_t song : {1, 4}) {  // one of these songs counts for the member race
        const int64_t session = Ask(GameCommand::stageStart, song, Difficult::EASY, -1).result;
        EXPECT_EQ(Ask(GameCommand::stageComplete, session, 90'000, 0, 0, 0, 300, 300, {}, 0, 0, {}, "[]").code, OK);
    }
    // Picture 1 could still be chosen before the songs were played. Picture 11 stays available
    // because it shows the member played for.
    EXPECT_EQ(ShowPicture(1), TITLE_JACK_EVENT_CANT_SELECT_FAVORITE_MEMBER);
    EXPECT_EQ(ShowPicture(11), OK);
    waitForRace(false);
    EXPECT_EQ(ShowPicture(1), OK);
}

struct StoredAchievement {  // the server's record of an achievement in progress
    int64_t step = 302, value = 4;
    static void VisitFields(auto& visit) {
        visit("step", &StoredAchievement::step), visit("value", &StoredAchievement::value);
    }
};

TEST_F(ProfileTest, GivesPicturesForAchievements) {
    // The record lies under key 301, while its step, 302, is the code that the reward request
    // names.
    Put(player.objectId, Shelf<StoredAchievement>{"achievements"}, 301, StoredAchievement());
    const auto givenRewards = Ask(MyRoomCommand::rewardAchievement, 302).result.reward;
    ASSERT_EQ(givenRewards.size(), 2);
    ASSERT_EQ(givenRewards[1].ToProfile().size(), 1);
    EXPECT_EQ(givenRewards[1].ToProfile()[0].profileCode, 37);
    EXPECT_EQ(ShowPicture(37), OK);
}

}
