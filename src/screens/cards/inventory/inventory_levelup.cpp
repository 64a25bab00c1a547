/*
 * Runs the level-up panel, from choosing a card and its materials to executing the level-up. The
 * choice lives in selectedCard, in materialCards and in the IsMaterial flag on the cards, and the
 * list and the flags have to change together. Taps and auto-selection modify this state and then
 * call SetStateLevelup, which computes a new preview from it and redraws the panel. CanAddMaterial
 * uses the same preview to decide when to stop accepting materials.
 */
#include "basic/paths/sound_names.h"
#include "foundation/preferences.h"
#include "foundation/text/string_extension.h"
#include "native/sound/sound_fx.h"
#include "screens/cards/card_texts.h"
#include "screens/cards/inventory/inventory_scene.h"
#include "shell/popup/popup_sound.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/time_control.h"
#include "state/cards/card_screens.h"
#include "state/events/game_event_control.h"

namespace velmorine {

using Inventory = InventoryControl;
using Presenter = PresenterFactory::Type;

// Called when the panel opens, when the card is taken out and after a level-up, but not when
// materials are tapped, so the values stay the same while the player picks materials.
void InventoryScene::UpdateEventValues() {
    Inventory::ProbabilityEventValue = GameEventControl::GetGameEventValue(GameEventType::INTENSIFY_PROBABILITY_UP);
    Inventory::DiscountEventValue = GameEventControl::GetGameEventValue(GameEventType::INTENSIFY_DISCOUNT);
}

void InventoryScene::OnLevelup() {
    PlaySound(PopupSoundType::Select);
    // Materials start empty, but the selected card is kept, so opening the panel from the info
    // panel levels up the card shown there.
    ClearMaterialCards();
    UpdateEventValues();
    SetStateLevelup(reloadList, reloadEvents);
}

void InventoryScene::SetStateLevelup(bool isReload, bool isEventReload) {
    using Event = GameEventControl;
    constexpr auto probabilityEvent = GameEventType::INTENSIFY_PROBABILITY_UP,
                   discountEvent = GameEventType::INTENSIFY_DISCOUNT;
    // Must be evaluated before PushState, which sets the state to Levelup. Afterwards, the state
    // would no longer tell whether the panel had been open before.
    const bool isAlreadyShown = IsInState(StateType::Levelup) && view().LevelupView().object().isSelfActive();
    Inventory::UpdateDisplayUnitList();
    PushState(StateType::Levelup);

    constexpr int probabilityEventTextId = 20403602, discountEventTextId = 20403601;
    // A preview needs a card, so without one it stays empty and the gains and the price below fall
    // back to 0.
    std::optional<LevelupPreview> preview;
    if (selectedCard) preview.emplace(*selectedCard, materialCards);
    InvenLevelupView::Param param;
    param.isEmpty = !selectedCard;
    param.statusParam = GetStatusParam(preview ? &*preview : nullptr);
    param.abilityParam =
        GetCardAbilityParam(selectedCard.get(), preview ? preview->scoreGain : 0, preview ? preview->energyGain : 0);
    // Fills a parameter for each of the MaxMaterial slots, used or not. With 3 materials, slots 0
    // to 2 get an EXP text and the rest keep an empty one.
    for (int i = 0; i < Inventory::MaxMaterial; ++i) {
        InvenLevelupView::Material material{GetMaterialCardParam(i), {}};
        if (selectedCard && i < int(materialCards.size())) {
            Card& card = *materialCards[size_t(i)];
            // OnBack refills materialCards without setting this flag, so it's set here, before
            // ShowCards draws the list.
            card.IsMaterial = true;
            material.exp = "EXP +" + StringExtension::ToCommaSeparatedStringI(selectedCard->GetMaterialExp(card), 3);
        }
        param.materialParams.push_back(std::move(material));
    }
    param.price = preview ? preview->price : 0;
    // Functions are passed instead of values so that the view can query the event state and the
    // time again while the panel stays open.
    param.isOpenProbabilityEventFunc = [] { return Event::IsOpenGameEvent(probabilityEvent); };
    param.isOpenDiscountEventFunc = [] { return Event::IsOpenGameEvent(discountEvent); };
    param.nowFunc = [] { return TimeControl::CurrentTime(); };
    param.probabilityEventCloseTimeFunc = [] { return Event::GetEventCloseTime(probabilityEvent); };
    param.discountEventCloseTimeFunc = [] { return Event::GetEventCloseTime(discountEvent); };
    param.probabilityEventText = LocaleControl::GetString(probabilityEventTextId),
    param.discountEventText = LocaleControl::GetString(discountEventTextId);
    param.recommendText = LocaleControl::GetString(CardTextIds::suggestMaterials);

    if (!isAlreadyShown) view().ShowLevelupLayout(LocaleControl::GetString(CardTextIds::levelUpTitle));
    view().LevelupView().Refresh(param, isReload, isEventReload);
    ShowCards(isReload, scrollToStart);
    OpenHelp();
}

// Requires a selected card. A material may overshoot the maximum level, but none can follow it: if
// the third card already reaches the maximum, a fourth is refused even if slots are free.
bool InventoryScene::CanAddMaterial() const {
    return int(materialCards.size()) < Inventory::MaxMaterial &&
           !LevelupPreview(*selectedCard, materialCards).isMaxLevel;
}

void InventoryScene::RegistMaterialCard(const CardRef& card) {
    card->IsMaterial = true;
    materialCards.push_back(card);
    // The size is taken after adding: a fifth card still gives 1, a sixth gives 0.
    // ClearMaterialCards uses 1 for the empty list, too.
    view().LevelupView().SetMaterialScroll(materialCards.size() > 5 ? 0 : 1);
}

// `card` must not refer to an element of materialCards, because std::erase moves the elements
// while it compares them with `card`.
void InventoryScene::UnregistMaterialCard(const CardRef& card) {
    card->IsMaterial = false;
    std::erase(materialCards, card);
    // The threshold differs from the one for adding: going from 6 cards to 5 gives 0, going from 5
    // to 4 gives 1.
    view().LevelupView().SetMaterialScroll(materialCards.size() > 4 ? 0 : 1);
}

// A tap in the list has three meanings: the first card becomes the one to level up, a card already
// used as material is removed, and another card is added as material if there is room.
void InventoryScene::OnLevelupCard(const CardRef& card) {
    if (!selectedCard) {
        PlaySound(PopupSoundType::Small);
        SetCard(card);
        return SetStateLevelup(reloadList, keepEvents);
    }
    if (card->IsMaterial) {
        PlaySound(PopupSoundType::Cancel);
        UnregistMaterialCard(card);
    } else if (CanAddMaterial()) {
        PlaySound(PopupSoundType::Equip);
        RegistMaterialCard(card);
    } else {
        // Nothing has changed here, so the panel isn't redrawn.
        return SoundFx::Play(SoundNames::SOUND_EQUIP_FAIL_CARD_INVENTORY);
    }
    SetStateLevelup(updateList, keepEvents);
}

void InventoryScene::OnLevelupMaterial(int materialIndex) {
    // Empty slots are displayed as well. With 3 materials, a tap that reports index 3 is ignored.
    if (materialIndex < 0 || materialIndex >= int(materialCards.size())) return;
    // Without this, a double click would also remove the next card, which moves into this slot.
    host::Canvas::Get().IgnoreSecondPress();
    PlaySound(PopupSoundType::Cancel);
    // The copy is needed because UnregistMaterialCard takes a reference and erases from the very
    // list that holds this element.
    UnregistMaterialCard(CardRef(materialCards[size_t(materialIndex)]));
    SetStateLevelup(updateList, keepEvents);
}

void InventoryScene::OnLevelupSelectedCard() {
    if (!selectedCard) return;
    PlaySound(PopupSoundType::Cancel);
    SetCard({});
    // The EXP of a material is computed for the selected card, so the materials go when that card
    // is taken out.
    ClearMaterialCards();
    UpdateEventValues();
    SetStateLevelup(reloadList, keepEvents);
}

// Returns true if a card was selected but its id is no longer in the inventory. No selection at
// all returns false, so callers can use the result as a reload flag.
bool InventoryScene::DeselectCardIfLost() {
    if (!selectedCard || Inventory::GetCard(selectedCard->ObjectId())) return false;
    SetCard({});
    return true;
}

host::Routine InventoryScene::OnLevelupExecute() {
    if (materialCards.empty() || !selectedCard) co_return;
    PlaySound(PopupSoundType::Select);
    co_await PresenterFactory::Run(Presenter::CardLevelup, CardLevelupParam{selectedCard, materialCards});
    ClearMaterialCards();
    // Must precede the level check, because it may set selectedCard to null.
    DeselectCardIfLost();
    if (selectedCard && selectedCard->IsMaxLevel()) {
        // Must run before SetStateInfo: it searches for visits to the current state, which is
        // still Levelup here.
        OrderlyStateList();  // removes the level-up panel from the history, so that the Back button skips it
        SetStateInfo(reloadList, scrollToStart);
    } else {
        UpdateEventValues();
        SetStateLevelup(reloadList, keepEvents);
    }
}

// The functions below auto-select materials: the weakest available cards that match the player's filters. Cards of
// grade N are never selected.

void InventoryScene::OnAutoRegist() {
    if (!selectedCard) return SoundFx::Play(SoundNames::SOUND_EQUIP_FAIL_CARD_INVENTORY);
    PlaySound(PopupSoundType::Select);
    RecommendedRegistParam param;
    param.grade = Preferences::GetInt("RecommendGrade"), param.level = Preferences::GetInt("RecommendLevel");
    param.attributes = CardChoice::FilterOf(CardChoice::FilterCriterion::RecommendAttribute);
    param.members = CardChoice::FilterOf(CardChoice::FilterCriterion::RecommendMember);
    // Confirming the popup runs SelectMaterials, unless the scene reference is null by then.
    param.ok = [scene = Ref(this)](const RecommendedRegistParam& criteria) {
        if (scene) scene->SelectMaterials(criteria);
    };
    PresenterFactory::Open(Presenter::RecommendedRegist, param);
}

void InventoryScene::SelectMaterials(const RecommendedRegistParam& criteria) {
    Preferences::SetInt("RecommendGrade", criteria.grade), Preferences::SetInt("RecommendLevel", criteria.level);
    CardChoice::SetFilter(CardChoice::FilterCriterion::RecommendAttribute, criteria.attributes);
    CardChoice::SetFilter(CardChoice::FilterCriterion::RecommendMember, criteria.members);
    // Auto-selection replaces materials picked by hand. They have to go first, because
    // CanAddMaterial would count them.
    ClearMaterialCards();
    // CanAddMaterial dereferences selectedCard, so the loop below can't run without one.
    if (!selectedCard) return;
    CardList candidates;
    for (const CardRef& card : Inventory::CardMap) {
        const bool isAvailable = card->Data && !card->IsBenefit() && card != selectedCard && !card->IsLock() &&
                                 !Inventory::IsEquipAllUnit(*card);
        // The grade is an inclusive upper limit. Level 0 admits cards up to level 1, so a level 2
        // card is skipped, while other values of criteria.level set no limit.
        if (!isAvailable || int(card->Grade()) > criteria.grade || (criteria.level == 0 && card->Level() > 1)) continue;
        if (CardChoice::MatchesFilter(criteria.attributes, card->Attribute()) &&
            CardChoice::MatchesFilter(criteria.members, card->ArtistCode()))
            candidates.push_back(card);
    }
    // The id breaks ties, which makes the choice repeatable. Cards with (stats, id) of (120, 9),
    // (100, 7) and (100, 3) are tried in the order 3, 7, 9.
    std::ranges::sort(candidates, {},
                      [](const CardRef& card) { return std::pair(card->StatSummary(), card->ObjectId()); });
    for (const CardRef& card : candidates) {
        // Tested again for each card, because the previous one may have filled the last slot or
        // brought the preview to the maximum level.
        if (!CanAddMaterial()) break;
        RegistMaterialCard(card);
    }
    SetStateLevelup(updateList, keepEvents);
}

}
