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

    void Show() override;
    void Hide() override;
    void Initialize(const std::string& backText, const std::string& titleText, const std::string& sortText);
    void HideAll();
    void ShowTopLayout(const std::string& title), ShowMainLayout(const std::string& title);
    void ShowCardSelectLayout(const std::string& title), ShowInfoLayout(const std::string& title);
    void ShowSellLayout(const std::string& title), ShowLevelupLayout(const std::string& title);
    void ShowUpgradeLayout(const std::string& title);
    void EnableSelectButton(bool isEnable);
    void OnShowLayout() override;
    void OnHideLayout() override;

    static void Fields(auto& field) {
        using T = InventoryView;
        SceneView::Fields(field), field("headlineView", &T::headlineView), field("topView", &T::topView);
        field("mainView", &T::mainView), field("cardSelectView", &T::cardSelectView), field("infoView", &T::infoView);
        field("sellView", &T::sellView), field("levelupView", &T::levelupView), field("upgradeView", &T::upgradeView);
        field("collectView", &T::collectView), field("leagueButtonView", &T::leagueButtonView);
        field("btnSortButtonObject", &T::btnSortButtonObject), field("btnBack", &T::btnBack);
        field("OnHelp", &T::RaiseEvent<EventType::Help>),
            field("OnLeagueWeekly", &T::RaiseEvent<EventType::LeagueWeekly>);
    }

private:
    template <EventType event> void RaiseEvent() { DoEvent(event); }
    std::array<View*, 8> Panels() const;
    void ShowLayout(const std::string& title, View& panel, bool hasCards);
    void ShowPanelWithCards(const std::string& title, View& panel, bool isEquipSort, bool isAutoEquip, bool isSell);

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
