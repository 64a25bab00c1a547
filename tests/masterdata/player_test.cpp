/*
 * Signs in a player with a fixed balance and checks how UserControl changes it, with small level
 * and profile tables, a simulated clock and a simulated game server. Tests call UserControl
 * directly or run its requests through CodeOf, then compare the values and the notifications
 * recorded since the last TakeNotifications. Time stands still unless SetTime moves it, so
 * recharge times can be checked to the millisecond.
 */
#include "masterdata/player/user.h"
#include "masterdata/player/user_control.h"
#include "native/platform_clock.h"
#include "network/game_server.h"
#include "records/entity/messages.h"
#include "records/entity/rankings.h"

namespace velmorine {

using network::Storage;

// Signs in a player at level 2, who has 3 paid and 10 free headphones. The level's maximum is 20.
struct PlayerTest : GameServerTest {
    PlayerTest() {
        Storage<int16_t, UserLevelData>::Open(Levels(), "Asset");
        Storage<int64_t, ProfileData>::Open(Profiles(), "Asset");
        Storage<int64_t, ProvidableItemData>::Open({Item(5, ItemCategory::FreeDiamond)}, "Asset");
        // The tables above must be open by now, since these wrappers work on their rows.
        UserLevelDataWrapper::Open(), ProfileDataWrapper::Open();
        PlatformClock::now = [this] { return seconds; };
        // The server always replies with the same moment at once, so only the simulated clock
        // moves the time on.
        TimeControl::RequestServerTime = [](bool, TimeControl::Reply reply) { reply(now); };
        TimeControl::Open({});
        TimeControl::Update();
        UserControl::Open(Me());
        // Added after the sign-in, so the notifications it sends are not recorded. Each one is
        // noted by the part of its key after the last dot.
        for (const char* key : {UserEvent::Diamond, UserEvent::Headphone, UserEvent::StoreHeadphone, UserEvent::Level,
                                UserEvent::RemainingTime, UserEvent::Nickname, UserEvent::Profile, UserEvent::Nation})
            listeners.push_back(UpdateTunnel::Add(key, [this, key](auto&) {
                notifications += std::string(key).substr(std::string(key).rfind('.') + 1) + " ";
            }));
    }
    ~PlayerTest() override {
        UserControl::Close(), UserControl::accountCallbacks.clear(), UserControl::onHeadphonesUsed = nullptr;
        UserLevelDataWrapper::Close(), ProfileDataWrapper::Close();
        network::DisposeMap::DisposeAllByTag("Asset");
        TimeControl::Close(), TimeControl::RequestServerTime = nullptr;
        // The simulated clock refers to this fixture and must be replaced before the fixture is
        // gone. realClock holds the earlier clock because members are initialized before the
        // constructor body runs.
        PlatformClock::now = realClock;
    }

    static std::vector<UserLevelData> Levels() {
        // expAccrue is the total experience at which a level starts, and exp is the amount needed
        // to leave it: level 1 covers 0 to 99, level 2 covers 100 to 249, and level 3 starts at
        // 250.
        std::vector<UserLevelData> levels(3);
        for (int i = 0; i < 3; ++i) levels[i].code = i + 1, levels[i].headphoneMax = 20, levels[i].starType = 3 - i;
        levels[0].exp = 100;
        levels[1].expAccrue = 100, levels[1].exp = 150;
        levels[2].expAccrue = 250;
        return levels;
    }
    static std::vector<ProfileData> Profiles() {
        std::vector<ProfileData> profiles(2);
        // Profile 8 costs 30 of item 5, which the fixture opens as free diamonds. Profile 9 has no
        // price.
        profiles[0].code64 = 8, profiles[0].paymentType = 5, profiles[0].price = 30, profiles[0].index = 2;
        profiles[1].code64 = 9, profiles[1].index = 1;
        return profiles;
    }
    static ProvidableItemData Item(int64_t code, ItemCategory category) {
        ProvidableItemData item;
        item.code64 = code, item.category = category;
        return item;
    }
    static network::Player Me(int64_t id = 1) {
        network::Player me;
        // 120 experience is 20 into level 2. The diamonds, 40 paid and 60 free, make 100.
        me.objectId = id, me.nickname = "Mina", me.exp = 120;
        me.headphone = 3, me.freeHeadphone = 10, me.diamond = 40, me.freeDiamond = 60;
        me.lastHeadphoneCharge = now;
        return me;
    }
    std::string TakeNotifications() { return std::exchange(notifications, ""); }
    void SetTime(int64_t ms) { seconds = ms / 1000., TimeControl::Update(); }  // milliseconds since the sign-in
    // Runs the request for six simulated seconds and returns its code, or 0 if it hasn't finished
    // by then.
    int CodeOf(UserControl::Code code) {
        std::optional<int> result;
        scene.routines.Start([&]() -> host::Routine { result = co_await std::move(code); });
        Run(6);
        return result.value_or(0);
    }

    static constexpr int64_t now = 1'700'000'000'000;
    const std::function<double()> realClock = PlatformClock::now;
    double seconds = 0;
    std::vector<Subscription> listeners;
    std::string notifications;
};

TEST_F(PlayerTest, HasDefaultValuesWhileSignedOut) {
    UserControl::Close();
    EXPECT_TRUE(UserControl::ObjectId() == -1 && UserControl::Level() == 1 && UserControl::Diamond() == 0);
    EXPECT_TRUE(UserControl::NationCode() == UserControl::NoNation &&
                UserControl::TutorialStep() == TutorialStep::None);
    // Signed out, a balance can't be set: spending 0 still works, but spending 1 of these 5 must
    // fail.
    UserControl::PaidDiamond.Set(5);
    EXPECT_TRUE(UserControl::DecreaseDiamond(0) && !UserControl::DecreaseDiamond(1));
    EXPECT_EQ(TakeNotifications(), "");
    EXPECT_EQ(CodeOf(UserControl::ChangeNickname("x")), ResponseCode::EXCEPT);
    // The name change must fail before anything is sent to the server.
    EXPECT_EQ(TakeMethods(), "");
}

TEST_F(PlayerTest, OpensAndClosesAccountData) {
    // Static, so that the lambdas below can use it without a capture.
    static std::string order;
    UserControl::accountCallbacks = {{[] { order += "open1 "; }, [] { order += "close1 "; }},
                                     {{}, [] { order += "close2 "; }}};
    Storage<int64_t, Message>::Open({Message()});
    Storage<int64_t, CardEntity>::Open({CardEntity()}, "Account");
    UserControl::AddPurchasedProfile(9);
    // Signing in the same player again closes the account data before opening it. Storage tagged
    // "Account" is dropped, but purchased profiles and messages stay. The second entry has no
    // function for opening, so only "open1" follows.
    UserControl::Open(Me());
    EXPECT_EQ(order, "close1 close2 open1 ");
    EXPECT_TRUE((UserControl::IsPurchasedProfile(9) && Storage<int64_t, Message>::Count()));
    EXPECT_FALSE((Storage<int64_t, CardEntity>::IsOpened()));
    EXPECT_TRUE(isMe(Me()) && !isMe(Me(2)));

    // With another player's ID, the purchases and messages must go as well.
    UserControl::Open(Me(2));
    EXPECT_FALSE((UserControl::IsPurchasedProfile(9) || Storage<int64_t, Message>::Count()))
        << "must not keep the previous player's data";
}

TEST_F(PlayerTest, LevelsUpWithExperience) {
    EXPECT_TRUE(UserControl::Level() == 2 && UserControl::Exp() == 20 && UserControl::ExpMax() == 150);
    const struct {
        int exp;
        bool canAdvance;
        int level;
        const char* notifications;
    } cases[] = {{130, false, 2, "level "},
                 {250, true, 2, "level "},
                 {250, false, 3, "headphone headphone level "},
                 {99, false, 3, "level "},
                 {251, false, 3, "level "}};
    for (auto& [exp, canAdvance, level, notifications] : cases) {
        // 250 is enough for level 3, but the level stays at 2 while the second argument is true.
        // With false it rises, and the headphones notify twice. Falling back to 99 must not lower
        // the level again.
        UserControl::SetExp(exp, canAdvance, false);
        EXPECT_EQ(UserControl::Level(), level) << exp;
        EXPECT_EQ(TakeNotifications(), notifications) << exp;
    }
    EXPECT_TRUE(UserControl::IsMaxLevel());
    // Level 3 has star type 1 and must come first, although it is last in the table.
    EXPECT_EQ(UserLevelDataWrapper::RangeList().front().StarType, 1);
}

TEST_F(PlayerTest, SpendsPaidCurrencyFirst) {
    EXPECT_TRUE(UserControl::DecreaseDiamond(50));
    // Of the 50, the 40 paid diamonds go first and 10 free ones follow. Both balances change, so
    // there are two notifications.
    EXPECT_TRUE(UserControl::PaidDiamond() == 0 && UserControl::FreeDiamond() == 50);
    EXPECT_EQ(TakeNotifications(), "diamond diamond ");
    EXPECT_FALSE(UserControl::DecreaseDiamond(51));
    // Spending 51 of 50 reports failure, but still brings the balance down to 0. The rubies below
    // act the same way.
    EXPECT_EQ(UserControl::Diamond(), 0);
    UserControl::QX47_Ruby.Set(2);
    EXPECT_FALSE(UserControl::DecreaseQX47Ruby(5));
    EXPECT_EQ(UserControl::QX47_Ruby(), 0);
    EXPECT_THROW(UserControl::UseUnlockTicket(), std::logic_error);
}

TEST_F(PlayerTest, RegainsHeadphonesOverTime) {
    // A headphone returns every 300 seconds, and the first one takes 3 seconds longer. After 302
    // seconds there are still 13, with 1000 ms to go.
    constexpr int64_t term = 300'000, sync = 3000;
    SetTime(term + sync - 1000), UserControl::UpdateHeadphone();
    EXPECT_TRUE(UserControl::Headphone() == 13 && UserControl::HeadphoneRemainingTimeMs == 1000);
    SetTime(3 * term + sync + 50'000), UserControl::UpdateHeadphone();
    // After 953 seconds three terms have passed, so 13 becomes 16. The 50 seconds left over count
    // towards the next one.
    EXPECT_EQ(UserControl::Headphone(), 16);
    EXPECT_EQ(UserControl::LastHeadphoneChargeMs(), now + 3 * term + sync)
        << "the time since the last recharge must still count";
    SetTime(20 * term), UserControl::UpdateHeadphone();
    // Only four more fit under the limit of 20. They are added to the free ones, 17 by now, and
    // the 3 paid ones stay.
    EXPECT_TRUE(UserControl::Headphone() == 20 && UserControl::PaidHeadphone() == 3);
    TakeNotifications(), UserControl::UpdateHeadphone();
    EXPECT_EQ(TakeNotifications(), "") << "nothing must change at the limit";
    UserControl::FreeHeadphone.Set(16), SetTime(20 * term + 1000), UserControl::UpdateHeadphone();
    EXPECT_GT(UserControl::HeadphoneRemainingTimeMs, 0);
    UserControl::FreeHeadphone.Set(39), TakeNotifications(), UserControl::UpdateHeadphone();
    EXPECT_TRUE(UserControl::HeadphoneRemainingTimeMs == 0 && TakeNotifications() == "remainingtime ")
        << "gifts may exceed the limit";
    UserControl::FreeHeadphone.Set(17);

    int usedCount = 0;
    UserControl::onHeadphonesUsed = [&](int count) { usedCount += count; };
    // 20 headphones are at the limit, so nothing recharges until one is used. The term must start
    // at that use and not at the old charge time, which would give the headphone back at once.
    SetTime(25 * term), UserControl::UseHeadphone(1);
    EXPECT_EQ(UserControl::LastHeadphoneChargeMs(), now + 25 * term + sync) << "the recharge must start now";
    // Going from 19 to 18 happens below the limit, so the running recharge must not start over.
    SetTime(25 * term + 1000), UserControl::UseHeadphone(1);
    EXPECT_EQ(UserControl::LastHeadphoneChargeMs(), now + 25 * term + sync);
    UserControl::FreeHeadphone.Set(25), UserControl::PaidHeadphone.Set(0);
    // 25 minus 3 leaves 22, still above the limit, so no recharge starts. Using 6 more leaves 16,
    // which crosses the limit and starts one.
    UserControl::UseHeadphone(3);
    EXPECT_EQ(UserControl::LastHeadphoneChargeMs(), now + 25 * term + sync);
    UserControl::UseHeadphone(6);
    EXPECT_EQ(UserControl::LastHeadphoneChargeMs(), now + 25 * term + 1000 + sync);
    // 1 + 1 + 3 + 6 headphones were used.
    EXPECT_EQ(usedCount, 11);
    UserControl::DecreaseHeadphone(99);
    EXPECT_THROW(UserControl::UseHeadphone(1), std::logic_error);

    // A term of 0 must neither cause a division by zero nor recharge anything. The tunable is
    // shared, so it is restored before the check.
    const int64_t originalTerm = std::exchange(UserTunables::HeadphoneChargeTermMs, 0);
    UserControl::UpdateHeadphone();
    UserTunables::HeadphoneChargeTermMs = originalTerm;
    EXPECT_EQ(UserControl::Headphone(), 0);
}

TEST_F(PlayerTest, StoresAcceptedChanges) {
    EXPECT_EQ(CodeOf(UserControl::ChangeProfile(9)), ResponseCode::OK);
    // The request carries both the profile and the nation code, and both are updated and notified.
    EXPECT_NE(TakeRequests().at(0).text.find("[9,0]"), std::string::npos);
    EXPECT_TRUE(UserControl::ProfileCode() == 9 && UserControl::NationCode() == 0);
    EXPECT_EQ(TakeNotifications(), "profile nation ");

    // The first name change is free, the second uses a ticket, and the third costs diamonds.
    UserControl::NicknameChanger.Set(1);
    // The third change costs 50 of the 100 diamonds.
    for (int diamonds : {100, 100, 50}) {
        EXPECT_EQ(CodeOf(UserControl::ChangeNickname("Yuna")), ResponseCode::OK);
        EXPECT_EQ(UserControl::Diamond(), diamonds);
    }
    Answer(R"({"code": -5000})");
    EXPECT_EQ(CodeOf(UserControl::ChangeNickname("Taken")), ResponseCode::DUPLICATE_NICKNAME);
    // A refused name must leave the current one in place.
    EXPECT_EQ(UserControl::Nickname(), "Yuna");

    EXPECT_EQ(CodeOf(UserControl::BuyProfile(8)), ResponseCode::OK);
    // The price of 30 is taken from the remaining 50.
    EXPECT_TRUE(UserControl::IsPurchasedProfile(8) && UserControl::Diamond() == 20);
    Answer(R"({"code": 1000, "result": [9]})");
    EXPECT_EQ(CodeOf(UserControl::GetBuyProfile()), ResponseCode::OK);
    // The server's list replaces the local one, so profile 8 is no longer owned.
    EXPECT_TRUE(UserControl::IsPurchasedProfile(9) && !UserControl::IsPurchasedProfile(8));

    Answer(R"({"code": 1000, "result": {"user": {"objectID": 1, "level": 3, "diamond": 7}, "nickname": "Sora"}})");
    UserControl::UpdatePlayerInfo();
    Run(6);
    // The answer doesn't mention free diamonds, so the total is 7 and the 20 held before are gone.
    EXPECT_TRUE(UserControl::Nickname() == "Sora" && UserControl::Diamond() == 7 && UserControl::IsMaxLevel());
}

TEST_F(PlayerTest, NeverCreditsAnotherPlayer) {
    // The purchase is not awaited, so another player signs in before its answer is handled. That
    // player must neither get the profile nor pay for it, and keeps all 100 diamonds.
    UserControl::BuyProfile(8);
    UserControl::Open(Me(2));
    Run(6);
    EXPECT_TRUE(!UserControl::IsPurchasedProfile(8) && UserControl::Diamond() == 100);
}

}
