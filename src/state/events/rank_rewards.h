#pragma once
#include "foundation/time/term.h"
#include "masterdata/tables/extra_resources.h"
#include "records/asset/lists.h"

#include <algorithm>
#include <array>

namespace velmorine {

// Returns the icons for the items of a reward. Slots with a count of 0 stay empty.
template <size_t slotCount>
std::array<WWWFile::DownloadPath, slotCount> GetRewardIconPaths(
    const std::array<int, slotCount>& counts, const std::array<std::optional<IconCode>, slotCount>& iconCodes) {
    std::array<WWWFile::DownloadPath, slotCount> paths;
    for (size_t i = 0; i < slotCount; ++i)
        if (counts[i] > 0 && iconCodes[i]) paths[i] = ExtraResourceDataWrapper::GetPath(*iconCodes[i]);
    return paths;
}

// The icons of several rewards, without duplicates.
std::vector<WWWFile::DownloadPath> CollectRewardIconPaths(const auto& rewards) {
    std::vector<WWWFile::DownloadPath> iconPaths;
    for (const auto* reward : rewards)
        for (const auto& iconPath : reward->IconDownloadPaths())
            if (iconPath && !std::ranges::count(iconPaths, iconPath.Url(), &WWWFile::DownloadPath::Url))
                iconPaths.push_back(iconPath);
    return iconPaths;
}

// A table of rewards by rank. Opening it also collects the icons of the rewards in its display list. The icon table is
// already open by then, because the tables in masterdata/ are opened first.
template <class Row, class Reward> class RewardTable : public TableView<Row, Reward> {
    using Table = TableView<Row, Reward>;

public:
    static void Open() {
        Table::Open();
        iconPaths_ = CollectRewardIconPaths(Table::DisplayList());
    }
    // The icons of all rewards in the display list, without duplicates.
    static const std::vector<WWWFile::DownloadPath>& ProductPathList() { return iconPaths_; }

protected:
    // Returns the rewards in the display list for which `matches` is true.
    static std::vector<const Reward*> FindDisplayed(auto matches) {
        std::vector<const Reward*> rewards;
        std::ranges::copy_if(Table::DisplayList(), std::back_inserter(rewards), matches);
        return rewards;
    }

private:
    static inline std::vector<WWWFile::DownloadPath> iconPaths_;
};

// The reward for a range of ranks at the end of an event.
template <class Row> struct RankRewards : RewardItems {
    explicit RankRewards(const Row& data)
        : RewardItems(data.item),
          data(data),
          RewardCounts{data.rewardCount1.value_or(0), data.rewardCount2.value_or(0), data.rewardCount3.value_or(0),
                       data.rewardCount4.value_or(0), data.rewardCount5.value_or(0), data.rewardCount6.value_or(0)} {}
    const Row& data;
    const std::array<int, 6> RewardCounts;
    std::array<WWWFile::DownloadPath, 6> IconDownloadPaths() const {
        return GetRewardIconPaths<6>(RewardCounts, IconCodes());
    }
    // These functions return 0 or null if `slot` is out of range.
    int GetRewardCount(int slot) const { return slot >= 0 && slot < 6 ? RewardCounts[size_t(slot)] : 0; }
    const ExtraResource* GetExtraResourceData(int slot) const {
        const auto iconCode = slot >= 0 && slot < 6 ? IconCodes()[size_t(slot)] : std::nullopt;
        return iconCode ? ExtraResourceDataWrapper::GetData(*iconCode) : nullptr;
    }
    Term DisplayTerm() const { return {data.timeStartAt, data.timeEndAt, 0, 0}; }
    int GradeFrom() const { return data.gradeFrom; }  // first rank of the range, counted from 0
    int GradeTo() const { return data.gradeTo; }      // last rank of the range; negative if the range has no end
    // Whether the range includes `rank`, which counts from 1.
    bool IncludesRank(int rank) const { return GradeFrom() < rank && (GradeTo() < 0 || rank <= GradeTo() + 1); }

private:
    std::array<std::optional<IconCode>, 6> IconCodes() const {
        return {data.icon1, data.icon2, data.icon3, data.icon4, data.icon5, data.icon6};
    }
};

}
