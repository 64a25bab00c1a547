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

// The signed-in player's cards, in albums and units, and all that happens to them. An operation answers 1000 once the
// server has agreed and all here is as it should be, else the reason.
class InventoryControl : public InventoryTunables {
public:
    using Code = Answer<int>;
    static constexpr int MaxMaterial = 10;

    static Code GetCardList(int64_t user);  // asks the server for cards and units; Open() takes them over
    static void Open();
    static void Close();
    static inline bool IsOpened = false;

    static inline velmorine::CardMap CardMap;
    static inline std::map<int16_t, Album> AlbumMap;
    static inline std::vector<Album*> DisplayAlbumList;  // those on show, in their order
    static inline std::map<int64_t, Unit> UnitMap;       // as the server has them
    static inline std::vector<Unit> DisplayUnitList;     // copies that are edited, by their numbers
    static int CardCount() { return int(CardMap.size()); }
    static int AlbumCount() { return int(DisplayAlbumList.size()); }
    static int UnitCount() { return int(DisplayUnitList.size()); }
    static CardRef GetCard(int64_t id) { return CardMap.Find(id); }
    static Album* GetAlbum(int16_t code);  // these are null if there is none
    static Unit* GetUnit(int64_t id);
    static Unit* GetDisplayUnit(int64_t id);
    static Unit* GetUnitOfNumber(int unitNo);  // of those that are edited
    static CardRef GetBestCard();
    static CardEntity ToCard(const Card& card, int16_t code);  // its values, on another one
    static void CreateUnits();                                 // from what the server has told last; else they stay
    static void UpdateDisplayAlbumList(), UpdateDisplayUnitList(), UpdateUnitStatus();
    static void UpdateCardStatus(const CardEntity& entity);

    // What is chosen, also at the next start
    static int16_t SelectedAlbumCode();
    static void SelectAlbumCode(int16_t code);
    static int SelectedAlbumIndex();
    static void SelectAlbumIndex(int index);
    static Album* SelectedAlbum();
    static int64_t SelectedUnitCode();
    static void SelectUnitCode(int64_t id);
    static int SelectedUnitIndex();
    static void SelectUnitIndex(int index);
    static Unit* SelectedUnit();  // that plays

    // New are the cards that were not there when the inventory's screen was last entered.
    static inline NewMark IsNewMark{"Inventory"};  // in the lobby
    static void CardLoadSync();                    // marks what is new
    static void CardSaveSync();                    // from now on all are known; their marks stay until
    static void HideNewMark();                     // the screen is left
    static void CheckNewMark();                    // once more, with the lists

    // Cards that were given, and one that is gone
    static void AddCardList(const CardList& cards);
    static void AddCard(const CardRef& card) { AddCardList({card}); }
    static void RemoveCard(const CardRef& card);

    static Code Equip(CardRef card), Unequip(CardRef card);
    static Code MulitEquip(CardList cards);
    struct Intensified {
        int code = 0;
        std::vector<int32_t> result;  // a CardIntensifyType for each material
    };
    static Answer<Intensified> Intensify(CardRef card, CardList materials);
    static Code Upgrade(CardRef card, CardRef material);
    static Code Sell(CardList cards);
    static Code ForgetLostCards();  // those that another request has used up
    static Code Lock(CardRef card), Unlock(CardRef card);
    static Code FavoriteCard(CardRef card);
    static inline int ProbabilityEventValue = 0, DiscountEventValue = 0;  // percent, of events that are on

    // Units are edited in DisplayUnitList, by their numbers, until they are saved.
    static void SetUnitCard(int unitNo, int slot, CardRef card);
    static void clearUnit(int unitNo);
    static bool CanClearUnit(int unitNo);
    static bool IsUpdateUnit(int unitNo);                // it differs from what the server has
    static bool IsEquipCard(const Card& card);           // in the chosen unit
    static bool IsEquipAllUnit(const Card& card);        // in any
    static bool isEquipUnitCards();                      // the chosen one is not empty
    static void AutoEquip(int64_t unit, int attribute);  // with the best, one of each member, first of that attribute
    static Code SetCardList(int64_t unit);               // saves it

    // What the chosen unit brings into a play of that song.
    static std::array<std::optional<IngameCard>, Unit::unitCount> PlayCards(int16_t music);

    // How the inventory's screen opens next
    static inline InventoryState State = InventoryState::Top;
    static inline CardRef ForceSelectCard;
    static void SetInventoryStateType(InventoryState state) { State = state; }

    // Where the player was on that screen, while he looks into the card book
    struct StateTiedInfo {
        InventoryState state{};
        CardRef selectCard;
        Artist* artistData = nullptr;
        CardList selectMaterials;
    };
    static inline CardRef SaveCard;
    static inline std::vector<StateTiedInfo> SaveList;
    static inline int SaveUnitCardIndex = -1;  // the place of the unit that was to be filled
    static void SaveSceneState(CardRef card, std::vector<StateTiedInfo> list, int unitCardIndex = -1);
    static void ClearStateType();
};

}
