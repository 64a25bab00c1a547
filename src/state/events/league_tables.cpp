#include "state/events/league_tables.h"

#include "basic/locale_control.h"
#include "masterdata/tables/extra_resources.h"
#include "shell/device_time.h"

#include <algorithm>

namespace velmorine {

LeagueClass::LeagueClass(const LeagueWeeklyInfoData& data)
    : data(data), ClassColor(EngineExtension::ToColor32(data.classColor)) {}

const std::string& LeagueClass::ClassName() const { return LocaleControl::GetString(data.className); }

const std::string& NpcDesign::Nickname() const { return LocaleControl::GetString(data.nickname); }

LeagueReward::LeagueReward(const LeagueWeeklyRewardData& data)
    : data(data),
      rewardItems(ReadRewards(data.item)),
      RewardCounts{data.rewardCount1, data.rewardCount2, data.rewardCount3} {}

std::array<WWWFile::DownloadPath, 3> LeagueReward::IconDownloadPaths() const {
    std::array<WWWFile::DownloadPath, 3> paths;
    const std::array icons{data.icon1, data.icon2, data.icon3};
    for (size_t i = 0; i < paths.size(); ++i)
        if (RewardCounts[i] > 0) paths[i] = ExtraResourceDataWrapper::GetPath(icons[i]);
    return paths;
}

LeagueRewardLists::LeagueRewardLists(const std::deque<LeagueReward>& rows) {
    const DateTime now = DeviceTime();
    for (const LeagueReward& row : rows)
        if (row.IsEvent(now)) ofClass[row.LeagueClass()].push_back(&row);
}

std::vector<WWWFile::DownloadPath> LeagueRewardLists::Icons() const {
    std::vector<WWWFile::DownloadPath> icons;
    for (auto& [code, list] : ofClass)
        for (const LeagueReward* row : list)
            for (const auto& icon : row->IconDownloadPaths())
                if (icon && !std::ranges::count(icons, icon.Url(), &WWWFile::DownloadPath::Url)) icons.push_back(icon);
    return icons;
}

}
