#pragma once
#include "engine_ext/widgets/flow_title.h"
#include "host/canvas/list.h"
#include "shared_ui/rewards/product_view.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Something to be reached, how far the player has come, and what it brings: an achievement, a mission of the day or for
// beginners, or a reward of an event.
class AchievementCellView : public View {
public:
    struct Param {
        int type = 0;  // of the icons
        std::string name, description;
        int64_t value = 0, valueMax = 0;
        ProductView::Param productParam;
        std::string btnReceiveString;
        bool isReceive = false, isCompleted = false;  // the reward can be had; it was
        bool isAnimation = false;                     // it was just now
        std::string btnShortcutString;  // until then, a button leads to where it is done. Without one, it only waits
        std::string expHeader;
        int exp = 0;                 // that comes with the reward
        int64_t optionalIndex = -1;  // what the row tells when it is touched; else its place
    };
    void SetData(const Param& param);
    static void Fields(auto& f) {
        using T = AchievementCellView;
        View::Fields(f), f("icon", &T::icon), f("iconSprites", &T::iconSprites), f("title", &T::title);
        f("description", &T::description), f("gaugeBar", &T::gaugeBar), f("number", &T::number);
        f("rewardProduct", &T::rewardProduct), f("btnReceive", &T::btnReceive), f("btnShortcut", &T::btnShortcut);
        f("receiveAnim", &T::receiveAnim), f("completeAnim", &T::completeAnim);
        f("expHeader", &T::expHeader), f("exp", &T::exp);
    }
    Ref<ExpandButton> btnReceive, btnShortcut;

private:
    void ShareLine();
    Ref<host::Image> icon, gaugeBar;
    Ref<SpritesComponent> iconSprites;
    Ref<FlowTitle> title, description;
    Ref<host::Text> number, expHeader, exp;
    Ref<ProductView> rewardProduct;
    Ref<host::SceneObject> receiveAnim;
    Ref<host::Clips> completeAnim;
};

// A list of them, from which rewards are taken.
class AchievementPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Achievement";
    enum class EventType { Button };  // with the number of the row
    struct Param : Popup::Param {
        std::vector<AchievementCellView::Param> cellParams;
    };
    using Popup::Refresh;
    void Refresh(std::vector<AchievementCellView::Param> cellParams);
    static void Fields(auto& f) { Popup::Fields(f), f("list", &AchievementPopup::list); }

protected:
    void OnRefresh() override;

private:
    Ref<host::List> list;
};

}
