#include "state/music/music_goals.h"

#include "masterdata/asset_control.h"
#include "masterdata/tables/extra_resources.h"

namespace velmorine {

static ItemCategory Kind(ItemCode item) { return AssetControl::GetItemCategory(item); }

MusicGoal::MusicGoal(const MusicGoalData& data)
    : data(data),
      score_{{{data.ScoreReached1, Kind(data.ScoreReached1Reward), data.ScoreReached1RewardIcon,
               data.ScoreReached1RewardQuantity},
              {data.ScoreReached2, Kind(data.ScoreReached2Reward), data.ScoreReached2RewardIcon,
               data.ScoreReached2RewardQuantity},
              {data.ScoreReached3, Kind(data.ScoreReached3Reward), data.ScoreReached3RewardIcon,
               data.ScoreReached3RewardQuantity},
              {data.ScoreReached4, Kind(data.ScoreReached4Reward), data.ScoreReached4RewardIcon,
               data.ScoreReached4RewardQuantity}}},
      clear_{
          {{data.ClearCount1, Kind(data.ClearCount1Reward), data.ClearCount1RewardIcon, data.ClearCount1RewardQuantity},
           {data.ClearCount2, Kind(data.ClearCount2Reward), data.ClearCount2RewardIcon, data.ClearCount2RewardQuantity},
           {data.ClearCount3, Kind(data.ClearCount3Reward), data.ClearCount3RewardIcon, data.ClearCount3RewardQuantity},
           {data.ClearCount4, Kind(data.ClearCount4Reward), data.ClearCount4RewardIcon,
            data.ClearCount4RewardQuantity}}},
      combo_{{{data.ComboReached1, Kind(data.ComboReached1Reward), data.ComboReached1RewardIcon,
               data.ComboReached1RewardQuantity},
              {data.ComboReached2, Kind(data.ComboReached2Reward), data.ComboReached2RewardIcon,
               data.ComboReached2RewardQuantity},
              {data.ComboReached3, Kind(data.ComboReached3Reward), data.ComboReached3RewardIcon,
               data.ComboReached3RewardQuantity},
              {data.ComboReached4, Kind(data.ComboReached4Reward), data.ComboReached4RewardIcon,
               data.ComboReached4RewardQuantity}}} {}

WWWFile::DownloadPath MusicGoal::Goal::RewardIconImagePath() const {
    const ExtraResource* icon = ExtraResourceDataWrapper::GetData(RewardIcon);
    return icon && icon->IsIcon() ? icon->DownloadPath : WWWFile::DownloadPath();
}

std::vector<WWWFile::DownloadPath> MusicGoal::IconImagePathList() const {
    std::vector<WWWFile::DownloadPath> icons;
    for (size_t level = 0; level < score_.size(); ++level)
        for (const Track* track : {&score_, &combo_, &clear_}) icons.push_back((*track)[level].RewardIconImagePath());
    return icons;
}

}
