/*
 * Flattens groups of reward rows into list lines, where a heading takes a line of its own and rows
 * share lines in pairs. A refresh asks the content callback for the selected tab's groups,
 * rebuilds the lines and the map from rows to lines, reloads the list and scrolls to the player's
 * row. The lines point into `groups_`, so they must be rebuilt whenever the groups are replaced.
 * Clicking a tab stores its index and refreshes through the same path.
 */
#include "screens/events/shared/reward_info_popup.h"

#include <algorithm>

namespace velmorine {

void RewardInfoPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    // The inner max keeps the upper bound at 0 when there are no tabs, as std::clamp needs a valid
    // range. With three tabs, a requested index of 5 becomes 2.
    selectedTab_ = std::clamp(param.selectedTap, 0, std::max(int(param.tabs.size()) - 1, 0));
    ShowTabs(param);
    list->SetSource(this);
}

void RewardInfoPopup::ShowTabs(const Param& param) {
    tabsBase->SetActive(!param.tabs.empty());
    const float heightWithTabs = heights.x, heightWithoutTabs = heights.y;
    list->object().parent()->box.size.y = param.tabs.empty() ? heightWithoutTabs : heightWithTabs;
    for (size_t i = 0; i < toggles.size(); ++i) {
        const bool hasTab = i < param.tabs.size(), isLocked = hasTab && param.tabs[i].isLocked;
        toggles[i]->object().parent()->SetActive(hasTab);
        if (!hasTab) continue;
        toggles[i]->object().SetActive(!isLocked), tabLocks[i]->object().SetActive(isLocked);
        tabNames[i]->text = lockNames[i]->text = param.tabs[i].name;
        toggles[i]->SetWithoutNotifying(int(i) == selectedTab_);
    }
}

void RewardInfoPopup::OnRefresh() {
    Popup::OnRefresh();
    const auto& param = GetParam<Param>();
    groups_ = param.content ? param.content(selectedTab_) : std::vector<Group>();
    lines_.clear(), rewardLineIndices_.clear();
    int myRewardIndex = -1;
    for (Group& group : groups_) {
        if (group.heading) lines_.push_back({&*group.heading});
        for (size_t i = 0; i < group.rows.size(); ++i) {
            group.rows[i].index = int(i);
            if (i % 2 == 0) lines_.emplace_back();
            lines_.back().rows[i % 2] = &group.rows[i];
            if (group.rows[i].isMe) myRewardIndex = int(rewardLineIndices_.size());
            rewardLineIndices_.push_back(int(lines_.size()) - 1);
        }
    }
    list->Reload();
    ScrollToReward(myRewardIndex);
}

void RewardInfoPopup::JumpToIndex(int index) {
    // The values are passed as parameters because the coroutine's frame keeps those, while
    // captures would die with the temporary lambda at the first wait.
    Start([](RewardInfoPopup* self, int index) -> host::Routine {
        co_await host::NextFrame();
        self->ScrollToReward(index);
    }(this, index));
}

// Scrolls to the heading above the reward row if both fit into the view. Otherwise, centres the row.
void RewardInfoPopup::ScrollToReward(int rewardIndex) {
    if (rewardIndex < 0 || rewardIndex >= int(rewardLineIndices_.size())) return;
    const int line = rewardLineIndices_[size_t(rewardIndex)];
    int headingLine = line;
    while (headingLine > 0 && !lines_[size_t(headingLine)].heading) --headingLine;
    // The distance includes the row's own line. With a 60-unit heading and 72-unit rows, a row
    // three lines below its heading needs 60 + 3 * 72 = 276 units.
    const bool isHeadingInReach = lines_[size_t(headingLine)].heading &&
                                  headerHeight + rowHeight * float(line - headingLine) <= list->ViewLength();
    if (isHeadingInReach) list->JumpTo(headingLine);
    else list->JumpTo(line, {.viewAnchor = 0.5f, .cellAnchor = 0.5f});
}

host::SceneObject* RewardInfoPopup::GetCellView(host::List& list, int index, int) {
    const Line& line = lines_[index];
    host::SceneObject& cell = list.TakeCell(line.heading ? "events/shared/reward_header" : "events/shared/reward_row");
    if (line.heading) cell.Get<LeagueView>()->Refresh(*line.heading);
    else
        for (size_t i = 0; i < 2; ++i) {
            RewardInfoItems& items = *cell.Get<RewardInfoRow>()->items[i];
            // A group with an odd number of rows leaves the second slot of its last line null,
            // which hides that item.
            items.object().SetActive(line.rows[i]);
            if (line.rows[i]) items.Refresh(*line.rows[i]);
        }
    return &cell;
}

void RewardInfoPopup::OnClickTab(host::Toggle& toggle) {
    const int tabIndex = toggle.object().tag;
    // Skips toggles that were switched off and the tab that is already selected.
    if (!toggle.isOn() || tabIndex == selectedTab_) return;
    PlaySound(PopupSoundType::Select);
    selectedTab_ = tabIndex;
    Refresh();
    DoEvent(TouchEvent::ClickTab, {.number = double(tabIndex)});
}

void RewardInfoPopup::OnClickTabLock(host::Button& button) {
    PlaySound(PopupSoundType::Cancel);
    DoEvent(TouchEvent::ClickTabLock, {.number = double(button.object().tag)});
}

void RewardInfoPopup::Update() { scrollBottomBackground->SetActive(list->Position() < list->MaxPosition() - 1); }

}
