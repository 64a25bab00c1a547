/*
 * Switches the inventory screen between its panels. The scene calls one of the Show...Layout
 * methods, and these end in ShowLayout, which sets the active state of all the panels at once, so
 * nothing is left over from the previous state. Panels with a card list go through
 * ShowPanelWithCards, which also adjusts the controls of that list. The headline and the two
 * buttons aren't in Panels() and are handled separately.
 */
#include "screens/cards/inventory/inventory_view.h"

namespace velmorine {

void InventoryView::Initialize(const std::string& backText, const std::string& titleText, const std::string& sortText) {
    Active();
    btnBack->SetText(backText), btnSortButtonObject->SetText(sortText);
    headlineView->SetHeadline(titleText, 0), headlineView->SetSubTitle({});
}

std::array<View*, 8> InventoryView::Panels() const {
    return {topView, mainView, cardSelectView, infoView, sellView, levelupView, upgradeView, collectView};
}

void InventoryView::Show() {
    SceneView::Show();
    // Shows all the panels together. A layout method has to follow to narrow them down to those of
    // one state.
    for (View* panel : Panels()) panel->Show();
    btnSortButtonObject->object().SetActive(false), btnBack->object().SetActive(true);
}

void InventoryView::Hide() {
    SceneView::Hide();
    for (View* panel : Panels()) panel->Hide();
    btnSortButtonObject->object().SetActive(false), btnBack->object().SetActive(false);
}

// Unlike Hide, leaves the Back button and the scene view itself as they are.
void InventoryView::HideAll() {
    for (View* panel : Panels()) panel->Inactive();
    btnSortButtonObject->object().SetActive(false);
}

// Shows `shownPanel` and, if `showsCardList` is true, the card list. Hides all other panels.
void InventoryView::ShowLayout(const std::string& title, View& shownPanel, bool showsCardList) {
    for (View* panel : Panels())
        panel->object().SetActive(panel == &shownPanel || (showsCardList && panel == collectView));
    // The sort button acts on the card list, so it comes and goes with it.
    btnSortButtonObject->object().SetActive(showsCardList);
    headlineView->SetHeadline(title, 0);
}

void InventoryView::ShowPanelWithCards(const std::string& title, View& panel, bool isEquipSort, bool isAutoEquip,
                                       bool canSell) {
    ShowLayout(title, panel, true);
    collectView->SetEquipSort(isEquipSort);
    // The two flags are opposites, so one of them is on at a time. Level-ups pass false and get
    // the second, while the other card panels get the first.
    collectView->SetRecommend(isAutoEquip, !isAutoEquip);
    collectView->EnableSellButton(canSell);
}

void InventoryView::ShowTopLayout(const std::string& title) { ShowLayout(title, *topView, false); }
void InventoryView::ShowMainLayout(const std::string& title) { ShowLayout(title, *mainView, false); }
void InventoryView::ShowCardSelectLayout(const std::string& title) {
    ShowPanelWithCards(title, *cardSelectView, true, true, true);
}
void InventoryView::ShowInfoLayout(const std::string& title) { ShowPanelWithCards(title, *infoView, true, true, true); }
void InventoryView::ShowSellLayout(const std::string& title) {
    // The one layout that turns off both the equip sort and the sell button.
    ShowPanelWithCards(title, *sellView, false, true, false);
}
void InventoryView::ShowLevelupLayout(const std::string& title) {
    ShowPanelWithCards(title, *levelupView, true, false, true);
}
void InventoryView::ShowUpgradeLayout(const std::string& title) {
    ShowPanelWithCards(title, *upgradeView, true, true, true);
}

// Changes whether the sort button can be used, not whether it is visible, which ShowLayout
// decides.
void InventoryView::EnableSelectButton(bool isEnable) { btnSortButtonObject->SetUsable(isEnable); }

void InventoryView::OnShowLayout() {
    SceneView::OnShowLayout();
    // Just these three panels take part in the layout transition, and an inactive one is skipped.
    // While the sell panel is shown, for example, none of them is called.
    if (infoView->object().isActive()) infoView->ShowLayout();
    if (levelupView->object().isActive()) levelupView->ShowLayout();
    if (upgradeView->object().isActive()) upgradeView->ShowLayout();
}

void InventoryView::OnHideLayout() {
    SceneView::OnHideLayout();
    if (infoView->object().isActive()) infoView->HideLayout();
    if (levelupView->object().isActive()) levelupView->HideLayout();
    if (upgradeView->object().isActive()) upgradeView->HideLayout();
}

}
