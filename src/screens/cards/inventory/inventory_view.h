/*
 * Holds the panels and buttons of the inventory screen and offers the scene one method per layout.
 * The fields are references to views, which VisitFields exposes by name together with the two
 * event handlers. The scene fills a panel through its accessor and makes it visible through a
 * layout method. Presses that aren't tied to a panel travel the other way, as an EventType passed
 * to DoEvent.
 */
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

    /* The accessors dereference the fields without a check, so they can be used only after the
       fields have been set. */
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
    /* Each layout method activates one panel and deactivates the others. All but the top and main
       layouts keep the card list active next to it. */
    void ShowTopLayout(const std::string& title), ShowMainLayout(const std::string& title);
    void ShowCardSelectLayout(const std::string& title), ShowInfoLayout(const std::string& title);
    void ShowSellLayout(const std::string& title), ShowLevelupLayout(const std::string& title);
    void ShowUpgradeLayout(const std::string& title);
    void EnableSelectButton(bool isEnable);
    void OnShowLayout() override;
    void OnHideLayout() override;

    /* A visitor learns of a field or handler only from this list, so a new one needs an entry
       here. The strings are the names it is known by, and have to stay in step with whatever
       refers to them. */
    static void VisitFields(auto& visit) {
        using Self = InventoryView;
        SceneView::VisitFields(visit), visit("headlineView", &Self::headlineView), visit("topView", &Self::topView);
        visit("mainView", &Self::mainView), visit("cardSelectView", &Self::cardSelectView);
        visit("infoView", &Self::infoView), visit("sellView", &Self::sellView);
        visit("levelupView", &Self::levelupView), visit("upgradeView", &Self::upgradeView);
        visit("collectView", &Self::collectView), visit("leagueButtonView", &Self::leagueButtonView);
        visit("btnSortButtonObject", &Self::btnSortButtonObject), visit("btnBack", &Self::btnBack);
        /* Each event gets its own instance of the template, because a pointer to a member function
           can't carry an argument with it. */
        visit("OnHelp", &Self::RaiseEvent<EventType::Help>);
        visit("OnLeagueWeekly", &Self::RaiseEvent<EventType::LeagueWeekly>);
    }

private:
    template <EventType event> void RaiseEvent() { DoEvent(event); }
    /* A new panel needs a larger array and an entry in the definition. Without the entry,
       ShowLayout would never deactivate it, and it would stay visible over other states. */
    std::array<View*, 8> Panels() const;
    void ShowLayout(const std::string& title, View& shownPanel, bool showsCardList);
    /* Three bools in a row are easy to swap in a call: equip sort, then automatic choice, then the
       sell button. */
    void ShowPanelWithCards(const std::string& title, View& panel, bool isEquipSort, bool isAutoEquip, bool canSell);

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
    /* Both are switched directly by Show, Hide and the layout methods, since they aren't part of
       Panels(). */
    Ref<ExpandButton> btnSortButtonObject, btnBack;
};

}
