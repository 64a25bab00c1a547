/*
 * Tests ad placements against a fake offerwall, then the login bonus and the permission callbacks.
 * The fake writes down requests and shows but loads or closes nothing by itself: a test fires the
 * offerwall's events by hand and so decides when a placement is loaded, ready or dismissed. An
 * answer from Placements::Show can therefore stay open across several steps, until a dismissal or
 * Placements::Close settles it.
 */
#include "state/platform/placements.h"

#include "host/object/scene.h"
#include "host/services/offerwall.h"
#include "network/game_server.h"
#include "state/platform/ad_control.h"
#include "state/platform/login_bonus.h"
#include "state/platform/permissions.h"
#include "state/store/store_test.h"

#include <gtest/gtest.h>

namespace velmorine {

// An offerwall that the test controls.
struct Partners : host::Offerwall {
    void Request(const std::string& placement) override { calls += "request " + placement + " "; }
    bool HasContent(const std::string&) override { return hasContent; }
    void Show(const std::string& placement) override { calls += "show " + placement + " "; }
    bool hasContent = false;
    std::string calls;
};

struct PlacementsTest : testing::Test {
    // The service takes ownership of the fake and `partners` merely points to it, so the pointer
    // is valid until the destructor installs another offerwall.
    PlacementsTest() { host::Service<host::Offerwall>().reset(partners), Placements::Open(); }
    ~PlacementsTest() override {
        Placements::Close();
        host::Service<host::Offerwall>() = std::make_unique<host::Offerwall>();
    }
    std::string TakeCalls() { return std::exchange(partners->calls, {}); }
    // Asks await_ready first, as an open answer has no value to read yet. A settled one gives
    // "shown" for true and "nothing" for false.
    static std::string ResultOf(const Answer<bool>& answer) {
        return !answer.await_ready() ? "waits" : Answer<bool>(answer).await_resume() ? "shown" : "nothing";
    }
    // The content flag is shared by all placements of the fake. It is set before the event, so
    // that a handler that asks HasContent gets true.
    void FinishLoading(const std::string& placement) {
        partners->hasContent = true;
        partners->events.onLoaded(placement);
    }
    Partners* partners = new Partners;
};

TEST_F(PlacementsTest, CallerContinuesWhateverHappensToPlacement) {
    EXPECT_EQ(ResultOf(Placements::Show("News")), "nothing") << "the placement hasn't been loaded";
    EXPECT_EQ(TakeCalls(), "request News ");
    partners->events.onLoaded("News");
    EXPECT_EQ(ResultOf(Placements::Show("News")), "nothing") << "there is no content today";
    FinishLoading("News"), partners->hasContent = false;
    EXPECT_EQ(ResultOf(Placements::Show("News")), "nothing") << "the content is no longer available";

    FinishLoading("News"), FinishLoading("Bonus"), TakeCalls();
    // Both answers are open at the same time, which lets the test show that a dismissal settles
    // only the placement it names.
    const auto news = Placements::Show("News"), bonus = Placements::Show("Bonus");
    EXPECT_EQ(TakeCalls(), "show News show Bonus ");
    partners->events.onDismissed("Bonus");
    EXPECT_EQ(ResultOf(news), "waits") << "another placement was closed";
    EXPECT_EQ(ResultOf(bonus), "shown");
    EXPECT_EQ(TakeCalls(), "request Bonus ") << "loads the next content";
    Placements::Close();  // as happens when the player signs out
    EXPECT_EQ(ResultOf(news), "nothing");
}

TEST_F(PlacementsTest, ReportsWhenPlacementIsReadyAndClosed) {
    EXPECT_FALSE(Placements::HasPlacementContent("Offers"));
    for (auto& [name, expected] : {std::pair("Offers", "10"), {"Announcement_Test", "0"}}) {
        std::string results;
        Placements::Show(name);  // requests the placement, which isn't loaded yet
        // This is true as soon as the placement has been requested: for "Offers" the fake still
        // denies having content here.
        EXPECT_TRUE(Placements::HasPlacementContent(name));
        FinishLoading(name);
        // The callback hears true and then false for "Offers", hence "10", but just a single false
        // for the announcement.
        Placements::Show(name, [&](bool isReady) { results += isReady ? "1" : "0"; });
        partners->events.onReady(name), partners->events.onDismissed(name);
        EXPECT_EQ(results, expected) << name;
    }
}

TEST_F(PlacementsTest, ReportsLoadingOfOfferwallAndAnnouncement) {
    for (auto& [name, isReady] :
         {std::pair(ADControl::OfferwallPlacementName(), &ADControl::IsOfferwallLoadingComplete),
          {ADControl::AnnouncementPlacementName(), &ADControl::IsAnnouncementLoadingComplete}}) {
        EXPECT_FALSE(isReady()) << name;
        FinishLoading(name);
        EXPECT_TRUE(isReady()) << name;
    }
}

TEST_F(PlacementsTest, AlwaysCompletesRewardsAndActions) {
    int completedCount = 0;
    const auto complete = [&] { ++completedCount; };
    partners->events.onRewardEarned("Unknown", complete), partners->events.onActionRequested("Bonus", complete);
    EXPECT_EQ(completedCount, 2);
}

TEST(LoginBonusTest, ReturnsQuantityOfEachItem) {
    TapjoyRewardData data;
    EXPECT_EQ(LoginBonus(data).ItemCount(), 0);
    data.item = R"([{"p":2,"q":30,"b":true},{"p":4,"q":500,"b":true}])";
    const LoginBonus bonus(data);
    EXPECT_EQ(bonus.ItemCount(), 2);
    for (auto [item, quantity] : {std::pair(0, 30), {1, 500}, {2, 0}}) EXPECT_EQ(bonus.GetQuantity(item), quantity);
}

// Claiming needs both the game server and the store's fixture, so the latter is a member. Its
// empty TestBody is required because a class derived from testing::Test stays abstract without
// one.
struct LoginBonusClaimTest : GameServerTest {
    struct Device : StoreTest {
        void TestBody() override {}
    } device;
};

TEST_F(LoginBonusClaimTest, ClaimsTodaysRewardsAndReportsFailures) {
    const auto row = [](int code, DateTime date) {
        return fmt::format(R"({{"code":{},"rewardDate":{}}})", code, Device::Ms(date));
    };
    const DateTime today = TimeControl::CurrentTime();
    Device::Sell<TapjoyRewardDataWrapper>("[" + row(1, today) + "," + row(2, today + std::chrono::days(-1)) + "," +
                                          row(3, today) + "]");
    int failures = 0;
    // Rows 1 and 3 are dated today and row 2 yesterday, so two requests are sent and use up these
    // two answers. One failure is reported, yet the other claim is still made and the result is
    // true.
    Answer(ResponseCode::REWARD_RECEIVED), Answer(1000, R"({"reward":[]})");
    EXPECT_TRUE(ValueOf(TapJoyLoginBonusControl::OnRewardRequest([&] { ++failures; })));
    EXPECT_EQ(failures, 1);
    EXPECT_EQ(TakeMethods(), "getReward getReward ");
    TapjoyRewardDataWrapper::Close();
}

TEST(PermissionsTest, ReportsPermissionsToAllListeners) {
    using enum PermissionsManager::AndroidPermission;
    std::string first, second;
    PermissionCallback callback([&](auto& permission) { first += permission + " "; });
    int entry = 0;
    // This listener removes itself while it is being called, so it sees only the first permission.
    // `entry` is declared beforehand and captured by reference because Add returns its value after
    // the lambda is made.
    entry = callback.OnPermissionGrantedAction.Add([&](auto& permission) {
        second += permission;
        callback.OnPermissionGrantedAction.Remove(entry);
    });
    PermissionsManager::RequestPermission(&callback, {GET_ACCOUNTS, READ_PHONE_STATE});
    EXPECT_EQ(first, "android.permission.GET_ACCOUNTS android.permission.READ_PHONE_STATE ");
    EXPECT_EQ(second, "android.permission.GET_ACCOUNTS");
}

}
