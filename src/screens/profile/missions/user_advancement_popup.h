#pragma once
#include "engine_ext/widgets/flow_title.h"
#include "shared_ui/rewards/product_view.h"
#include "shell/popup/popup.h"

namespace velmorine {

// One of the missions for reaching the next rank.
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
    static void VisitFields(auto& visit) {
        using T = UserAdvancementMissionView;
        View::VisitFields(visit), visit("progressBase", &T::progressBase), visit("description", &T::description);
        visit("number", &T::number), visit("gaugeBackground", &T::gaugeBackground), visit("gaugeBar", &T::gaugeBar);
        visit("progress", &T::progress), visit("completeAnim", &T::completeAnim),
            visit("completeAlpha", &T::completeAlpha);
    }

private:
    Ref<host::SceneObject> progressBase;
    Ref<FlowTitle> description;
    Ref<host::Text> number, progress;
    Ref<host::Image> gaugeBackground, gaugeBar;
    Ref<host::Clips> completeAnim;
    float completeAlpha = 0.5f;
};

// One of the player ranks, shown as already reached, next or later.
class UserAdvancementStatusView : public View {
public:
    void Refresh(int index, int currentIndex, const std::string& starTitle, const std::string& levelRange);
    void ShowLineToNext(bool isShown);  // shows or hides the line to the next rank
    static void VisitFields(auto& visit) {
        using T = UserAdvancementStatusView;
        View::VisitFields(visit), visit("enabledColors", &T::enabledColors),
            visit("disabledColors", &T::disabledColors);
        visit("starSprites", &T::starSprites), visit("afterSprites", &T::afterSprites), visit("bar", &T::bar);
        visit("barGradient", &T::barGradient), visit("circle", &T::circle), visit("level", &T::level);
        visit("before", &T::before), visit("now", &T::now), visit("nowLine", &T::nowLine),
            visit("nowStar", &T::nowStar);
        visit("nowTitle", &T::nowTitle), visit("after", &T::after);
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
    static void VisitFields(auto& visit) {
        using T = UserAdvancementPopup;
        Popup::VisitFields(visit), visit("status", &T::status), visit("statusCenterIndex", &T::statusCenterIndex);
        visit("missionHeader", &T::missionHeader), visit("missions", &T::missions),
            visit("rewardHeader", &T::rewardHeader);
        visit("rewardProduct", &T::rewardProduct), visit("btnImmediately", &T::btnImmediately);
        visit("OnImmediately", &T::OnImmediately), visit("OnHelp", &T::OnHelp);
    }

private:
    void OnRefresh() override;
    bool OnClickOverride(host::SceneObject* clicked) override;
    void OnImmediately() { DoEvent(EventType::Immediately); }
    void OnHelp() { DoEvent(EventType::Help); }
    void RefreshStatus(), RefreshMissions(), RefreshReward();

    std::vector<Ref<UserAdvancementStatusView>> status;  // the displayed ranks, from left to right
    int statusCenterIndex = 3;                           // index of the next rank in `status`, if possible
    std::vector<Ref<UserAdvancementMissionView>> missions;
    Ref<host::Text> missionHeader, rewardHeader;
    Ref<ProductView> rewardProduct;
    Ref<ExpandButton> btnImmediately;
    bool isAllComplete = false;
};

}
