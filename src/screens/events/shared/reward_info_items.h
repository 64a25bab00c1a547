#pragma once
#include "engine_ext/remote/www_file.h"
#include "engine_ext/widgets/sprites_component.h"
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "shell/view.h"

namespace velmorine {

// A row in a reward table: a range of places and their rewards, which scroll if they don't all fit.
class RewardInfoItems : public View {
public:
    struct Reward {
        WWWFile::DownloadPath icon;
        int64_t value = 0;  // if 0, only the icon is shown
    };
    struct Param {
        int gradeFrom = 0, gradeTo = 0;  // zero-based range of places; open-ended if `gradeTo` is negative
        bool isMe = false;               // whether the player's place is in the range
        std::vector<Reward> rewards;
        int index = 0;  // index in its group; if the layout has an `endLine`, only rows with an even index show it

        // Creates the row for `rankRewards`, which must be a RankRewards. `rank` is the player's rank, or below 1 if
        // they are unranked.
        static Param From(const auto& rankRewards, int rank) {
            Param row{rankRewards.GradeFrom(), rankRewards.GradeTo(), rank > 0 && rankRewards.IncludesRank(rank), {}};
            const auto iconPaths = rankRewards.IconDownloadPaths();
            for (size_t i = 0; i < iconPaths.size() && int(i) < rankRewards.ItemCount(); ++i)
                row.rewards.push_back({iconPaths[i], rankRewards.RewardCounts[i]});
            return row;
        }
    };
    void Refresh(const Param& param);
    bool IsDone() const override {  // true if the row is hidden or no icons are loading
        return !object().isActive() || !loadingIconCount_ || *loadingIconCount_ == 0;
    }
    void Update() override;

    static void VisitFields(auto& visit) {
        using Self = RewardInfoItems;
        View::VisitFields(visit), visit("rankBase", &Self::rankBase), visit("lights", &Self::lights),
            visit("rankSprites", &Self::rankSprites);
        visit("rankImage", &Self::rankImage), visit("rankText", &Self::rankText);
        visit("rewardItems", &Self::rewardItems), visit("rewardIcons", &Self::rewardIcons);
        visit("rewardValues", &Self::rewardValues), visit("startPositionX", &Self::startPositionX);
        visit("itemDistance", &Self::itemDistance), visit("fWaitTime", &Self::fWaitTime);
        visit("fMoveSpeed", &Self::fMoveSpeed), visit("LoopAmount", &Self::LoopAmount);
        visit("moveDirection", &Self::moveDirection), visit("endLine", &Self::endLine, true);
    }

private:
    void ShowRank(const Param& param);
    void ShowReward(size_t slot, const Reward& reward);

    std::vector<Ref<host::SceneObject>> rankBase, lights;  // one each for rank 1, ranks 2 and 3, and other rows
    Ref<SpritesComponent> rankSprites;                     // medals, indexed by zero-based place
    Ref<host::Image> rankImage;
    Ref<host::SceneObject> endLine;
    Ref<host::Text> rankText;
    std::vector<Ref<host::SceneObject>> rewardItems;
    std::vector<Ref<host::RawImage>> rewardIcons;
    std::vector<Ref<host::Text>> rewardValues;
    float startPositionX = 0, itemDistance = 76;  // x of the first reward; distance between rewards
    float fWaitTime = 2, fMoveSpeed = 30;         // seconds before scrolling starts; units per second
    host::Vec2 moveDirection{-1, 0};              // scrolling direction
    int LoopAmount = 3;                           // maximum number of rewards shown without scrolling
    size_t itemCount_ = 0;
    std::shared_ptr<int> loadingIconCount_;  // number of icons that are still loading
    float secondsSinceRefresh_ = 0;
};

}
