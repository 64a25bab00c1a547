/*
 * Implements the card list that several states of the inventory scene share. The list is rebuilt
 * from the current state and selection into `displayCards`, and the view then asks for each slot
 * by its index in that list. Taps are mapped back through the same list and passed to the handler
 * of the current state, while sorting actions change the CardChoice settings and rebuild the list.
 */
#include "masterdata/player/user_control.h"
#include "screens/cards/card_texts.h"
#include "screens/cards/inventory/card_sort_popup.h"
#include "screens/cards/inventory/inventory_scene.h"
#include "shell/popup/popup_sound.h"

namespace velmorine {

using Inventory = InventoryControl;

// Has to run again after a change of state, selected card or sort settings. It updates the count
// but not the visible slots, which RefreshCardList does.
void InventoryScene::UpdateDisplayCardList() {
    displayCards = CardChoice::GetSelectableCards(StateType(State()), selectedCard, selectedUnitCardIndex);
    ShowCardCount();
}

void InventoryScene::ShowCardCount() {
    const int cardCount = int(displayCards.size()), maxCount = UserControl::CardInvenMaxCount();
    // The last argument is true only above the limit: 301 cards with room for 300, but not 300.
    view().CollectView().SetNumber(cardCount, maxCount, maxCount < cardCount);
}

void InventoryScene::RefreshCardList(bool isReload, bool isRefreshScroller) {
    // Enough if the count is unchanged, since the slot getter reads `displayCards` at the time of
    // the call. `isRefreshScroller` has no effect here.
    if (!isReload) return view().CollectView().RefreshScroller();
    view().CollectView().SetSlot(int(displayCards.size()), isRefreshScroller,
                                 [this](int index) { return GetCollectCardParam(index); });
}

void InventoryScene::ShowCards(bool isReload, bool isRefreshScroller) {
    // Taken before the update, because a different count, say 39 after 40, forces a full SetSlot
    // even if no reload was requested.
    const size_t previousCount = displayCards.size();
    UpdateDisplayCardList();
    RefreshCardList(isReload || displayCards.size() != previousCount, isRefreshScroller);
}

std::optional<InvenCardView::Param> InventoryScene::GetCollectCardParam(int cardIndex) const {
    if (cardIndex < 0 || cardIndex >= int(displayCards.size())) return {};
    const Card& card = *displayCards[size_t(cardIndex)];
    // Only the Info state marks the selected card and its duplicates; in other states this stays
    // null.
    const Card* shownCard = IsInState(StateType::Info) ? selectedCard.get() : nullptr;
    const bool isSelected = shownCard && shownCard->ObjectId() == card.ObjectId();
    InvenCardView::Param param;
    param.cardParam = GetCardSmallParam(card, isSelected || card.IsMaterial);
    param.isLock = card.IsLock(), param.isEquip = Inventory::IsEquipAllUnit(card);
    // A duplicate is a different object with the same code and grade.
    const bool isDuplicate =
        shownCard && !isSelected && shownCard->Code() == card.Code() && shownCard->Grade() == card.Grade();
    // Once the selected card has reached its highest level, highlights other copies of the same grade.
    param.useLight = isDuplicate && shownCard->IsMaxLevel();
    return param;
}

InvenCardView::Param InventoryScene::GetMaterialCardParam(int materialIndex) const {
    InvenCardView::Param param;
    // Set for filled slots as well; an index past the chosen materials returns just this prompt,
    // without a card.
    param.artistName = LocaleControl::GetString(CardTextIds::pickMaterial);
    if (materialIndex >= 0 && materialIndex < int(materialCards.size()))
        param.cardParam = GetCardSmallParam(*materialCards[size_t(materialIndex)]);
    return param;
}

void InventoryScene::OnCollectCard(int cardIndex) {
    if (cardIndex < 0 || cardIndex >= int(displayCards.size())) return;
    // Copies the reference, so the card stays reachable if a handler rebuilds `displayCards`.
    const CardRef card = displayCards[size_t(cardIndex)];
    host::Canvas::Get().IgnoreSecondPress();  // a double click must not undo the first click
    switch (StateType(State())) {
        case StateType::CardSelect: return TogglePickedCard(card);
        case StateType::Info: return ShowCardInfo(card);
        case StateType::Sell: return ToggleCardForSale(card);
        case StateType::Levelup: return OnLevelupCard(card);
        case StateType::Upgrade: return OnUpgradeCard(card);
        case StateType::Top:
        case StateType::Unit: return;
    }
}

void InventoryScene::OnCollectLongTapInfo(int cardIndex) {
    if (cardIndex < 0 || cardIndex >= int(displayCards.size())) return;
    // Fetched before the state changes, because the index belongs to the list of the old state.
    const CardRef card = displayCards[size_t(cardIndex)];
    SetState(StateType::Info);
    ShowCardInfo(card);
}

host::Routine InventoryScene::OnShowSortPopup() {
    PlaySound(PopupSoundType::Select);
    if ((co_await CardSortPopup::OpenForInventory()).isOk) ShowCards(reloadList, scrollToStart);
}

void InventoryScene::OnSortOrder() {
    PlaySound(PopupSoundType::Small);
    CardChoice::SetAscending(!CardChoice::isAscending());
    view().CollectView().SetOrder(CardChoice::isAscending());
    ShowCards(reloadList, scrollToStart);
}

void InventoryScene::OnSortGrade() {
    PlaySound(PopupSoundType::Small);
    // Separate from the ascending order above, so the view's order display is left alone.
    CardChoice::SetGradeAscending(!CardChoice::IsGradeAscending());
    ShowCards(reloadList, scrollToStart);
}

void InventoryScene::OnEquipSort(bool isOn) {
    // Setting the current value again neither plays a sound nor rebuilds the list.
    if (CardChoice::isEquipSort() == isOn) return;
    PlaySound(PopupSoundType::Select);
    CardChoice::SetEquipSort(isOn);
    ShowCards(reloadList, scrollToStart);
}

void InventoryScene::OnRecommend() {
    // One button serves two purposes, depending on the mode of the collection view.
    if (view().CollectView().IsAutoEquip()) OnAutoEquip();
    else OnAutoRegist();
}

}
