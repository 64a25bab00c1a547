#include "state/events/league_tables.h"

#include "basic/locale_control.h"
#include "shell/device_time.h"
#include "state/events/rank_rewards.h"

namespace velmorine {

LeagueClass::LeagueClass(const LeagueWeeklyInfoData& data)
    : data(data), ClassColor(EngineExtension::ToColor32(data.classColor).value_or(host::Color32())) {}

const std::string& LeagueClass::ClassName() const { return LocaleControl::GetString(data.className); }

const std::string& NpcDesign::Nickname() const { return LocaleControl::GetString(data.nickname); }

LeagueReward::LeagueReward(const LeagueWeeklyRewardData& data)
    : RewardItems(data.item), data(data), RewardCounts{data.rewardCount1, data.rewardCount2, data.rewardCount3} {}

std::array<WWWFile::DownloadPath, 3> LeagueReward::IconDownloadPaths() const {
    return RewardIcons<3>(RewardCounts, {data.icon1, data.icon2, data.icon3});
}

LeagueRewardLists::LeagueRewardLists(const std::deque<LeagueReward>& rows) {
    const DateTime now = DeviceTime();
    for (const LeagueReward& row : rows)
        if (row.IsEvent(now)) ofClass[row.LeagueClass()].push_back(&row);
}

std::vector<WWWFile::DownloadPath> LeagueRewardLists::Icons() const {
    List all;
    for (auto& [code, list] : ofClass) all.insert(all.end(), list.begin(), list.end());
    return AllRewardIcons(all);
}

}
