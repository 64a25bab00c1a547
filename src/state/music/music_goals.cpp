#include "state/music/music_goals.h"

#include "masterdata/asset_control.h"
#include "masterdata/tables/extra_resources.h"
#include "records/growth/song_goals.h"

namespace velmorine {

MusicGoal::MusicGoal(const MusicGoalData& data) : data(data) {
    const auto allGoals = song_goals::GoalsOf(data);
    for (auto [goals, goalType] :
         {std::pair(&scoreGoals_, song_goals::Score), std::pair(&clearGoals_, song_goals::Clear),
          std::pair(&comboGoals_, song_goals::Combo)})
        for (size_t level = 0; level < goals->size(); ++level) {
            const song_goals::Goal& goal = allGoals[goalType][level];
            (*goals)[level] = {goal.value, AssetControl::GetItemCategory(goal.reward), goal.icon, goal.quantity};
        }
}

WWWFile::DownloadPath MusicGoal::Goal::RewardIconImagePath() const {
    const ExtraResource* icon = ExtraResourceDataWrapper::GetData(RewardIcon);
    return icon && icon->IsIcon() ? icon->DownloadPath : WWWFile::DownloadPath();
}

std::vector<WWWFile::DownloadPath> MusicGoal::IconImagePathList() const {
    std::vector<WWWFile::DownloadPath> iconPaths;
    for (size_t level = 0; level < scoreGoals_.size(); ++level)
        for (const GoalLevels* goals : {&scoreGoals_, &comboGoals_, &clearGoals_})
            iconPaths.push_back((*goals)[level].RewardIconImagePath());
    return iconPaths;
}

}
