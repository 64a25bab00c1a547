/*
 * Prepares values from the league tables for use: class colors, localized names, and the counts
 * and icons of rewards.
 */
#include "state/events/league_tables.h"

#include "basic/locale_control.h"

namespace velmorine {

LeagueClass::LeagueClass(const LeagueWeeklyInfoData& data)
    : data(data), ClassColor(EngineExtension::ToColor32(data.classColor).value_or(host::Color32())) {}

const std::string& LeagueClass::ClassName() const { return LocaleControl::GetString(data.className); }

const std::string& NpcDesign::Nickname() const { return LocaleControl::GetString(data.nickname); }

LeagueReward::LeagueReward(const LeagueWeeklyRewardData& data)
    : RewardItems(data.item), data(data), RewardCounts{data.rewardCount1, data.rewardCount2, data.rewardCount3} {}

std::array<WWWFile::DownloadPath, 3> LeagueReward::IconDownloadPaths() const {
    // Counts and icons are matched by position, so both must list the items in the same order.
    return GetRewardIconPaths<3>(RewardCounts, {data.icon1, data.icon2, data.icon3});
}

}
