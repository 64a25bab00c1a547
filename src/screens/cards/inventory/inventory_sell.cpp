/*
 * Runs the sale of cards in the inventory. A tap on a card goes to ToggleCardForSale, which adds
 * it to or removes it from materialCards, and SetStateSell then redraws the panel from that list.
 * Each card's IsMaterial flag mirrors its place in the list, so the two have to change together.
 * OnSellExecute hands the list to the sale presenter and starts again with an empty one.
 */
#include "basic/paths/sound_names.h"
#include "native/sound/sound_fx.h"
#include "screens/cards/card_texts.h"
#include "screens/cards/inventory/inventory_scene.h"
#include "shell/popup/popup_sound.h"
#include "shell/presenter/presenter_factory.h"
#include "state/cards/card_screens.h"

namespace velmorine {

using Inventory = InventoryControl;

void InventoryScene::OnSell() {
    PlaySound(PopupSoundType::Select);
    SetCard({});
    ClearMaterialCards();
    SetStateSell(reloadList);
}

void InventoryScene::SetStateSell(bool isReload) {
    PushState(StateType::Sell);
    CardChoice::SetEquipSort(false);
    int price = 0;
    // Marks and sums in one pass. Cards priced 100 and 250 give a price of 350, and an empty list
    // gives 0.
    for (const CardRef& card : materialCards) card->IsMaterial = true, price += card->SellPrice();
    view().ShowSellLayout(LocaleControl::GetString(CardTextIds::sellTitle));
    view().SellView().Refresh({.number = int(materialCards.size()), .rhythmPoint = price});
    // The slots are set up for MaxSellCount cards, however few are chosen, so a change of the
    // selection only needs a refresh.
    if (isReload)
        view().SellView().SetSlot(Inventory::MaxSellCount, [this](int index) { return GetMaterialCardParam(index); });
    else view().SellView().RefreshScroller();
    ShowCards(isReload, scrollToStart);
    OpenHelp();
}

void InventoryScene::ToggleCardForSale(const CardRef& card) {
    if (card->IsMaterial) {
        PlaySound(PopupSoundType::Cancel);
        card->IsMaterial = false;
        std::erase(materialCards, card);
    } else if (int(materialCards.size()) < Inventory::MaxSellCount) {
        PlaySound(PopupSoundType::Equip);
        materialCards.push_back(card);
        view().SellView().ScrollToCard(int(materialCards.size()) - 1);
    } else {
        return SoundFx::Play(SoundNames::SOUND_EQUIP_FAIL_CARD_INVENTORY);
    }
    SetStateSell(updateList);
}

void InventoryScene::OnSellCard(int cardIndex) {
    // Without this, a double click would also remove the next card, which moves into this slot.
    host::Canvas::Get().IgnoreSecondPress();
    // Slots beyond the chosen cards are empty, and a tap on one does nothing.
    if (cardIndex >= 0 && cardIndex < int(materialCards.size()))
        ToggleCardForSale(CardRef(materialCards[size_t(cardIndex)]));
}

host::Routine InventoryScene::OnSellExecute() {
    if (materialCards.empty()) co_return;
    PlaySound(PopupSoundType::Select);
    co_await PresenterFactory::Run(PresenterFactory::Type::CardSell, CardSellParam{materialCards});
    ClearMaterialCards();
    SetStateSell(reloadList);
}

}
