#pragma once
#include "foundation/event/subscription.h"
#include "screens/cards/inventory/inventory_view.h"
#include "shell/scene/scene.h"
#include "state/cards/card_screens.h"

namespace velmorine {

enum class StoreTab;

// The inventory, where players edit their units and level up, upgrade or sell their cards. Each state has its own
// panel. The Back button steps through the history in `stateLists`.
class InventoryScene : public Scene {
public:
    using StateType = InventoryState;
    using StateTiedInfo = InventoryControl::StateTiedInfo;

private:
    // Lifecycle and navigation
    void OnPreload(std::function<void()> callback) override;
    void OnOpen() override;
    void OnLayout() override;
    void OnBack() override;
    void OnClose() override;
    void InitializePanels();  // sets the initial texts and images
    void BindViews();
    void ShowLeagueRank();
    void SetStateTop();
    void ShowTopCards();
    void PushState(StateType state);     // adds the state to the history and enables the sort button
    void RestoreState(StateType state);  // opens a state without changing the selected card
    void OrderlyStateList();
    void SetCard(const CardRef& card);
    bool DeselectCardIfLost();  // if the selected card no longer exists, deselects it and returns true
    void ClearMaterialCards();
    void OpenHelp();  // shows the state's help images, unless the player has already seen them
    void Leave();
    void OpenStore(StoreTab tab);
    void OnAlbum();
    void OnShop();
    host::Routine OnNumber();

    // Functions for the list of cards, defined in inventory_cards.cpp
    void ShowCards(bool isReload, bool isRefreshScroller);  // lists cards that can be selected in this state
    void UpdateDisplayCardList();
    void RefreshCardList(bool isReload, bool isRefreshScroller);
    void ShowCardCount();
    std::optional<InvenCardView::Param> GetCollectCardParam(int cardIndex) const;
    InvenCardView::Param GetMaterialCardParam(int materialIndex) const;  // `materialIndex`: position in materialCards
    void OnCollectCard(int cardIndex);
    void OnCollectLongTapInfo(int cardIndex);
    host::Routine OnShowSortPopup();
    void OnSortOrder();
    void OnSortGrade();
    void OnEquipSort(bool isOn);
    void OnRecommend();

    // Functions for the details of the selected card, defined in inventory_info.cpp
    void SetStateInfo(bool isReload, bool isRefreshScroller);
    InvenInfoView::Param GetInfoParam() const;
    InvenStatusView::Param GetStatusParam(const LevelupPreview* preview = nullptr) const;
    CardLevelView::Param GetCardLevelParam(const LevelupPreview* preview) const;
    static std::string GetSkillText(const Card* card);
    void ShowCardInfo(const CardRef& card);
    host::Routine ChangeSelectedCard(Answer<int> (*sendRequest)(CardRef card), int successTextId);
    host::Routine OnEquip();
    void OnUnequip();
    void OnDetail();
    void OnFavorite();
    void OnLock();
    void OnBenefit();

    // Functions for the player's units of cards, defined in inventory_units.cpp
    void ShowUnits();
    static InvenMainView::Param GetMainParam();
    void SetStateUnit(bool isReload);
    void SetStateCardSelect(bool isReload);
    void TogglePickedCard(const CardRef& card);
    void OnUnitPageChanged(int pageIndex);
    void OnMainCard(int slotIndex);
    void OnMainLongTapInfo(int slotIndex);
    void OnAutoEquip();
    void OnClearUnit();
    void OnList();
    void OnCardSelect();
    void OnCardSelectOK();
    host::Routine OnUnitOK();

    // Functions for level-ups of the selected card, defined in inventory_levelup.cpp
    static void UpdateEventValues();  // reads how events currently change the odds and the price of level-ups
    void SetStateLevelup(bool isReload, bool isEventReload);
    bool CanAddMaterial() const;
    void RegistMaterialCard(const CardRef& card);
    void UnregistMaterialCard(const CardRef& card);
    void OnLevelup();
    void OnLevelupCard(const CardRef& card);
    void OnLevelupMaterial(int materialIndex);
    void OnLevelupSelectedCard();
    host::Routine OnLevelupExecute();
    void OnAutoRegist();
    void SelectMaterials(const RecommendedRegistParam& criteria);

    // Functions for upgrades of the selected card to the next grade, defined in inventory_upgrade.cpp
    void SetStateUpgrade(bool isReload);
    void OnUpgrade();
    void OnUpgradeCard(const CardRef& card);
    void OnUpgradeMaterial();
    void OnUpgradeSelectedCard();
    host::Routine OnUpgradeExecute();

    // Functions for selling cards, defined in inventory_sell.cpp
    void SetStateSell(bool isReload);
    void OnSell();
    void ToggleCardForSale(const CardRef& card);
    void OnSellCard(int cardIndex);
    host::Routine OnSellExecute();

    InventoryView& view() const { return static_cast<InventoryView&>(*SceneViewComponent); }
    bool IsInState(StateType state) const { return State() == int(state); }

    // Values for the parameters `isReload`, `isRefreshScroller` and `isEventReload`
    static constexpr bool reloadList = true, updateList = false;
    static constexpr bool scrollToStart = true, keepPosition = false;
    static constexpr bool reloadEvents = true, keepEvents = false;

    CardList displayCards;   // the listed cards, in display order
    CardList materialCards;  // the cards selected as materials or for sale
    std::vector<StateTiedInfo> stateLists;
    Artist* selectedArtist = nullptr;
    CardRef selectedCard;
    int selectedUnitCardIndex = -1;
    std::vector<Subscription> subscriptions_;
};

}
