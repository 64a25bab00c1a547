/*
 * Tests the views that list rewards and ranks, without playing the game: layouts are loaded into a
 * scene, filled through Refresh or a Param, and inspected after some frames. The expected texts,
 * positions and list cells follow from the data passed in. Layouts refer to views by registered
 * names, so the views have to be registered before a layout is loaded.
 */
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
    // Must stay the first member: members are initialised in order of declaration, and loading the
    // row needs the registered views.
    bool isRegistered = (RegisterEventViews(), true);
    host::SceneObject& row = player.scene.root.AddChild(host::LoadLayout("events/shared/reward_items"));
    RewardInfoItems& items = *row.Get<RewardInfoItems>();
};

TEST_F(RewardInfoTest, ShowsRangeOfRanks) {
    const struct {
        // Both ends count from zero, so 2 to 9 reads as 3 to 10. A gradeTo of -1 leaves the end
        // open, and a single space takes the place of the last number.
        int from, to;
        const char* text;  // empty: a medal is shown instead
    } cases[] = {{0, 0, ""}, {1, 1, ""}, {3, 3, "4"}, {2, 9, "3\n~\n10"}, {50, -1, "51\n~\n "}};
    for (auto& testCase : cases) {
        items.Refresh({.gradeFrom = testCase.from, .gradeTo = testCase.to});
        player.Run();
        EXPECT_EQ(player.Read("rankText"), testCase.text);
    }
}

TEST_F(RewardInfoTest, ScrollsInLoopIfRewardsDoNotFit) {
    const auto getPositions = [&] {
        std::vector<float> x;
        for (auto& slot : row.Find("rewardItems[0]")->parent()->children()) x.push_back(slot->box.pos.x);
        // Slots that have looped round break the order of the children, so the positions are
        // sorted before gaps are compared.
        std::ranges::sort(x);
        return x;
    };
    items.Refresh({.rewards = std::vector<RewardInfoItems::Reward>(6)});  // missing icons don't delay the row
    player.Run(0.5);
    EXPECT_TRUE(items.IsDone());
    const auto initialPositions = getPositions();
    player.Run(300);
    const auto finalPositions = getPositions();
    EXPECT_NE(initialPositions, finalPositions);
    for (int i = 1, gaps = 0; i < 6; ++i) {  // the gap between the last reward and the first is wider
        const float distance = finalPositions[size_t(i)] - finalPositions[size_t(i) - 1],
                    normalDistance = initialPositions[1] - initialPositions[0];
        // If neighbours are 60 apart, the seam of the loop is 120 wide and the threshold is 90,
        // halfway between. At most one gap may exceed it, and none does while the seam lies
        // outside the sorted slots.
        if (distance > normalDistance * 1.5f) EXPECT_LE(++gaps, 1);
        EXPECT_NEAR(distance, distance > normalDistance * 1.5f ? 2 * normalDistance : normalDistance, 0.1f);
    }
}

TEST_F(RewardInfoTest, EverySecondRowHasEndLine) {
    const std::string folder = host::layoutFolder + "events/shared/",
                      layout = FileControl::ReadAllText(folder + "reward_items.xml").value(),
                      slot = FileControl::ReadAllText(folder + "reward_slot.xml").value();
    const host::OwnLayouts ownLayouts;
    ownLayouts.Write("reward_slot", slot);
    // Cuts the layout before its last closing tag, then adds the line and the tag, so the rest
    // equals the real row.
    ownLayouts.Write("row",
                     layout.substr(0, layout.rfind("</")) + R"(<Box bind="endLine" size="2,60"/></RewardInfoItems>)");
    host::SceneObject& rowWithEndLine = player.scene.root.AddChild(host::LoadLayout("row"));
    for (int i = 0; i < 3; ++i) {
        rowWithEndLine.Get<RewardInfoItems>()->Refresh({.index = i});
        // Indexes 0 and 2 show the line, 1 hides it. The row is reused, so Refresh also has to
        // switch the line on again.
        EXPECT_EQ(rowWithEndLine.Find("endLine")->isSelfActive(), i % 2 == 0) << i;
    }
}

TEST_F(RewardInfoTest, ShowsRanksWithoutPlayer) {
    struct RecordingRow : RankingView {
        std::string refreshes;
        void OnRefresh(const Param& param) override {
            refreshes += param.nickname + std::to_string(param.ranking) + " ";
        }
    };
    // Takes the place of the normal view under the name that the layouts use, until the last line
    // registers the normal view again. The checks in between use EXPECT, which doesn't return
    // early and so can't skip that line.
    host::Register<RecordingRow>("RankingView");
    for (const char* layout : {"events/shared/ranking_row", "events/shared/ranking_top"}) {
        host::SceneObject& rowObject = player.scene.root.AddChild(host::LoadLayout(layout));
        auto& view = *rowObject.Get<RecordingRow>();
        view.Refresh({.ranking = 4, .nickname = "Hana", .score = "1,200", .isMe = true});
        player.Run();
        EXPECT_EQ(player.Read("score"), "1,200") << layout;
        view.Refresh({.ranking = 4, .isEntry = false});
        player.Run();
        EXPECT_EQ(player.Read("score"), "") << layout;
        EXPECT_TRUE(rowObject.Find("noEntry")->isActive());
        EXPECT_EQ(player.Read("rankingText"), "4");
        // OnRefresh also runs without an entry: "Hana" and 4, then an empty name and 4.
        EXPECT_EQ(view.refreshes, "Hana4 4 ");
        rowObject.Destroy();
        player.Run();
    }
    host::Register<RankingView>("RankingView");
}

TEST_F(RewardInfoTest, ScrollsToAnyRank) {
    RewardInfoPopup::Param param;
    param.content = [](int) {
        RewardInfoPopup::Group group;
        for (int i = 0; i < 40; ++i) group.rows.push_back({.gradeFrom = i, .gradeTo = i});
        return std::vector{group};
    };
    auto* popup = dynamic_cast<RewardInfoPopup*>(Popup::Open(RewardInfoPopup::rankingEventLayout, param));
    ASSERT_TRUE(popup);
    player.Run(1);
    const auto* list = popup->object().GetInChildren<host::List>();
    // 40 ranks in pairs make cells 0 to 19: index 31 is in cell 15, index 39 in cell 19. The cell
    // at the far end must be missing, which shows that the list has really moved.
    for (const int rankIndex : {31, 0, 39}) {
        popup->JumpToIndex(rankIndex);
        player.Run(0.1);
        EXPECT_TRUE(list->FindCell(rankIndex / 2)) << rankIndex << " with two ranks in each line";
        EXPECT_FALSE(list->FindCell(rankIndex < 20 ? 19 : 0)) << rankIndex;
    }
}

TEST_F(RewardInfoTest, OpensAtHeadingOfPlayersClass) {
    constexpr int rowsPerClass = 6;  // in three lines
    for (const int myClass : {0, 1}) {
        RewardInfoPopup::Param param;
        param.content = [myClass](int) {
            std::vector<RewardInfoPopup::Group> groups(3);
            for (auto& group : groups) group.heading.emplace(), group.rows.resize(rowsPerClass);
            // Marks the last row of the class, so a list that scrolled to the player instead of
            // the heading would fail.
            groups[size_t(myClass)].rows.back().isMe = true;
            return groups;
        };
        Popup* popup = Popup::Open(RewardInfoPopup::weeklyLeagueLayout, param);
        ASSERT_TRUE(popup);
        player.Run(1);
        const auto* list = popup->object().GetInChildren<host::List>();
        // The three groups are equally long, so class 1 starts at a third of the content.
        EXPECT_EQ(list->Position(), float(myClass) * list->ContentLength() / 3);
        popup->Close();
        player.Run(1);
    }
}

}
