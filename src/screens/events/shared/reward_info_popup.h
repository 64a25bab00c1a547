#pragma once
#include "host/canvas/list.h"
#include "host/canvas/toggle.h"
#include "screens/events/shared/league_view.h"
#include "screens/events/shared/reward_info_items.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Lists the rewards for each place in a league or event and scrolls to those for the player's own place.
class RewardInfoPopup : public Popup, host::ListSource {
public:
    // Names of the popup's layouts. The marathon event also uses `rankingEventLayout`.
    static constexpr auto weeklyLeagueLayout = "Popup_League_RewardInfo",
                          eventLeagueLayout = "Popup_League_RewardInfo_Event";
    static constexpr auto rankingEventLayout = "Popup_Ranking_EventInfo";
    static constexpr int titleTextId = 20102052;

    struct Group {
        std::optional<LeagueView::Param> heading;
        std::vector<RewardInfoItems::Param> rows;
    };
    struct Tab {
        std::string name;
        bool isLocked = false;
    };
    struct Param : Popup::Param {
        std::vector<Tab> tabs;  // optional; without tabs, `content` is called with index 0
        int selectedTap = 0;
        std::function<std::vector<Group>(int tab)> content;
    };
    enum class TouchEvent { ClickTab, ClickTabLock };  // both carry the tab's index

    int SelectedTab() const { return selectedTab_; }
    void JumpToIndex(int index);  // in the next frame, scrolls to a row of the selected tab
    void Update() override;
    static void VisitFields(auto& visit) {
        using Self = RewardInfoPopup;
        Popup::VisitFields(visit), visit("tabsBase", &Self::tabsBase), visit("toggles", &Self::toggles),
            visit("tabLocks", &Self::tabLocks);
        visit("tabNames", &Self::tabNames), visit("lockNames", &Self::lockNames), visit("list", &Self::list);
        visit("scrollBottomBackground", &Self::scrollBottomBackground), visit("headerHeight", &Self::headerHeight);
        visit("rowHeight", &Self::rowHeight), visit("heights", &Self::heights);
        visit("OnClickTab", &Self::OnClickTab), visit("OnClickTabLock", &Self::OnClickTabLock);
    }

private:
    struct Line {  // a heading, or up to two reward rows side by side
        const LeagueView::Param* heading = nullptr;
        const RewardInfoItems::Param* rows[2] = {};
    };
    void OnPopupDidStart() override;
    void OnRefresh() override;
    void OnClickTab(host::Toggle& toggle);
    void OnClickTabLock(host::Button& button);
    void ShowTabs(const Param& param);
    void ScrollToReward(int index);

    int GetNumberOfCells(host::List&) override { return int(lines_.size()); }
    float GetCellViewSize(host::List&, int index) override { return lines_[index].heading ? headerHeight : rowHeight; }
    host::SceneObject* GetCellView(host::List& list, int index, int) override;

    Ref<host::SceneObject> tabsBase, scrollBottomBackground;
    std::vector<Ref<host::Toggle>> toggles;
    std::vector<Ref<host::Button>> tabLocks;  // for locked tabs, shown instead of their toggles
    std::vector<Ref<host::Text>> tabNames, lockNames;
    Ref<host::List> list;
    float headerHeight = 60, rowHeight = 72;
    host::Vec2 heights;  // list heights: `x` with tabs, `y` without
    std::vector<Group> groups_;
    std::vector<Line> lines_;             // the headings and reward rows of `groups_`
    std::vector<int> rewardLineIndices_;  // maps a reward row's index to the index of its line in `lines_`
    int selectedTab_ = 0;
};

// A line in the reward list, with up to two reward rows side by side.
class RewardInfoRow : public View {
public:
    std::vector<Ref<RewardInfoItems>> items;
    static void VisitFields(auto& visit) { View::VisitFields(visit), visit("items", &RewardInfoRow::items); }
};

}
