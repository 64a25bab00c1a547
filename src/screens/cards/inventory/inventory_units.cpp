#include "basic/paths/sound_names.h"
#include "foundation/text/string_extension.h"
#include "native/sound/sound_fx.h"
#include "screens/cards/growth/card_trouble.h"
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

static std::optional<InvenCardView::Param> CellOf(const CardRef& card) {
    if (!card) return {};
    InvenCardView::Param param;
    param.cardParam = GetCardSmallParam(*card);
    return param;
}

void InventoryScene::ShowUnits() {
    view().MainView().SetSlot(Inventory::UnitCount(), [](int page) {
        InvenMainView::Page cards;
        cards.cardRefreshListener = [page](int slot) -> std::optional<InvenCardView::Param> {
            if (page >= Inventory::UnitCount() || slot >= Unit::unitCount) return {};
            return CellOf(Inventory::DisplayUnitList[size_t(page)].cards[size_t(slot)])
                .value_or(InvenCardView::Param());  // empty slots can be tapped, too
        };
        return cards;
    });
}

InvenMainView::Param InventoryScene::GetMainParam() {
    InvenMainView::Param param;
    param.gradeEmpty = LocaleControl::GetString(30300007);
    param.clearText = LocaleControl::GetString(20404084), param.okText = LocaleControl::GetString(20404087),
    param.autoText = LocaleControl::GetString(20404026);
    if (const Album* album = Inventory::SelectedAlbum()) {
        param.albumPath = album->Data->ImageSmallPath(), param.albumName = album->Data->Name();
        param.grade = album->Grade, param.score = album->Bonus;
        if (album->ThemeData) {
            param.themeLevel = LocaleControl::GetString(30000008) + " " + std::to_string(album->ThemeLevel);
            param.themeName = album->ThemeData->Name();
        }
    }
    const int page = Inventory::SelectedUnitIndex();
    param.subTitle = LocaleControl::GetString(20403921) + std::to_string(page + 1);
    if (const Unit* unit = Inventory::SelectedUnit()) {
        param.power = unit->Power, param.health = unit->Health;
        param.canUpdate = Inventory::IsUpdateUnit(unit->unitNo());
        param.canClear = Inventory::CanClearUnit(unit->unitNo());
    }
    return param;
}

void InventoryScene::SetStateUnit(bool isReload) {
    Enter(StateType::Unit);
    view().ShowMainLayout(LocaleControl::GetString(30100024));
    view().MainView().Refresh(GetMainParam());
    view().MainView().RefreshScroller();
    view().MainView().JumpToDataIndex(Inventory::SelectedUnitIndex(), false);
    view().MainView().SetToggleTarget(Inventory::SelectedUnitIndex());
    ShowCards(isReload, true);
    OpenHelp();
}

void InventoryScene::OnUnitPage(int page) {
    if (page == Inventory::SelectedUnitIndex() || !IsIn(StateType::Unit)) return;
    SoundFx::Play(SoundNames::SOUND_SLIDE_SCROLL);
    Inventory::SelectUnitIndex(page);
    SetStateUnit(true);
}

void InventoryScene::OnMainCard(int slot) {
    if (!Inventory::SelectedUnit() || slot < 0 || slot >= Unit::unitCount) return;
    PlaySound(PopupSoundType::Small);
    SetCard({});
    selectedUnitCardIndex = slot;
    SetStateCardSelect(true);
}

void InventoryScene::OnMainLongTapInfo(int slot) {
    const Unit* unit = Inventory::SelectedUnit();
    const CardRef card = unit && slot >= 0 && slot < Unit::unitCount ? unit->cards[size_t(slot)] : nullptr;
    if (!card) return;
    PlaySound(PopupSoundType::Small);
    SetCard(card);
    selectedUnitCardIndex = -1;
    SetStateInfo(true, true);
}

void InventoryScene::OnAutoEquip() {
    PlaySound(PopupSoundType::Select);
    const auto fill = [scene = Ref(this)](int attribute) {
        if (!scene) return;
        if (const Unit* unit = Inventory::SelectedUnit()) Inventory::AutoEquip(unit->ObjectId(), attribute);
        scene->SetStateUnit(false);
    };
    PresenterFactory::Open(Presenter::RecommendedEquip, RecommendedEquipParam{fill});
}

void InventoryScene::OnClearUnit() {
    PlaySound(PopupSoundType::Select);
    if (const Unit* unit = Inventory::SelectedUnit()) Inventory::clearUnit(unit->unitNo());
    SetStateUnit(false);
}

host::Routine InventoryScene::OnUnitOK() {
    PlaySound(PopupSoundType::Select);
    const Unit* unit = Inventory::SelectedUnit();
    if (!unit) co_return;
    int code = 0;
    {
        const auto busy = LoadingIndicator::Hold();
        code = co_await Inventory::SetCardList(unit->ObjectId());
    }
    if (code == ResponseCode::OK) Toast::Active(LocaleControl::GetString(20403126));
    else if (!co_await TellCardTrouble(code)) co_return;
    SetStateUnit(false);
}

void InventoryScene::OnList() {
    PlaySound(PopupSoundType::Select);
    PresenterFactory::Open(Presenter::CardThemeGuide, CardThemeGuideParam{Inventory::SelectedAlbum()});
}

// Selecting a card for a slot

void InventoryScene::SetStateCardSelect(bool isReload) {
    Enter(StateType::CardSelect);
    const Unit* unit = Inventory::SelectedUnit();
    const int slot = selectedUnitCardIndex;
    const CardRef there = unit && slot >= 0 && slot < Unit::unitCount ? unit->cards[size_t(slot)] : nullptr;
    const Card* pick = selectedCard.get();
    if (selectedCard) selectedCard->IsMaterial = true;
    InvenCardSelectView::Param param;
    param.unit = {GetCardAbilityParam(there.get(), 0, 0),
                  there ? SkillTextOf(there.get()) : LocaleControl::GetString(42000000), CellOf(there), !there};
    param.select = {GetCardAbilityParam(pick, pick ? pick->SumScore() - (there ? there->SumScore() : 0) : 0,
                                        pick ? pick->SumEnergy() - (there ? there->SumEnergy() : 0) : 0),
                    pick ? SkillTextOf(pick) : "", CellOf(selectedCard), !pick};
    param.OKText = LocaleControl::GetString(20404083), param.isOK = there || pick;
    view().ShowCardSelectLayout(LocaleControl::GetString(30300030));
    view().CardSelectView().Refresh(param);
    ShowCards(isReload, false);
}

void InventoryScene::PickCard(const CardRef& card) {
    const bool isPicked = card->IsMaterial;
    PlaySound(isPicked ? PopupSoundType::Cancel : PopupSoundType::Equip);
    if (selectedCard) selectedCard->IsMaterial = false;
    SetCard(isPicked ? nullptr : card);
    SetStateCardSelect(true);
}

void InventoryScene::OnCardSelect() {
    if (selectedCard) PickCard(selectedCard);
}

void InventoryScene::OnCardSelectOK() {
    if (const Unit* unit = Inventory::SelectedUnit())
        Inventory::SetUnitCard(unit->unitNo(), selectedUnitCardIndex, selectedCard);
    OnBack();
}

}
