/*
 * Tests rewards that come from advertisements and from a partner's daily bonus, each of which the
 * server gives only once. Fake services take the place of the real ones, and the test controls
 * when an advertisement ends. The popups are operated as a player would, and afterwards the same
 * reward is requested directly to see that the server refuses it. The time of the last bonus is
 * also kept in the preferences, so the tests set it to 0 to make the game ask again.
 */
#include "app/events/events_test.h"
#include "host/services/rewarded_ads.h"
#include "network/command/profile.h"
#include "screens/platform/ad_popup.h"
#include "shared_ui/rewards/reward_popup.h"
#include "shell/overlay/loading_indicator.h"
#include "state/platform/ad_control.h"
#include "state/platform/login_bonus.h"
#include "wire/response_code.h"

namespace velmorine {

// The flags are static because the service owns the object, while the test needs to control it
// from outside.
struct Ads : host::RewardedAds {
    host::Async<bool> Watch() override {
        co_await host::Until([] { return isOver; });
        // Returns the old value and sets the flag, so the first call gives false and later ones
        // give true. As isOver stays set, a repeated advertisement ends at once.
        co_return std::exchange(isCompleted, true);
    }
    static inline bool isOver = false, isCompleted = false;  // the first advertisement is interrupted
};

TEST_F(EventsTest, AdvertisementsAndPartnersGiveLimitedRewards) {
    SceneControl::OpenScene(SCENE_TYPE::Lobby);
    ASSERT_TRUE(Reaches(SCENE_TYPE::Lobby));
    host::Service<host::RewardedAds>() = std::make_unique<Ads>();
    const int previousDiamonds = UserControl::Diamond();
    ASSERT_TRUE(Press("btnAd"));
    ASSERT_TRUE(WaitForPopup<ADPopup>());
    player.Run(5);
    // Looks the button up again each time, so no pointer is kept to an object that may be gone.
    const auto isReady = [this] { return player.scene.root.Find("btnOk")->Get<host::Button>()->usable; };
    EXPECT_FALSE(isReady()) << "the advertisement hasn't been watched yet";
    Ads::isOver = true;
    ASSERT_TRUE(Until(isReady));
    ASSERT_TRUE(Press("btnOk"));
    ASSERT_TRUE(WaitForPopup<RewardPopup>());
    ASSERT_TRUE(Press("btnOk"));
    EXPECT_EQ(UserControl::Diamond(), previousDiamonds + 3);
    EXPECT_FALSE(ADControl::IsADEnable(ADType::DIAMOND1));
    EXPECT_FALSE(player.Press("btnAd"));
    // The server must refuse a second reward of the same type as well as one of another type. The
    // diamonds are compared again below because a refusal must not change them.
    EXPECT_EQ(ValueOf(ADControl::ProvideAdminReward(ADType::DIAMOND1)), ResponseCode::AD_ALREADY_TAKE_REWARD);
    EXPECT_EQ(ValueOf(ADControl::ProvideAdminReward(ADType::DIAMOND2)), ResponseCode::AD_NOT_MATCH_TYPE);
    EXPECT_EQ(UserControl::Diamond(), previousDiamonds + 3);

    for (const bool isOkEnable : {true, false}) {
        ADPopup::Param param;
        param.isOkEnable = isOkEnable, param.isSetOn = [] { return false; };
        param.btnOkText = "OK", param.loadingText = "Loading", param.pointText = {" 1", " 2"};
        Popup* popup = Popup::Open(ADPopup::layout, param);
        player.Run(0.7);
        EXPECT_EQ(isReady(), isOkEnable);
        // After 0.7 seconds, the second of the two suffixes is shown: "Loading" and " 2" give
        // "Loading 2".
        EXPECT_EQ(popup->BtnOkString(), isOkEnable ? "OK" : "Loading 2");
        popup->Abort();
        player.Run(0.1);
    }

    // Exactly one bonus must be available today, because its code is read from index 0 below.
    ASSERT_EQ(TapjoyRewardDataWrapper::GetTodayList().size(), 1);
    host::Service<host::Offerwall>() = std::make_unique<host::Offerwall>();
    for (const bool isNew : {true, false}) {  // the second time, the server has already given the bonus
        // Makes the device forget the last bonus, so that the second round asks the server too and
        // gets a message instead of a reward.
        Preferences::SetInt("bonus_TapjoyLoginBonus_" + std::to_string(UserControl::ObjectId()), 0);
        ADControl::Open();
        const auto loadingIndicator =
            LoadingIndicator::KeepVisible();  // shown by the lobby while it waits for the bonus
        player.Run(2);
        const auto isTaken = TapJoyLoginBonusControl::ShowPlacement();
        ASSERT_TRUE(isNew ? WaitForPopup<RewardPopup>() != nullptr : WaitForPopup<MessagePopup>() != nullptr);
        // The result must stay open until the player has closed the popup.
        EXPECT_FALSE(isTaken.await_ready());
        ASSERT_TRUE(Press("btnOk"));
        EXPECT_TRUE(ValueOf(isTaken));
    }
    const int16_t code = TapjoyRewardDataWrapper::GetTodayList()[0];
    EXPECT_EQ(ValueOf(TapJoyLoginBonusControl::GetReward(code)), ResponseCode::REWARD_RECEIVED);
    // The next code doesn't belong to today. The sum is an int, so it is converted back to the
    // type of the code.
    EXPECT_EQ(ValueOf(TapJoyLoginBonusControl::GetReward(int16_t(code + 1))), ResponseCode::DATE_MISMATCH);

    host::Service<host::Offerwall>() = std::make_unique<NoPartners>();
    // Sets the clock back by five days, so the last reward now lies in the future. This must not
    // block the advertisement until that day comes again.
    RestartAfterDays(-5);
    EXPECT_TRUE(ADControl::IsADEnable(ADType::DIAMOND1)) << "the clock was ahead at the last reward";
    host::Service<host::RewardedAds>() = std::make_unique<host::RewardedAds>();
}

TEST_F(EventsTest, LobbyIsUsableAfterPartnerBonus) {
    host::Service<host::Offerwall>() = std::make_unique<host::Offerwall>();
    const std::string bonusTimeKey = "bonus_TapjoyLoginBonus_" + std::to_string(UserControl::ObjectId());
    Preferences::SetInt(bonusTimeKey, 0);  // as if the last bonus was long ago; there is none on a player's first day
    ADControl::Open();
    player.Run();
    LobbyScene::opensPopups = true;
    SceneControl::OpenScene(SCENE_TYPE::Lobby);
    EXPECT_TRUE(Until([&] {
        const Popup* popup = Popup::Focused();  // without a popup, Escape would ask whether to quit
        // Closes whatever popup is on top, with its OK button if it has one and otherwise with
        // Escape. The loop ends when the time of the bonus has been stored.
        if (popup && !popup->IsClosing() && !player.Press("btnOk")) player.PressKey(host::Key::Escape);
        player.Run(0.3);
        return Preferences::GetInt(bonusTimeKey) > 0;
    })) << log.lines;
    // Pressing a button of the lobby shows that nothing invisible still covers it.
    EXPECT_TRUE(Press("btnInventory"));
    EXPECT_TRUE(Reaches(SCENE_TYPE::Inventory)) << log.lines;
}

}
