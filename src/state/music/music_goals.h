#pragma once
#include "engine_ext/remote/download_path.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/music.h"
#include "records/enums.h"

#include <array>

namespace velmorine {

enum class MusicGoalCellType { Level1, Level2, Level3, Level4 };

// A song's goals at one difficulty: four levels each for score, number of clears and combo.
struct MusicGoal {
    explicit MusicGoal(const MusicGoalData& data);
    const MusicGoalData& data;

    struct Goal {
        int Value = 0;
        ItemCategory Reward{};
        IconCode RewardIcon = -1;
        int RewardQuantity = 0;
        WWWFile::DownloadPath RewardIconImagePath() const;  // empty if the reward has no icon
    };
    using GoalLevels = std::array<Goal, 4>;
    Goal ScoreReached(MusicGoalCellType level) const { return GetGoal(scoreGoals_, level); }
    Goal ClearCount(MusicGoalCellType level) const { return GetGoal(clearGoals_, level); }
    Goal ComboReached(MusicGoalCellType level) const { return GetGoal(comboGoals_, level); }
    // For each level, the reward icons of the score, combo and clear goals, in this order.
    std::vector<WWWFile::DownloadPath> IconImagePathList() const;

private:
    static Goal GetGoal(const GoalLevels& goals, MusicGoalCellType level) {
        return size_t(level) < goals.size() ? goals[size_t(level)] : Goal();
    }
    GoalLevels scoreGoals_, clearGoals_, comboGoals_;
};

class MusicGoalDataWrapper : public TableView<MusicGoalData, MusicGoal> {};

}
