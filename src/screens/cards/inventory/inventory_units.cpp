/*
 * Shows the player's units and lets them be edited. The unit panel has a page for each unit, and a
 * tap on a slot stores its index in selectedUnitCardIndex and opens the card selection. There,
 * selectedCard holds the candidate until OnCardSelectOK puts it into the stored slot and goes
 * back. Edits go through InventoryControl, and the SetState methods redraw from its data. OnUnitOK
 * is the step that submits the unit and waits for a response code.
 */
#include "basic/paths/sound_names.h"
#include "foundation/text/string_extension.h"
#include "native/sound/sound_fx.h"
#include "screens/cards/card_texts.h"
#include "screens/cards/growth/card_errors.h"
#include "screens/cards/inventory/inventory_scene.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/overlay/toast.h"
#include "shell/popup/popup_sound.h"
#include "shell/presenter/presenter_factory.h"
#include "state/cards/card_screens.h"
#include "wire/response_code.h"

namespace velmorine {

using Inventory = InventoryControl;
using Presenter = PresenterFactory::Type;

// Returns no value for a null card, which leaves it to the caller to choose how an empty slot
// looks.
static std::optional<InvenCardView::Param> GetCellParam(const CardRef& card) {
    if (!card) return {};
    InvenCardView::Param param;
    param.cardParam = GetCardSmallParam(*card);
    return param;
}

void InventoryScene::ShowUnits() {
    view().MainView().SetSlot(Inventory::UnitCount(), [](int pageIndex) {
        InvenMainView::PageParam pageParam;
        // Looks the card up in DisplayUnitList at each call and captures just the page index, so a
        // later call sees the edits made to the unit since then.
        pageParam.cardRefreshListener = [pageIndex](int slotIndex) -> std::optional<InvenCardView::Param> {
            if (pageIndex >= Inventory::UnitCount() || slotIndex >= Unit::unitCount) return {};
            return GetCellParam(Inventory::DisplayUnitList[size_t(pageIndex)].cards[size_t(slotIndex)])
                .value_or(InvenCardView::Param());  // an empty slot stays visible, so that it can be tapped
        };
        return pageParam;
    });
}

InvenMainView::Param InventoryScene::GetMainParam() {
    InvenMainView::Param param;
    param.gradeEmpty = LocaleControl::GetString(CardTextIds::noTeamGrade);
    param.clearText = LocaleControl::GetString(CardTextIds::clearUnit),
    param.okText = LocaleControl::GetString(CardTextIds::saveUnit),
    param.autoText = LocaleControl::GetString(CardTextIds::autoUnit);
    // Without a selected album, or without theme data on it, the matching fields keep the defaults
    // of Param.
    if (const Album* album = Inventory::SelectedAlbum()) {
        param.albumPath = album->Data->ImageSmallPath(), param.albumName = album->Data->Name();
        param.grade = album->Grade, param.score = album->Bonus;
        if (album->ThemeData) {
            param.themeLevel =
                LocaleControl::GetString(CardTextIds::levelPrefix) + " " + std::to_string(album->ThemeLevel);
            param.themeName = album->ThemeData->Name();
        }
    }
    const int unitIndex = Inventory::SelectedUnitIndex();
    // The index counts from 0 and the label from 1, so index 0 is shown as unit 1.
    param.subTitle = LocaleControl::GetString(CardTextIds::unitPrefix) + std::to_string(unitIndex + 1);
    if (const Unit* unit = Inventory::SelectedUnit()) {
        param.power = unit->Power, param.health = unit->Health;
        param.canUpdate = Inventory::IsUpdateUnit(unit->unitNo());
        param.canClear = Inventory::CanClearUnit(unit->unitNo());
    }
    return param;
}

// Scroller position and toggle are both set from SelectedUnitIndex, so anything that changes the
// unit has to update that index before it calls this.
void InventoryScene::SetStateUnit(bool isReload) {
    PushState(StateType::Unit);
    view().ShowMainLayout(LocaleControl::GetString(CardTextIds::unitTitle));
    view().MainView().Refresh(GetMainParam());
    view().MainView().RefreshScroller();
    view().MainView().JumpToDataIndex(Inventory::SelectedUnitIndex(), false);
    view().MainView().SetToggleTarget(Inventory::SelectedUnitIndex());
    ShowCards(isReload, scrollToStart);
    OpenHelp();
}

void InventoryScene::OnUnitPageChanged(int pageIndex) {
    // SetStateUnit itself moves the scroller. If that move is reported as a page change, the index
    // already matches and the method returns, which prevents a loop. Page changes in other states
    // are ignored as well.
    if (pageIndex == Inventory::SelectedUnitIndex() || !IsInState(StateType::Unit)) return;
    SoundFx::Play(SoundNames::SOUND_SLIDE_SCROLL);
    Inventory::SelectUnitIndex(pageIndex);
    SetStateUnit(reloadList);
}

void InventoryScene::OnMainCard(int slotIndex) {
    if (!Inventory::SelectedUnit() || slotIndex < 0 || slotIndex >= Unit::unitCount) return;
    PlaySound(PopupSoundType::Small);
    // Starts without a candidate, so a card selected earlier in another panel isn't offered for
    // this slot. The slot index must be set before SetStateCardSelect, which reads it to find the
    // unit's current card.
    SetCard({});
    selectedUnitCardIndex = slotIndex;
    SetStateCardSelect(reloadList);
}

void InventoryScene::OnMainLongTapInfo(int slotIndex) {
    const Unit* unit = Inventory::SelectedUnit();
    // An empty slot, an index out of range and a missing unit all end up as a null card, so one
    // check covers them.
    const CardRef card =
        unit && slotIndex >= 0 && slotIndex < Unit::unitCount ? unit->cards[size_t(slotIndex)] : nullptr;
    if (!card) return;
    PlaySound(PopupSoundType::Small);
    SetCard(card);
    selectedUnitCardIndex = -1;
    SetStateInfo(reloadList, scrollToStart);
}

void InventoryScene::OnAutoEquip() {
    PlaySound(PopupSoundType::Select);
    // The popup calls this later, when the scene may be gone, hence the Ref and its check. The
    // unit is also looked up at that time, so the choice applies to the unit selected then.
    const auto fillUnit = [scene = Ref(this)](int attribute) {
        if (!scene) return;
        if (const Unit* unit = Inventory::SelectedUnit()) Inventory::AutoEquip(unit->ObjectId(), attribute);
        scene->SetStateUnit(updateList);
    };
    PresenterFactory::Open(Presenter::RecommendedEquip, RecommendedEquipParam{fillUnit});
}

void InventoryScene::OnClearUnit() {
    PlaySound(PopupSoundType::Select);
    if (const Unit* unit = Inventory::SelectedUnit()) Inventory::clearUnit(unit->unitNo());
    SetStateUnit(updateList);
}

host::Routine InventoryScene::OnUnitOK() {
    PlaySound(PopupSoundType::Select);
    const Unit* unit = Inventory::SelectedUnit();
    if (!unit) co_return;
    // Declared outside the block, because the block ends the life of the loading indicator before
    // the toast or the error is shown.
    int responseCode = 0;
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        responseCode = co_await Inventory::SetCardList(unit->ObjectId());
    }
    if (responseCode == ResponseCode::OK) Toast::Active(LocaleControl::GetString(CardTextIds::saved));
    else if (!co_await TryShowCardError(responseCode)) co_return;
    SetStateUnit(updateList);
}

void InventoryScene::OnList() {
    PlaySound(PopupSoundType::Select);
    PresenterFactory::Open(Presenter::CardThemeGuide, CardThemeGuideParam{Inventory::SelectedAlbum()});
}

// The functions below let the player select a card for a slot of the unit.

void InventoryScene::SetStateCardSelect(bool isReload) {
    PushState(StateType::CardSelect);
    const Unit* unit = Inventory::SelectedUnit();
    const int slotIndex = selectedUnitCardIndex;
    // Null if the slot is empty or the index is out of range, such as the -1 that
    // OnMainLongTapInfo sets.
    const CardRef unitCard =
        unit && slotIndex >= 0 && slotIndex < Unit::unitCount ? unit->cards[size_t(slotIndex)] : nullptr;
    const Card* newCard = selectedCard.get();
    // TogglePickedCard reads this mark to tell a second tap on the picked card from a tap on
    // another card.
    if (selectedCard) selectedCard->IsMaterial = true;
    InvenCardSelectView::Param param;
    param.unit = {GetCardAbilityParam(unitCard.get(), 0, 0),
                  unitCard ? GetSkillText(unitCard.get()) : LocaleControl::GetString(CardTextIds::noSkill),
                  GetCellParam(unitCard), !unitCard};
    // The change is relative to the card now in the slot. A new card with score 1200 gives +200
    // over a card with 1000, and +1200 in an empty slot. Without a new card it is 0.
    const int scoreChange = newCard ? newCard->SumScore() - (unitCard ? unitCard->SumScore() : 0) : 0;
    const int energyChange = newCard ? newCard->SumEnergy() - (unitCard ? unitCard->SumEnergy() : 0) : 0;
    param.select = {GetCardAbilityParam(newCard, scoreChange, energyChange), newCard ? GetSkillText(newCard) : "",
                    GetCellParam(selectedCard), !newCard};
    // One of the two cards is enough. With a filled slot and nothing picked, OnCardSelectOK passes
    // an empty reference to SetUnitCard.
    param.OKText = LocaleControl::GetString(CardTextIds::choose), param.isOK = unitCard || newCard;
    view().ShowCardSelectLayout(LocaleControl::GetString(CardTextIds::selectCardTitle));
    view().CardSelectView().Refresh(param);
    ShowCards(isReload, keepPosition);
}

void InventoryScene::TogglePickedCard(const CardRef& card) {
    // Read before the marks change, since `card` can be selectedCard itself, whose mark is cleared
    // two steps later.
    const bool wasPicked = card->IsMaterial;
    PlaySound(wasPicked ? PopupSoundType::Cancel : PopupSoundType::Equip);
    if (selectedCard) selectedCard->IsMaterial = false;
    SetCard(wasPicked ? nullptr : card);
    SetStateCardSelect(reloadList);
}

void InventoryScene::OnCardSelect() {
    // The selected card was marked when the panel was drawn, so this toggle takes the branch that
    // deselects it.
    if (selectedCard) TogglePickedCard(selectedCard);
}

void InventoryScene::OnCardSelectOK() {
    if (const Unit* unit = Inventory::SelectedUnit())
        Inventory::SetUnitCard(unit->unitNo(), selectedUnitCardIndex, selectedCard);
    OnBack();
}

}
