#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "screens/cards/inventory/inven_card_select_view.h"
#include "screens/cards/inventory/inven_collect_view.h"
#include "screens/cards/inventory/inven_info_view.h"
#include "screens/cards/inventory/inven_levelup_view.h"
#include "screens/cards/inventory/inven_main_view.h"
#include "screens/cards/inventory/inven_sell_view.h"
#include "screens/cards/inventory/inven_top_view.h"
#include "screens/cards/inventory/inven_upgrade_view.h"
#include "shared_ui/events/league_weekly_button_view.h"
#include "shell/overlay/headline_view.h"
#include "shell/scene/scene_view.h"

namespace velmorine {

// The inventory's screen: for each state its panels, under a headline.
class InventoryView : public SceneView {
public:
    enum class EventType { Help, LeagueWeekly };

    InvenTopView& TopView() const { return *topView; }
    InvenMainView& MainView() const { return *mainView; }
    InvenCardSelectView& CardSelectView() const { return *cardSelectView; }
    InvenInfoView& InfoView() const { return *infoView; }
    InvenSellView& SellView() const { return *sellView; }
    InvenLevelupView& LevelupView() const { return *levelupView; }
    InvenUpgradeView& UpgradeView() const { return *upgradeView; }
    InvenCollectView& CollectView() const { return *collectView; }
    LeagueWeeklyButtonView& LeagueButtonView() const { return *leagueButtonView; }

    void Initialize(const std::string& backText, const std::string& titleText, const std::string& sortText);
    void HideAll();
    void ShowTopLayout(const std::string& title), ShowMainLayout(const std::string& title);
    void ShowCardSelectLayout(const std::string& title), ShowInfoLayout(const std::string& title);
    void ShowSellLayout(const std::string& title), ShowLevelupLayout(const std::string& title);
    void ShowUpgradeLayout(const std::string& title);
    void EnableSelectButton(bool isEnable);
    void OnShowLayout(), OnHideLayout();

private:
    Ref<HeadlineView> headlineView;
    Ref<InvenTopView> topView;
    Ref<InvenMainView> mainView;
    Ref<InvenCardSelectView> cardSelectView;
    Ref<InvenInfoView> infoView;
    Ref<InvenSellView> sellView;
    Ref<InvenLevelupView> levelupView;
    Ref<InvenUpgradeView> upgradeView;
    Ref<InvenCollectView> collectView;
    Ref<LeagueWeeklyButtonView> leagueButtonView;
    Ref<ExpandButton> btnSortButtonObject, btnBack;
};

}
