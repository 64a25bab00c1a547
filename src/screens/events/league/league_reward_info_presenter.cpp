/*
 * Shows the reward list of the weekly or event league as one tab per tier. `Run` first loads the
 * reward icons, then describes the tabs and hands the popup a callback that builds a tab's groups
 * from the reward tables. The same `isEvent` flag picks the icon list, the reward table and the
 * layout, so these stay in step.
 */
#include "basic/locale_control.h"
#include "basic/tunables/view.h"
#include "masterdata/preload_control.h"
#include "screens/events/league/league_weekly_reward_presenter.h"
#include "screens/events/shared/reward_info_popup.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/overlay/toast.h"
#include "state/events/league_tables.h"
#include "state/events/league_weekly_control.h"

namespace velmorine {
namespace {

constexpr int classesPerTier = 3, tierCount = 5;  // each tier has three classes, such as Bronze 1 to 3

// Lists the rewards of a league class, with one row for each range of places.
RewardInfoPopup::Group MakeClassRewardGroup(const LeagueClass& leagueClass, bool isEvent) {
    RewardInfoPopup::Group group{LeagueView::Param{leagueClass.Code(), leagueClass.ClassName(), leagueClass.ClassColor},
                                 {}};
    const auto& myLeague = LeagueWeeklyControl::League;
    // Stays null unless the player's own league class is the one being listed, so no row of
    // another class is marked as the player's.
    const Ranking* myRanking =
        myLeague && int(myLeague->LeagueClass) == leagueClass.Code() ? myLeague->MyRanking() : nullptr;
    const auto rankRewards = isEvent ? EventLeagueWeeklyRewardDataWrapper::GetClassList(leagueClass.Code())
                                     : LeagueWeeklyRewardDataWrapper::GetClassList(leagueClass.Code());
    for (size_t i = 0; i < rankRewards.size(); ++i) {
        auto& row = group.rows.emplace_back();
        row.gradeFrom = rankRewards[i]->Grade();
        // A row ends just before the next row's first grade, so the table must be sorted by
        // ascending grade. With neighbouring grades 3 and 6, the first row covers 3 to 5. The last
        // row has no successor and runs to `MaxCount - 1`.
        row.gradeTo = i + 1 < rankRewards.size() ? rankRewards[i + 1]->Grade() - 1 : LeagueWeeklyControl::MaxCount - 1;
        row.isMe = myRanking && row.gradeFrom <= myRanking->Rank && myRanking->Rank <= row.gradeTo;
        const auto iconPaths = rankRewards[i]->IconDownloadPaths();
        // Missing icons are skipped, but `itemIndex` still advances, which keeps each icon paired
        // with the count from its own slot.
        for (size_t itemIndex = 0; itemIndex < iconPaths.size(); ++itemIndex)
            if (iconPaths[itemIndex])
                row.rewards.push_back({iconPaths[itemIndex], rankRewards[i]->RewardCounts[itemIndex]});
    }
    return group;
}

std::vector<RewardInfoPopup::Group> MakeTierRewardGroups(int tier, bool isEvent) {
    std::vector<RewardInfoPopup::Group> groups;
    // Class codes run on from tier to tier: tier 2 covers codes 6, 7 and 8. A code without table
    // data adds no group.
    for (int classIndex = 0; classIndex < classesPerTier; ++classIndex)
        if (const LeagueClass* leagueClass =
                LeagueWeeklyInfoDataWrapper::GetData(int16_t(tier * classesPerTier + classIndex)))
            groups.push_back(MakeClassRewardGroup(*leagueClass, isEvent));
    return groups;
}

}

host::Routine LeagueRewardInfoPresenter::Run() {
    constexpr int firstTierTextId = 32010000, notOpenTextId = 20403176;
    constexpr auto preloadKey = "Product";
    using TouchEvent = RewardInfoPopup::TouchEvent;
    const bool isEvent = IsEvent();
    {
        // The inner block ends the indicator's lifetime once the textures are loaded, before the
        // popup is shown.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        for (const auto& iconPath : isEvent ? EventLeagueWeeklyRewardDataWrapper::ProductPathList()
                                            : LeagueWeeklyRewardDataWrapper::ProductPathList())
            PreloadControl::AddDownloadPath(preloadKey, iconPath);
        co_await PreloadControl::PreloadTexture(preloadKey);
    }
    RewardInfoPopup::Param param;
    param.title = LocaleControl::GetString(RewardInfoPopup::titleTextId);
    for (int tier = 0; tier < tierCount; ++tier) {
        // Tiers count from zero, so the two settings lock the fourth and fifth tabs. Title texts
        // have consecutive ids, from 32010000 to 32010004.
        const bool isLocked =
            (tier == 3 && ViewTunables::LeagueWeeklyClassLock4) || (tier == 4 && ViewTunables::LeagueWeeklyClassLock5);
        param.tabs.push_back({LocaleControl::GetString(firstTierTextId + tier), isLocked});
    }
    const auto& league = LeagueWeeklyControl::League;
    // Opens on the player's own tier, for example class 7 on tab 2, or on the first tab without a
    // league.
    param.selectedTap = league ? int(league->LeagueClass) / classesPerTier : 0;
    // Captures the flag by value, so the callback does not depend on this routine's locals.
    param.content = [isEvent](int tab) { return MakeTierRewardGroups(tab, isEvent); };
    co_await Show<RewardInfoPopup>(isEvent ? RewardInfoPopup::eventLeagueLayout : RewardInfoPopup::weeklyLeagueLayout,
                                   param, 0, [](RewardInfoPopup& popup) {
                                       popup.BindEvent(TouchEvent::ClickTabLock,
                                                       [] { Toast::Active(LocaleControl::GetString(notOpenTextId)); });
                                   });
    Close(true);
}

}
