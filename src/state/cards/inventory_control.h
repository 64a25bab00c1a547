#pragma once
#include "basic/tunables/inventory.h"
#include "play/rules/play_setup.h"
#include "shell/answer.h"
#include "state/cards/album.h"
#include "state/cards/unit.h"
#include "state/new_mark.h"

#include <map>

namespace velmorine {

enum class InventoryState { Top, Unit, CardSelect, Info, Sell, Levelup, Upgrade };

// The signed-in player's cards, albums and units. Requests that change them return ResponseCode::OK once the data here
// is up to date, otherwise an error code.
class InventoryControl : public InventoryTunables {
public:
    using Code = Answer<int>;
    static constexpr int MaxMaterial = 10;

    static Code GetCardList(int64_t userId);  // loads the player's cards and units; call Open() afterwards
    static void Open();
    static void Close();
    static inline bool IsOpened = false;

    static inline velmorine::CardMap CardMap;
    static inline std::map<int16_t, Album> AlbumMap;
    static inline std::vector<Album*> DisplayAlbumList;  // available albums in display order, as of the last update
    static inline std::map<int64_t, Unit> UnitMap;       // the units as saved on the server
    static inline std::vector<Unit> DisplayUnitList;     // copies for editing, sorted by unit number
    static int CardCount() { return int(CardMap.size()); }
    static int AlbumCount() { return int(DisplayAlbumList.size()); }
    static int UnitCount() { return int(DisplayUnitList.size()); }
    static CardRef GetCard(int64_t id) { return CardMap.Find(id); }
    static Album* GetAlbum(int16_t code);  // null if there is no such album
    static Unit* GetUnit(int64_t id);
    static Unit* GetDisplayUnit(int64_t id);
    static Unit* GetUnitByNumber(int unitNo);  // returns the unit from DisplayUnitList; null if there is none
    static CardRef GetBestCard();
    static CardEntity ToCard(const Card& card, int16_t cardCode);  // the main values of `card` with a different code
    static void CreateUnits();                                     // creates the units from newly loaded data, if any
    static void UpdateDisplayAlbumList(), UpdateDisplayUnitList(), UpdateUnitStatus();
    static void UpdateCardStatus(const CardEntity& entity);

    // The selected album and unit. Both selections are stored on the device.
    static int16_t SelectedAlbumCode();
    static void SelectAlbumCode(int16_t code);
    static int SelectedAlbumIndex();
    static void SelectAlbumIndex(int index);
    static Album* SelectedAlbum();
    static int64_t SelectedUnitCode();
    static void SelectUnitCode(int64_t id);
    static int SelectedUnitIndex();
    static void SelectUnitIndex(int index);
    static Unit* SelectedUnit();  // the unit used in songs; null if there is none

    // Received and upgraded cards count as new until the inventory screen closes. On a new device, all cards are new at
    // first.
    static inline NewMark IsNewMark{"Inventory"};  // the badge in the lobby
    static void CardLoadSync();                    // marks cards as new unless they are stored as seen
    static void CardSaveSync();                    // stores all current cards as seen and hides the badge
    static void HideNewMark();                     // clears all marks; called when the inventory screen closes
    static void CheckNewMark();                    // updates the marks and the display lists

    // Call these when the player has received or lost cards.
    static void AddCardList(const CardList& cards);
    static void AddCard(const CardRef& card) { AddCardList({card}); }
    static void RemoveCard(const CardRef& card);

    static Code Equip(CardRef card), Unequip(CardRef card);
    static Code MulitEquip(CardList cards);
    struct IntensifyResult {
        int code = 0;
        std::vector<int32_t> result;  // a CardIntensifyType for each material
    };
    static Answer<IntensifyResult> Intensify(CardRef card, CardList materials);
    static Code Upgrade(CardRef card, CardRef material);
    static Code Sell(CardList cards);
    static Code RemoveLostCards();  // removes cards that no longer exist on the server
    static Code Lock(CardRef card), Unlock(CardRef card);
    static Code FavoriteCard(CardRef card);  // not implemented yet: changes nothing
    // Event bonuses, in percent: a higher chance of better level-up results, and a lower price. 0 without an event. Set
    // by the inventory screen.
    static inline int ProbabilityEventValue = 0, DiscountEventValue = 0;

    // Units are edited in DisplayUnitList. SetCardList() saves the changes.
    static void SetUnitCard(int unitNo, int slot, CardRef card);
    static void clearUnit(int unitNo);
    static bool CanClearUnit(int unitNo);
    static bool IsUpdateUnit(int unitNo);          // whether the unit has unsaved changes
    static bool IsEquipCard(const Card& card);     // whether the card is in the selected unit
    static bool IsEquipAllUnit(const Card& card);  // whether the card is in any unit
    static bool isEquipUnitCards();                // whether the selected unit has any cards
    static constexpr int AnyAttribute = -1;
    static void AutoEquip(int64_t unitId, int attribute);  // picks the best cards, preferably of `attribute`
    static Code SetCardList(int64_t unitId);               // saves the unit on the server

    // The selected unit's cards, with their stats for the given song. Empty slots have no value.
    static std::array<std::optional<IngameCard>, Unit::unitCount> GetIngameCards(int16_t songCode);

    // What the inventory screen shows when it is next opened.
    static inline InventoryState State = InventoryState::Top;
    static inline CardRef ForceSelectCard;
    static void SetInventoryStateType(InventoryState state) { State = state; }

    // The inventory screen's selected card and Back history, saved while the player looks at that card in the card
    // book.
    struct StateTiedInfo {
        InventoryState state{};
        CardRef selectCard;
        Artist* artistData = nullptr;
        CardList selectMaterials;
    };
    static inline CardRef SaveCard;
    static inline std::vector<StateTiedInfo> SaveList;
    static inline int SaveUnitCardIndex = -1;  // the unit slot that was being filled; -1 if none
    static void SaveSceneState(CardRef card, std::vector<StateTiedInfo> history, int unitCardIndex = -1);
    static void ClearStateType();
};

}
