#pragma once
#include "engine_ext/widgets/flow_title.h"
#include "shared_ui/rewards/product_view.h"
#include "shell/popup/popup.h"

namespace velmorine {

// A mission that the player must complete to reach the next rank.
class UserAdvancementMissionView : public View {
public:
    struct Param {
        std::string description;
        int64_t value = 0, valueMax = 0;
        bool isCompleted = false;
        bool isAnimation = false;  // whether to play the completion animation, which the player hasn't seen yet
    };
    // Hides the mission if `param` is null. Returns whether the mission is completed.
    bool Refresh(const std::string& progressText, const Param* param);
    static void Fields(auto& field) {
        using T = UserAdvancementMissionView;
        View::Fields(field), field("progressBase", &T::progressBase), field("description", &T::description);
        field("number", &T::number), field("gaugeBackground", &T::gaugeBackground), field("gaugeBar", &T::gaugeBar);
        field("progress", &T::progress), field("completeAnim", &T::completeAnim),
            field("completeAlpha", &T::completeAlpha);
    }

private:
    Ref<host::SceneObject> progressBase;
    Ref<FlowTitle> description;
    Ref<host::Text> number, progress;
    Ref<host::Image> gaugeBackground, gaugeBar;
    Ref<host::Clips> completeAnim;
    float completeAlpha = 0.5f;
};

// Shows one of the player ranks, as already reached, next, or later.
class UserAdvancementStatusView : public View {
public:
    void Refresh(int index, int currentIndex, const std::string& starTitle, const std::string& levels);
    void ShowLineToNext(bool isShown);  // shows or hides the line to the next rank
    static void Fields(auto& field) {
        using T = UserAdvancementStatusView;
        View::Fields(field), field("enabledColors", &T::enabledColors), field("disabledColors", &T::disabledColors);
        field("starSprites", &T::starSprites), field("afterSprites", &T::afterSprites), field("bar", &T::bar);
        field("barGradient", &T::barGradient), field("circle", &T::circle), field("level", &T::level);
        field("before", &T::before), field("now", &T::now), field("nowLine", &T::nowLine),
            field("nowStar", &T::nowStar);
        field("nowTitle", &T::nowTitle), field("after", &T::after);
    }

private:
    std::vector<host::Color> enabledColors, disabledColors;
    Ref<SpritesComponent> starSprites, afterSprites;  // `starSprites` is indexed by rank, `afterSprites` by rank colour
    Ref<host::Image> bar, barGradient;                // line to the next rank, blending both ranks' colours
    Ref<host::Image> circle, before, now, nowLine, nowStar, after;
    Ref<host::Text> level, nowTitle;
};

// Shows the next rank with its missions and reward.
class UserAdvancementPopup : public Popup {
public:
    static constexpr auto layout = "Popup_User_Advancement";
    enum class EventType { Reward, Immediately, Help };
    struct Param : Popup::Param {
        int starType = 0;  // index of the next rank
        std::string starTitle;
        std::vector<std::string> rangeList;  // each rank's range of levels
        std::string missionHeader, progressText;
        std::vector<UserAdvancementMissionView::Param> missionParams;
        std::string rewardHeader;
        ProductView::Param productParam;
        std::string btnImmediatelyText;
        int price = 0;  // price in diamonds for skipping the missions
    };
    static void Fields(auto& field) {
        using T = UserAdvancementPopup;
        Popup::Fields(field), field("status", &T::status), field("statusCenterIndex", &T::statusCenterIndex);
        field("missionHeader", &T::missionHeader), field("missions", &T::missions),
            field("rewardHeader", &T::rewardHeader);
        field("rewardProduct", &T::rewardProduct), field("btnImmediately", &T::btnImmediately);
        field("OnImmediately", &T::OnImmediately), field("OnHelp", &T::OnHelp);
    }

private:
    void OnRefresh() override;
    bool OnClickOverride(host::SceneObject* clicked) override;
    void OnImmediately() { DoEvent(EventType::Immediately); }
    void OnHelp() { DoEvent(EventType::Help); }
    void RefreshStatus(), RefreshMissions(), RefreshReward();

    std::vector<Ref<UserAdvancementStatusView>> status;  // the displayed ranks, from left to right
    int statusCenterIndex = 3;                           // position of the next rank, unless it is near either end
    std::vector<Ref<UserAdvancementMissionView>> missions;
    Ref<host::Text> missionHeader, rewardHeader;
    Ref<ProductView> rewardProduct;
    Ref<ExpandButton> btnImmediately;
    bool isAllComplete = false;
};

}
