#include "state/events/ranking_event_tables.h"

#include "masterdata/tables/extra_resources.h"
#include "shell/device_time.h"

#include <algorithm>

namespace velmorine {

RankingEventPrize::RankingEventPrize(const RankingEventRewardData& data)
    : data(data),
      rewardItems(ReadRewards(data.item)),
      RewardCounts{data.rewardCount1.value_or(0), data.rewardCount2.value_or(0), data.rewardCount3.value_or(0),
                   data.rewardCount4.value_or(0), data.rewardCount5.value_or(0), data.rewardCount6.value_or(0)} {}

std::array<WWWFile::DownloadPath, 6> RankingEventPrize::IconDownloadPaths() const {
    const std::optional<IconCode> icons[] = {data.icon1, data.icon2, data.icon3, data.icon4, data.icon5, data.icon6};
    std::array<WWWFile::DownloadPath, 6> paths;
    for (size_t i = 0; i < paths.size(); ++i)
        if (RewardCounts[i] > 0 && icons[i]) paths[i] = ExtraResourceDataWrapper::GetPath(*icons[i]);
    return paths;
}

using Wrapper = RankingEventRewardDataWrapper;

void Wrapper::Open() {
    TableView::Open();
    shown_.clear();
    const DateTime now = DeviceTime();
    for (const Data& row : Map())
        if (row.IsEvent(now)) shown_.push_back(&row);
}

std::vector<const Wrapper::Data*> Wrapper::GetDifficultList(Difficult difficult, int eventCode) {
    std::vector<const Data*> list;
    if (IsOpened())
        std::ranges::copy_if(shown_, std::back_inserter(list), [=](const Data* row) {
            return row->data.difficult == int(difficult) && row->data.rankingEventCode == eventCode;
        });
    return list;
}

std::vector<WWWFile::DownloadPath> Wrapper::ProductPathList() {
    std::vector<WWWFile::DownloadPath> icons;
    for (const Data* row : shown_)
        for (const auto& icon : row->IconDownloadPaths())
            if (icon && !std::ranges::count(icons, icon.Url(), &WWWFile::DownloadPath::Url)) icons.push_back(icon);
    return icons;
}

}
