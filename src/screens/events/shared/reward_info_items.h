#pragma once
#include "engine_ext/remote/www_file.h"
#include "engine_ext/widgets/sprites_component.h"
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "shell/view.h"

namespace velmorine {

// A row of a table of rewards: the places that it is for, and what they get. More than it has room for pass by in a
// ring.
class RewardInfoItems : public View {
public:
    struct Reward {
        WWWFile::DownloadPath icon;
        int64_t value = 0;  // 0: only the icon shows
    };
    struct Param {
        int gradeFrom = 0, gradeTo = 0;  // the places, from 0; gradeTo below 0: all from there on
        bool isMe = false;               // the player's own
        std::vector<Reward> rewards;
        int index = 0;  // of the row: every other one has an end line

        // Of a RankRewards. rank: the player's, from 1; below that, he has none.
        static Param Of(const auto& range, int rank) {
            Param row{range.GradeFrom(), range.GradeTo(), rank > 0 && range.Holds(rank), {}};
            const auto icons = range.IconDownloadPaths();
            for (size_t i = 0; i < icons.size() && int(i) < range.ItemCount(); ++i)
                row.rewards.push_back({icons[i], range.RewardCounts[i]});
            return row;
        }
    };
    void Refresh(const Param& param);
    bool IsDone() const override {  // all icons have loaded, or failed to, or it isn't seen
        return !object().active() || !loading_ || *loading_ == 0;
    }
    void Update() override;

    static void Fields(auto& f) {
        using T = RewardInfoItems;
        View::Fields(f), f("rankBase", &T::rankBase), f("lights", &T::lights), f("rankSprites", &T::rankSprites);
        f("rankImage", &T::rankImage), f("rankText", &T::rankText), f("rewardItems", &T::rewardItems);
        f("rewardIcons", &T::rewardIcons), f("rewardValues", &T::rewardValues);
        f("startPositionX", &T::startPositionX), f("itemDistance", &T::itemDistance), f("fWaitTime", &T::fWaitTime);
        f("fMoveSpeed", &T::fMoveSpeed), f("LoopAmount", &T::LoopAmount);
        f("moveDirection", &T::moveDirection), f("endLine", &T::endLine, true);
    }

private:
    void ShowPlace(const Param& param);
    void ShowReward(size_t slot, const Reward& reward);

    std::vector<Ref<host::SceneObject>> rankBase, lights;  // of the first place, the medals and the numbers
    Ref<SpritesComponent> rankSprites;                     // the medals, by place
    Ref<host::Image> rankImage;
    Ref<host::SceneObject> endLine;
    Ref<host::Text> rankText;
    std::vector<Ref<host::SceneObject>> rewardItems;
    std::vector<Ref<host::RawImage>> rewardIcons;
    std::vector<Ref<host::Text>> rewardValues;
    float startPositionX = 0, itemDistance = 76;  // of the slots
    float fWaitTime = 2, fMoveSpeed = 30;         // seconds before they pass by, and how fast they do
    host::Vec2 moveDirection{-1, 0};              // and where to
    int LoopAmount = 3;                           // so many can be seen at once
    size_t itemCount_ = 0;
    std::shared_ptr<int> loading_;  // icons
    float time_ = 0;
};

}
