#include "foundation/file/file_control.h"
#include "host/layout/layout.h"
#include "screens/events/league/register.h"
#include "screens/events/shared/reward_info_popup.h"
#include "shared_ui/events/ranking_view.h"
#include "support/own_layouts.h"
#include "support/served_ui.h"

#include <algorithm>

namespace velmorine {

struct RewardInfoTest : ServedUiTest {
    bool isRegistered = (RegisterEventViews(), true);
    host::SceneObject& row = player.scene.root.AddChild(host::LoadLayout("events/shared/reward_items"));
    RewardInfoItems& items = *row.Get<RewardInfoItems>();
};

TEST_F(RewardInfoTest, ShowsRangeOfRanks) {
    const struct {
        int from, to;
        const char* text;  // empty: a medal is shown instead
    } cases[] = {{0, 0, ""}, {1, 1, ""}, {3, 3, "4"}, {2, 9, "3\n~\n10"}, {50, -1, "51\n~\n "}};
    for (auto& each : cases) {
        items.Refresh({.gradeFrom = each.from, .gradeTo = each.to});
        player.Run();
        EXPECT_EQ(player.Read("rankText"), each.text);
    }
}

TEST_F(RewardInfoTest, ScrollsInLoopIfRewardsDoNotFit) {
    const auto places = [&] {
        std::vector<float> x;
        for (auto& slot : row.Find("rewardItems[0]")->parent()->children()) x.push_back(slot->box.pos.x);
        std::ranges::sort(x);
        return x;
    };
    items.Refresh({.rewards = std::vector<RewardInfoItems::Reward>(6)});  // missing icons don't delay the row
    player.Run(0.5);
    EXPECT_TRUE(items.IsDone());
    const auto before = places();
    player.Run(300);
    const auto after = places();
    EXPECT_NE(before, after);
    for (int i = 1, gaps = 0; i < 6; ++i) {  // the gap between the last reward and the first is wider
        const float step = after[size_t(i)] - after[size_t(i) - 1], one = before[1] - before[0];
        if (step > one * 1.5f) EXPECT_LE(++gaps, 1);
        EXPECT_NEAR(step, step > one * 1.5f ? 2 * one : one, 0.1f);
    }
}

TEST_F(RewardInfoTest, EverySecondRowHasEndLine) {
    const std::string folder = host::layoutFolder + "events/shared/",
                      layout = FileControl::ReadAllText(folder + "reward_items.xml").value(),
                      slot = FileControl::ReadAllText(folder + "reward_slot.xml").value();
    const host::OwnLayouts own;
    own.Write("reward_slot", slot);
    own.Write("row", layout.substr(0, layout.rfind("</")) + R"(<Box bind="endLine" size="2,60"/></RewardInfoItems>)");
    host::SceneObject& lined = player.scene.root.AddChild(host::LoadLayout("row"));
    for (int i = 0; i < 3; ++i) {
        lined.Get<RewardInfoItems>()->Refresh({.index = i});
        EXPECT_EQ(lined.Find("endLine")->activeSelf(), i % 2 == 0) << i;
    }
}

TEST_F(RewardInfoTest, ShowsRanksWithoutPlayer) {
    struct TellingRow : RankingView {
        std::string told;
        void OnRefresh(const Param& param) override { told += param.nickname + std::to_string(param.ranking) + " "; }
    };
    host::Register<TellingRow>("RankingView");
    for (const char* layout : {"events/shared/ranking_row", "events/shared/ranking_top"}) {
        host::SceneObject& place = player.scene.root.AddChild(host::LoadLayout(layout));
        auto& view = *place.Get<TellingRow>();
        view.Refresh({.ranking = 4, .nickname = "Hana", .score = "1,200", .isMe = true});
        player.Run();
        EXPECT_EQ(player.Read("score"), "1,200") << layout;
        view.Refresh({.ranking = 4, .isEntry = false});
        player.Run();
        EXPECT_EQ(player.Read("score"), "") << layout;
        EXPECT_TRUE(place.Find("noEntry")->active());
        EXPECT_EQ(player.Read("rankingText"), "4");
        EXPECT_EQ(view.told, "Hana4 4 ");
        place.Destroy();
        player.Run();
    }
    host::Register<RankingView>("RankingView");
}

TEST_F(RewardInfoTest, ScrollsToAnyRank) {
    RewardInfoPopup::Param param;
    param.content = [](int) {
        RewardInfoPopup::Group places;
        for (int i = 0; i < 40; ++i) places.rows.push_back({.gradeFrom = i, .gradeTo = i});
        return std::vector{places};
    };
    auto* popup = dynamic_cast<RewardInfoPopup*>(Popup::Open(RewardInfoPopup::rankingEventLayout, param));
    ASSERT_TRUE(popup);
    player.Run(1);
    const auto* list = popup->object().GetInChildren<host::List>();
    for (const int place : {31, 0, 39}) {
        popup->JumpToIndex(place);
        player.Run(0.1);
        EXPECT_TRUE(list->FindCell(place / 2)) << place << " with two ranks in each line";
        EXPECT_FALSE(list->FindCell(place < 20 ? 19 : 0)) << place;
    }
}

}
