#pragma once
#include "engine_ext/widgets/flow_title.h"
#include "host/canvas/list.h"
#include "shared_ui/rewards/product_view.h"
#include "shell/popup/popup.h"

namespace velmorine {

// A goal with its progress and reward: an achievement, a daily or beginner's mission, or an event reward.
class AchievementCellView : public View {
public:
    struct Param {
        int type = 0;  // icon index
        std::string name, description;
        int64_t value = 0, valueMax = 0;
        ProductView::Param productParam;
        std::string btnReceiveString;
        // The reward has been claimed if `isCompleted` is true. Otherwise, it can be claimed if `isReceive` is true.
        bool isReceive = false, isCompleted = false;
        bool isAnimation = false;       // plays an animation if `isCompleted` is true
        std::string btnShortcutString;  // label of the button that leads to the task; hidden if empty
        std::string expHeader;
        int exp = 0;                 // experience shown next to the reward; hidden if 0
        int64_t optionalIndex = -1;  // sent with the row's events instead of the row index, unless negative
    };
    void SetData(const Param& param);
    static void VisitFields(auto& visit) {
        using Self = AchievementCellView;
        View::VisitFields(visit), visit("icon", &Self::icon), visit("iconSprites", &Self::iconSprites),
            visit("title", &Self::title);
        visit("description", &Self::description), visit("gaugeBar", &Self::gaugeBar), visit("number", &Self::number);
        visit("rewardProduct", &Self::rewardProduct), visit("btnReceive", &Self::btnReceive);
        visit("btnShortcut", &Self::btnShortcut), visit("receiveAnim", &Self::receiveAnim);
        visit("completeAnim", &Self::completeAnim), visit("expHeader", &Self::expHeader), visit("exp", &Self::exp);
    }
    Ref<ExpandButton> btnReceive, btnShortcut;

private:
    void FitNumberWidth();
    Ref<host::Image> icon, gaugeBar;
    Ref<SpritesComponent> iconSprites;
    Ref<FlowTitle> title, description;
    Ref<host::Text> number, expHeader, exp;
    Ref<ProductView> rewardProduct;
    Ref<host::SceneObject> receiveAnim;
    Ref<host::Clips> completeAnim;
};

// Lists goals and lets the player claim their rewards.
class AchievementPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Achievement";
    enum class EventType { Button };  // carries `optionalIndex` or, if that is negative, the row index
    struct Param : Popup::Param {
        std::vector<AchievementCellView::Param> cellParams;
    };
    using Popup::Refresh;
    void Refresh(std::vector<AchievementCellView::Param> cellParams);
    static void VisitFields(auto& visit) { Popup::VisitFields(visit), visit("list", &AchievementPopup::list); }

protected:
    void OnRefresh() override;

private:
    Ref<host::List> list;
};

}
