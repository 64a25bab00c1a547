/*
 * Edits, compares and saves units. Edits change the copies in DisplayUnitList, while UnitMap keeps
 * the last saved state until SetCardList() succeeds. Each edit ends with UpdateStatus(), so the
 * unit's status matches its cards.
 */
#include "masterdata/player/ask.h"
#include "network/command/cards.h"
#include "state/cards/inventory_control.h"

#include <algorithm>

namespace velmorine {

using Inventory = InventoryControl;

void Inventory::SetUnitCard(int unitNo, int slot, CardRef card) {
    Unit* unit = GetUnitByNumber(unitNo);
    if (!unit || size_t(slot) >= unit->cards.size()) return;
    unit->cards[slot] = std::move(card);
    unit->UpdateStatus();
}

void Inventory::clearUnit(int unitNo) {
    Unit* unit = GetUnitByNumber(unitNo);
    if (!unit) return;
    unit->cards = {};
    unit->UpdateStatus();
}

bool Inventory::CanClearUnit(int unitNo) {
    const Unit* unit = GetUnitByNumber(unitNo);
    return unit && !unit->IsEmpty();
}

bool Inventory::IsUpdateUnit(int unitNo) {
    const Unit* editedUnit = GetUnitByNumber(unitNo);
    const Unit* savedUnit = editedUnit ? GetUnit(editedUnit->ObjectId()) : nullptr;
    // Compares the slots in order by card pointer, so swapping two cards counts as a change.
    return savedUnit && editedUnit->cards != savedUnit->cards;
}

bool Inventory::IsEquipCard(const Card& card) {
    const Unit* unit = SelectedUnit();
    return unit && unit->Contains(card);
}
bool Inventory::IsEquipAllUnit(const Card& card) {
    return std::ranges::any_of(DisplayUnitList, [&](const Unit& unit) { return unit.Contains(card); });
}
bool Inventory::isEquipUnitCards() {
    const Unit* unit = SelectedUnit();
    return unit && !unit->IsEmpty();
}

static CardRef FindBestCard(const Unit& unit, int attribute) {
    const auto hasSameMember = [&](const Card& card) {
        return std::ranges::any_of(unit.cards, [&](const CardRef& other) { return other && other->IsSameCard(card); });
    };
    CardRef bestCard;
    for (const CardRef& card : Inventory::CardMap) {
        if (!card->Data || card->IsBenefit() || (attribute >= 0 && card->Attribute() != attribute)) continue;
        // Equal cards do not replace the earlier one: of 300, 500 and 500, the first 500 wins. A
        // card whose sum is 0 is never chosen.
        if (card->StatSummary() > (bestCard ? bestCard->StatSummary() : 0) && !hasSameMember(*card)) bestCard = card;
    }
    return bestCard;
}

void Inventory::AutoEquip(int64_t unitId, int attribute) {
    Unit* unit = GetDisplayUnit(unitId);
    if (!unit) return;
    // Old cards have to go first, because FindBestCard() skips any card with the same member as
    // one in the unit.
    unit->cards = {};
    for (CardRef& card : unit->cards) {
        // Each choice is written to its slot at once, so the next search already excludes that
        // member.
        card = FindBestCard(*unit, attribute);
        // Fills up with other attributes: if only two cards match, the remaining slots take the
        // best of the rest.
        if (!card && attribute >= 0) card = FindBestCard(*unit, AnyAttribute);
    }
    unit->UpdateStatus();
}

std::array<std::optional<IngameCard>, Unit::unitCount> Inventory::GetIngameCards(int16_t songCode) {
    std::array<std::optional<IngameCard>, Unit::unitCount> ingameCards;
    const Unit* unit = SelectedUnit();
    // Without a selected unit the loop does not run, and all slots stay without a value.
    for (int slot = 0; unit && slot < Unit::unitCount; ++slot) {
        if (!unit->cards[slot]) continue;
        Card& card = *unit->cards[slot];
        // Set before the stats are read. It changes the shared card itself, not just the copy made
        // for the song.
        card.SetSpecialEffectEnable(SpecialEffectEventDataWrapper::IsEventCard(songCode, card.Code()));
        ingameCards[slot] = IngameCard{.Grade = int(card.Grade()),
                                       .Level = card.Level(),
                                       .Score = card.SumScore(),
                                       .Energy = card.SumEnergy(),
                                       .attribute = card.Attribute(),
                                       .IsPrism = card.IsPrism(),
                                       .IsSign = card.IsSign(),
                                       .SpecialEffectPower = card.Entity.specialEffectPower,
                                       .artist = card.ArtistCode()};
        if (card.SkillData) ingameCards[slot]->skill = *card.SkillData;
    }
    return ingameCards;
}

Inventory::Code Inventory::SetCardList(int64_t unitId) {
    const Unit* editedUnit = GetDisplayUnit(unitId);
    if (!editedUnit) return ReadyAnswer(int(ResponseCode::EXCEPT));
    std::vector<UnitEntity> entities;
    // The request contains all units, but only this one with its edits. The others go out as last
    // saved, so their pending edits are neither sent nor lost.
    for (auto& [id, unit] : UnitMap) entities.push_back((id == unitId ? *editedUnit : unit).ToEntity());
    // Captures the unit as it was sent. Edits made while waiting for the response therefore still
    // count as unsaved afterwards.
    return Ask(UnitCommand::setList(entities), [unitId, savedUnit = *editedUnit] {
        if (Unit* unit = GetUnit(unitId)) *unit = savedUnit;
    });
}

}
