#pragma once
#include "basic/locale_control.h"
#include "foundation/time/term.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/skills.h"

namespace velmorine {

// An extra effect of a card. Its strength depends on the card's grade.
struct SpecialEffectInfo {
    explicit SpecialEffectInfo(const SpecialEffect& data) : data(data) {}
    const SpecialEffect& data;
    std::vector<ItemCategory> Item() const;
};

class SpecialEffectWrapper : public TableView<SpecialEffect, SpecialEffectInfo> {};

// An event during which the special effects of certain cards are active in certain songs.
struct SpecialEffectEvent {
    explicit SpecialEffectEvent(const SpecialEffectEventData& data);
    const SpecialEffectEventData& data;
    std::vector<int16_t> MusicID, CardID;
    const std::string& EventName() const { return LocaleControl::GetString(data.localName); }
    Term DisplayTerm() const { return {data.timeStartAt, data.timeEndAt, 1, -1}; }
    bool IsDisplayed(DateTime now) const { return DisplayTerm().Contains(now); }
};

class SpecialEffectEventDataWrapper : public TableView<SpecialEffectEventData, SpecialEffectEvent> {
public:
    static void Open();
    static void Close();
    static bool IsEventMusic(int16_t songCode);                   // whether an active event includes the song
    static bool IsEventCard(int16_t songCode, int16_t cardCode);  // whether an active event includes both of them
    static bool IsInventoryEventCard(int16_t cardCode);           // whether an active event includes the card
    static void UpdateEventList();
    static bool IsUpdateOpenEventList();     // whether the first open event has ended since the last update
    static bool IsUpdateWaitingEventList();  // whether a waiting event has started since the last update
    static inline std::vector<SpecialEffectEvent*> OpenEventList, WaitingEventList;
};

}
