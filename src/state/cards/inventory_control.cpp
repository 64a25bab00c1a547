/*
 * Builds the player's albums and units from the loaded storage and keeps them in step when cards
 * arrive, change or leave. Open() copies the stored cards into CardMap first, because albums and
 * units are constructed with that map. The display lists are derived from AlbumMap and UnitMap and
 * have to be rebuilt when those change. Changes to the card count are announced through
 * UpdateTunnel so that listeners can react.
 */
#include "state/cards/inventory_control.h"

#include "foundation/event/broadcast_tunnel.h"
#include "masterdata/player/user_event.h"
#include "records/storage/storage.h"
#include "state/profile/mission_control.h"

#include <algorithm>
#include <tuple>

namespace velmorine {

using Inventory = InventoryControl;

void Inventory::Open() {
    Close();
    IsOpened = true;
    using Cards = network::Storage<int64_t, CardEntity>;
    for (const CardEntity& entity : Cards::Values()) CardMap.Put(std::make_shared<Card>(entity));
    Cards::Close();
    // Has to follow the loop that fills CardMap, because each Unit is constructed with it.
    CreateUnits();
    for (AlbumInfo& album : AlbumDataWrapper::Map())
        AlbumMap.emplace(album.Code(), Album(album, CardMap, /*isAppoint=*/false));
    UpdateDisplayAlbumList();
    CardLoadSync();
}

void Inventory::CreateUnits() {
    using Units = network::Storage<int64_t, UnitEntity>;
    // With no newly loaded unit data, the existing units stay as they are.
    if (!IsOpened || !Units::IsOpened()) return;
    UnitMap.clear();
    for (const UnitEntity& entity : Units::Values()) UnitMap.emplace(entity.objectId, Unit(entity, CardMap));
    Units::Close();
    UpdateDisplayUnitList();
}

void Inventory::Close() {
    // Clears the flag and tests its old value in one step, so a second call does nothing.
    if (!std::exchange(IsOpened, false)) return;
    // DisplayAlbumList points into AlbumMap, so the two are emptied together.
    DisplayAlbumList.clear(), DisplayUnitList.clear(), AlbumMap.clear(), UnitMap.clear(), CardMap.Clear();
    ProbabilityEventValue = DiscountEventValue = 0;
}

static auto* FindIn(auto& map, auto key) {
    const auto found = map.find(key);
    return found == map.end() ? nullptr : &found->second;
}
Album* Inventory::GetAlbum(int16_t code) { return FindIn(AlbumMap, code); }
Unit* Inventory::GetUnit(int64_t id) { return FindIn(UnitMap, id); }
Unit* Inventory::GetDisplayUnit(int64_t unitId) {
    const auto found = std::ranges::find(DisplayUnitList, unitId, &Unit::ObjectId);
    return found == DisplayUnitList.end() ? nullptr : &*found;
}
Unit* Inventory::GetUnitByNumber(int unitNo) {
    // A negative number becomes a huge size_t, so this one comparison rejects both ends of the
    // range.
    return size_t(unitNo) < DisplayUnitList.size() ? &DisplayUnitList[unitNo] : nullptr;
}

CardRef Inventory::GetBestCard() {
    // Tuples compare the grade first, and the level only breaks ties: a level 1 card beats a level
    // 50 card of a lower grade.
    const auto getStrength = [](const CardRef& card) { return std::tuple(card->Grade(), card->Level()); };
    const auto bestCard = std::ranges::max_element(CardMap, {}, getStrength);
    return bestCard == CardMap.end() ? nullptr : *bestCard;
}

CardEntity Inventory::ToCard(const Card& card, int16_t cardCode) {
    const CardEntity& original = card.Entity;
    // Fields not listed here, such as isLock and specialEffectPower, keep their defaults instead
    // of the card's values.
    return {.objectId = original.objectId,
            .card = cardCode,
            .grade = original.grade,
            .level = original.level,
            .energy = original.energy,
            .score = original.score,
            .isEquip = original.isEquip};
}

void Inventory::UpdateDisplayAlbumList() {
    DisplayAlbumList.clear();
    const DateTime now = TimeControl::CurrentTime();
    for (auto& [code, album] : AlbumMap)
        if (album.IsDisplayed(now)) DisplayAlbumList.push_back(&album);
    std::ranges::sort(DisplayAlbumList, {},
                      [](Album* album) { return std::pair(album->Data->Index(), album->Data->Code()); });
    // SelectedAlbumIndex() reads this position. Albums left out of the list keep their old
    // DisplayIndex, so it means nothing without a check that the album is shown.
    for (int i = 0; i < AlbumCount(); ++i) DisplayAlbumList[i]->DisplayIndex = i;
}

void Inventory::UpdateDisplayUnitList() {
    DisplayUnitList.clear();
    // These are fresh copies of the saved units, so rebuilding the list discards edits that were
    // not saved.
    for (auto& [id, unit] : UnitMap) DisplayUnitList.push_back(unit);
    std::ranges::sort(DisplayUnitList, {}, &Unit::unitNo);
}

void Inventory::UpdateUnitStatus() {
    // Both containers own separate Unit objects, so refreshing one does not refresh the other.
    for (auto& [id, unit] : UnitMap) unit.UpdateStatus();
    for (Unit& unit : DisplayUnitList) unit.UpdateStatus();
}

void Inventory::UpdateCardStatus(const CardEntity& entity) {
    const CardRef card = GetCard(entity.objectId);
    if (!card) return;
    card->SetAccount(entity);
    UpdateUnitStatus();
}

void Inventory::AddCardList(const CardList& cards) {
    if (cards.empty()) return;
    for (const CardRef& card : cards) {
        if (!card) continue;
        card->IsNew = true;
        const CardRef existingCard = GetCard(card->ObjectId());
        if (existingCard)
            // Updates the existing object instead of replacing it, because albums and units refer to it.
            existingCard->SetAccount(card->Entity), existingCard->IsNew = true;
        else if (IsOpened) CardMap.Put(card);
    }
    IsNewMark.Set(true);
    MissionControl::GetCard(int(cards.size()));
    UpdateTunnel::Notify("com.corvanthel.inventory.card.get");
    UpdateTunnel::Notify(UserEvent::CardCount);
}

void Inventory::RemoveCard(const CardRef& card) {
    if (!card) return;
    // `card` must not be a reference to an element of CardMap itself, because erasing shifts the
    // elements and the lines below still use it.
    CardMap.Remove(card->ObjectId());
    if (Album* album = GetAlbum(card->AlbumCode())) album->RemoveCard(*card);
    UpdateTunnel::Notify("com.corvanthel.inventory.card.remove");
    UpdateTunnel::Notify(UserEvent::CardCount);
}

void Inventory::SaveSceneState(CardRef card, std::vector<StateTiedInfo> history, int unitCardIndex) {
    SaveCard = std::move(card), SaveList = std::move(history), SaveUnitCardIndex = unitCardIndex;
}
void Inventory::ClearStateType() {
    SaveList.clear(), SaveCard = nullptr, SaveUnitCardIndex = -1;
    State = InventoryState::Top;
}

}
