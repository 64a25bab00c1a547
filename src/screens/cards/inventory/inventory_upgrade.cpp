/*
 * Guides the upgrade of a card to the next grade. The first card tapped becomes selectedCard, the
 * next one becomes the material in materialCards[0], and OnUpgradeExecute gives both to the
 * upgrade presenter. Each change ends in SetStateUpgrade, which redraws the panel from these two
 * fields. A successful upgrade leads on to the details of the card.
 */
#include "basic/paths/sound_names.h"
#include "native/sound/sound_fx.h"
#include "screens/cards/card_texts.h"
#include "screens/cards/inventory/inventory_scene.h"
#include "shell/overlay/toast.h"
#include "shell/popup/popup_sound.h"
#include "shell/presenter/presenter_factory.h"
#include "state/cards/card_screens.h"

namespace velmorine {

using Inventory = InventoryControl;

// Notifies the player and returns true if the card already has the highest grade and level.
static bool NotifyIfFullyUpgraded(const Card& card) {
    // Both conditions must hold, so a card of grade R below its maximum level is let through.
    if (card.Grade() != CardGrade::R || !card.IsMaxLevel()) return false;
    PlaySound(PopupSoundType::Equip);
    Toast::Active(LocaleControl::GetString(CardTextIds::highestGrade));
    return true;
}

void InventoryScene::OnUpgrade() {
    CardChoice::ResetFilters();
    // Refuses before the panel opens, so the current state, its history and the materials stay as
    // they are.
    if (selectedCard && NotifyIfFullyUpgraded(*selectedCard)) return;
    PlaySound(PopupSoundType::Select);
    ClearMaterialCards();
    SetStateUpgrade(reloadList);
}

void InventoryScene::SetStateUpgrade(bool isReload) {
    Inventory::UpdateDisplayUnitList();
    PushState(StateType::Upgrade);
    InvenUpgradeView::Param param;
    param.statusParam = GetStatusParam();
    param.abilityParam = GetCardAbilityParam(selectedCard.get(), 0, 0);
    param.materialParam = GetMaterialCardParam(0);
    // The price comes from the material, not from the card being upgraded, and keeps its default
    // until a material is chosen.
    if (!materialCards.empty()) materialCards[0]->IsMaterial = true, param.price = materialCards[0]->UpgradePrice();
    view().ShowUpgradeLayout(LocaleControl::GetString(CardTextIds::upgradeTitle));
    view().UpgradeView().Refresh(param);
    ShowCards(isReload, scrollToStart);
    OpenHelp();
}

void InventoryScene::OnUpgradeCard(const CardRef& card) {
    if (!selectedCard) {
        PlaySound(PopupSoundType::Equip);
        SetCard(card);
        return SetStateUpgrade(reloadList);
    }
    if (NotifyIfFullyUpgraded(*card)) return;
    // A second tap on the material removes it. This has to come before the check below, which
    // refuses a tap while a material is registered.
    if (card->IsMaterial) return OnUpgradeMaterial();
    if (!materialCards.empty()) return SoundFx::Play(SoundNames::SOUND_EQUIP_FAIL_CARD_INVENTORY);
    PlaySound(PopupSoundType::Equip);
    materialCards = {card};
    SetStateUpgrade(updateList);
}

void InventoryScene::OnUpgradeMaterial() {
    PlaySound(PopupSoundType::Cancel);
    if (materialCards.empty()) return;
    ClearMaterialCards();
    SetStateUpgrade(updateList);
}

void InventoryScene::OnUpgradeSelectedCard() {
    if (!selectedCard) return;
    PlaySound(PopupSoundType::Cancel);
    SetCard({});
    ClearMaterialCards();
    SetStateUpgrade(reloadList);
}

host::Routine InventoryScene::OnUpgradeExecute() {
    if (materialCards.empty() || !selectedCard) co_return;
    PlaySound(PopupSoundType::Select);
    const auto result = co_await PresenterFactory::Run(PresenterFactory::Type::CardUpgrade,
                                                       CardUpgradeParam{selectedCard, materialCards[0]});
    // Must run before ClearMaterialCards, as it reads materialCards[0]. DeselectCardIfLost comes
    // first in the condition, so it runs in each case and not just when the material still exists.
    const bool isCardLost = DeselectCardIfLost() || !Inventory::GetCard(materialCards[0]->ObjectId());
    // A failed or cancelled run that cost no card leaves the panel and both choices untouched. If
    // one of the cards is gone, the list below is reloaded instead.
    if (!result.isOk && !isCardLost) co_return;
    ClearMaterialCards();
    if (!result.isOk) {
        SetStateUpgrade(reloadList);
        co_return;
    }
    OrderlyStateList();  // removes the upgrade panel from the history, so that the Back button skips it
    SetStateInfo(reloadList, scrollToStart);
}

}
