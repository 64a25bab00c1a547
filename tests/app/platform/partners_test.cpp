#include "app/events/events_test.h"
#include "network/command/profile.h"
#include "screens/platform/ad_popup.h"
#include "shared_ui/rewards/reward_popup.h"
#include "state/platform/ad_control.h"
#include "state/platform/login_bonus.h"
#include "wire/response_code.h"

namespace velmorine {

TEST_F(EventsTest, AnAdvertisementBringsDiamondsOnceInAWhileAndPartnersABonusEachDay) {
    SceneControl::OpenScene(SCENE_TYPE::Lobby);
    ASSERT_TRUE(Reaches(SCENE_TYPE::Lobby));
    const int before = UserControl::Diamond();
    ASSERT_TRUE(Press("btnAd"));
    ASSERT_TRUE(Opened<ADPopup>());
    EXPECT_FALSE(player.Press("btnOk")) << "it was not watched yet";
    ASSERT_TRUE(Press("btnOk"));
    EXPECT_TRUE(Sees<RewardPopup>([] { return true; }));
    EXPECT_EQ(UserControl::Diamond(), before + 3);
    EXPECT_FALSE(ADControl::IsADEnable(ADType::DIAMOND1));
    EXPECT_FALSE(player.Press("btnAd"));

    ASSERT_EQ(TapjoyRewardDataWrapper::GetTodayList().size(), 1);
    TapJoyLoginBonusControl::ShowPlacement();
    EXPECT_TRUE(Sees<RewardPopup>([] { return true; }));
    const int16_t code = TapjoyRewardDataWrapper::GetTodayList()[0];
    EXPECT_EQ(ValueOf(TapJoyLoginBonusControl::GetReward(code)), ResponseCode::REWARD_RECEIVED);
    EXPECT_EQ(ValueOf(TapJoyLoginBonusControl::GetReward(int16_t(code + 1))), ResponseCode::DATE_MISMATCH);
}

}
