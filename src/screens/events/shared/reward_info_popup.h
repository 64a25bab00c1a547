#pragma once
#include "host/canvas/list.h"
#include "host/canvas/toggle.h"
#include "screens/events/shared/league_view.h"
#include "screens/events/shared/reward_info_items.h"
#include "shell/popup/popup.h"

namespace velmorine {

// What each place earns at the end, in two columns; with a tab for each league or difficulty, and with a heading over
// each class, where there are such. It opens where the player's own place is.
class RewardInfoPopup : public Popup, host::ListSource {
public:
    // Its layouts: they differ in their look alone. The last one is also the marathon's.
    static constexpr auto weeklyLeague = "Popup_League_RewardInfo", eventLeague = "Popup_League_RewardInfo_Event";
    static constexpr auto rankingEvent = "Popup_Ranking_EventInfo";

    struct Group {
        std::optional<LeagueView::Param> heading;
        std::vector<RewardInfoItems::Param> rows;
    };
    struct Tab {
        std::string name;
        bool isLocked = false;
    };
    struct Param : Popup::Param {
        std::vector<Tab> tabs;  // none: all that there is belongs to tab 0
        int selectedTap = 0;
        std::function<std::vector<Group>(int tab)> content;
    };
    enum class TouchEvent { ClickTab, ClickTabLock };  // with the tab

    int SelectedTab() const { return selectedTab_; }
    void JumpToIndex(int index);  // in the next frame, to that reward of the tab
    void Update() override;
    static void Fields(auto& f) {
        using T = RewardInfoPopup;
        Popup::Fields(f), f("tabsBase", &T::tabsBase), f("toggles", &T::toggles), f("tabLocks", &T::tabLocks);
        f("tabNames", &T::tabNames), f("lockNames", &T::lockNames), f("list", &T::list);
        f("scrollBottomBackground", &T::scrollBottomBackground), f("headerHeight", &T::headerHeight);
        f("rowHeight", &T::rowHeight), f("heights", &T::heights);
        f("OnClickTab", &T::OnClickTab), f("OnClickTabLock", &T::OnClickTabLock);
    }

private:
    struct Line {  // a heading, or two rows beside each other
        const LeagueView::Param* heading = nullptr;
        const RewardInfoItems::Param* rows[2] = {};
    };
    void OnPopupDidStart() override;
    void OnRefresh() override;
    void OnClickTab(host::Toggle& toggle);
    void OnClickTabLock(host::Button& button);
    void ShowTabs(const Param& param);
    void ScrollTo(int index);

    int GetNumberOfCells(host::List&) override { return int(lines_.size()); }
    float GetCellViewSize(host::List&, int index) override { return lines_[index].heading ? headerHeight : rowHeight; }
    host::SceneObject* GetCellView(host::List& list, int index, int) override;

    Ref<host::SceneObject> tabsBase, scrollBottomBackground;
    std::vector<Ref<host::Toggle>> toggles;
    std::vector<Ref<host::Button>> tabLocks;  // in place of those of tabs that are locked
    std::vector<Ref<host::Text>> tabNames, lockNames;
    Ref<host::List> list;
    float headerHeight = 60, rowHeight = 72;  // of the lines
    host::Vec2 heights;                       // of the list below the tabs, and without any
    std::vector<Group> content_;
    std::vector<Line> lines_;  // of content_
    std::vector<int> lineOf_;  // of each reward
    int selectedTab_ = 0;
};

// A line of it.
class RewardInfoRow : public View {
public:
    std::vector<Ref<RewardInfoItems>> items;
    static void Fields(auto& f) { View::Fields(f), f("items", &RewardInfoRow::items); }
};

}
