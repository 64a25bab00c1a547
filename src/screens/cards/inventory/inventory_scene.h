#pragma once
#include "foundation/event/subscription.h"
#include "screens/cards/inventory/inventory_view.h"
#include "shell/scene/scene.h"
#include "state/cards/inventory_control.h"

namespace velmorine {

// The player's cards: units, single cards, and what can be made of them. Each state has its panel, and a file of its
// own; the way back leads through the states that were visited.
class InventoryScene : public Scene {
public:
    using StateType = InventoryState;
    using StateTiedInfo = InventoryControl::StateTiedInfo;

private:
    // inventory_scene.cpp: its life, the way back, and the ways out
    void OnPreload(std::function<void()> callback) override;
    void OnOpen() override;
    void OnLayout() override;
    void OnBack() override;
    void OnClose() override;
    void BindViews();
    void SetStateTop();
    void Enter(StateType state);  // all that entering a state shares: the stack, and the sort button
    void OrderlyStateList();
    void ClearMaterialCards();
    void OpenHelp();  // the pages of this state, when it is first seen
    void OnAlbum(), OnShop(), OnHelp(), OnLeagueWeekly();
    host::Routine OnNumber();

    // inventory_cards.cpp: the list below the panels
    void UpdateDisplayCardList();
    void RefreshCardList(bool isReload, bool isRefreshScroller);
    void ShowCardCount();
    std::optional<InvenCardView::Param> GetCollectCardParam(int index) const;
    InvenCardView::Param GetMaterialCardParam(int index) const;  // a place of materialCards
    void OnCollectCard(int index), OnCollectLongTapInfo(int index);
    host::Routine OnShowSortPopup();
    void OnSortOrder(), OnSortGrade(), OnEquipSort(bool isOn);

    // inventory_info.cpp
    void SetStateInfo(bool isReload, bool isRefreshScroller);
    InvenStatusView::Param GetStatusParam(const CardLevelView::Param& level) const;  // of the selected card
    CardLevelView::Param GetCardLevelParam(bool isMaxLevel) const;
    void ShowInfoOf(const CardRef& card);
    void OnDetail(), OnFavorite(), OnBenefit();
    host::Routine OnLock(), OnEquip(), OnUnequip();

    // inventory_units.cpp
    void SetStateUnit(bool isReload), SetStateCardSelect(bool isReload);
    bool FitsUnit(const Card& card) const;  // it may stand in the slot that is edited
    void PickCard(const CardRef& card);
    void OnUnitPage(int page), OnMainCard(int slot), OnMainLongTapInfo(int slot), OnClearUnit(), OnList();
    void OnCardSelect(), OnCardSelectOK();
    host::Routine OnAutoEquip(), OnUnitOK();

    // inventory_levelup.cpp
    void SetStateLevelup(bool isReload, bool isEventReload);
    void OnLevelup(), OnLevelupCard(const CardRef& card), OnLevelupMaterial(int index), OnLevelupSelectedCard();
    host::Routine OnLevelupExecute(), OnAutoRegist();

    // inventory_upgrade.cpp
    void SetStateUpgrade(bool isReload);
    void OnUpgrade(), OnUpgradeCard(const CardRef& card), OnUpgradeMaterial(), OnUpgradeSelectedCard();
    host::Routine OnUpgradeExecute();

    // inventory_sell.cpp
    void SetStateSell(bool isReload);
    void OnSell(), OnSellListCard(const CardRef& card), OnSellCard(int index);
    host::Routine OnSellExecute();

    InventoryView& view() const { return static_cast<InventoryView&>(*SceneViewComponent); }
    bool IsIn(StateType state) const { return State() == int(state); }

    CardList displayCards;   // of the list, in its order
    CardList materialCards;  // chosen to be used up or sold
    std::vector<StateTiedInfo> stateLists;
    Artist* selectedArtist = nullptr;
    CardRef selectedCard;
    int selectedUnitCardIndex = -1;
    std::vector<Subscription> subscriptions_;
};

}
