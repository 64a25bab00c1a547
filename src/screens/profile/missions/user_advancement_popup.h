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
        bool isAnimation = false;  // whether to play the completion animation; false once the player has seen it
    };
    // Hides the mission if `param` is null. Returns whether the mission is completed.
    bool Refresh(const std::string& progressText, const Param* param);
    static void VisitFields(auto& visit) {
        using Self = UserAdvancementMissionView;
        View::VisitFields(visit), visit("progressBase", &Self::progressBase), visit("description", &Self::description);
        visit("number", &Self::number), visit("gaugeBackground", &Self::gaugeBackground);
        visit("gaugeBar", &Self::gaugeBar), visit("progress", &Self::progress);
        visit("completeAnim", &Self::completeAnim), visit("completeAlpha", &Self::completeAlpha);
    }

private:
    Ref<host::SceneObject> progressBase;
    Ref<FlowTitle> description;
    Ref<host::Text> number, progress;
    Ref<host::Image> gaugeBackground, gaugeBar;
    Ref<host::Clips> completeAnim;
    float completeAlpha = 0.5f;
};

// A player rank, shown as already reached, next or later.
class UserAdvancementStatusView : public View {
public:
    void Refresh(int index, int currentIndex, const std::string& starTitle, const std::string& levelRange);
    void SetLineToNextVisible(bool isVisible);
    static void VisitFields(auto& visit) {
        using Self = UserAdvancementStatusView;
        View::VisitFields(visit), visit("enabledColors", &Self::enabledColors),
            visit("disabledColors", &Self::disabledColors);
        visit("starSprites", &Self::starSprites), visit("afterSprites", &Self::afterSprites), visit("bar", &Self::bar);
        visit("barGradient", &Self::barGradient), visit("circle", &Self::circle), visit("level", &Self::level);
        visit("before", &Self::before), visit("now", &Self::now), visit("nowLine", &Self::nowLine);
        visit("nowStar", &Self::nowStar), visit("nowTitle", &Self::nowTitle), visit("after", &Self::after);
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
        using Self = UserAdvancementPopup;
        Popup::VisitFields(visit), visit("status", &Self::status), visit("statusCenterIndex", &Self::statusCenterIndex);
        visit("missionHeader", &Self::missionHeader), visit("missions", &Self::missions);
        visit("rewardHeader", &Self::rewardHeader), visit("rewardProduct", &Self::rewardProduct);
        visit("btnImmediately", &Self::btnImmediately), visit("OnImmediately", &Self::OnImmediately);
        visit("OnHelp", &Self::OnHelp);
    }

private:
    void OnRefresh() override;
    bool OnClickOverride(host::SceneObject* clicked) override;
    void OnImmediately() { DoEvent(EventType::Immediately); }
    void OnHelp() { DoEvent(EventType::Help); }
    void RefreshStatus(), RefreshMissions(), RefreshReward();

    std::vector<Ref<UserAdvancementStatusView>> status;  // the displayed ranks, from left to right
    int statusCenterIndex = 3;                           // preferred position of the next rank in `status`
    std::vector<Ref<UserAdvancementMissionView>> missions;
    Ref<host::Text> missionHeader, rewardHeader;
    Ref<ProductView> rewardProduct;
    Ref<ExpandButton> btnImmediately;
    bool isAllComplete = false;
};

}
