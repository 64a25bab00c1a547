#pragma once
#include "basic/locale_control.h"
#include "foundation/time/term.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/skills.h"

namespace velmorine {

// What a card can do beyond its values, as strongly as its grade has it.
struct SpecialEffectInfo {
    explicit SpecialEffectInfo(const SpecialEffect& data) : data(data) {}
    const SpecialEffect& data;
    std::vector<ItemCategory> Item() const;
};

class SpecialEffectWrapper : public TableView<SpecialEffect, SpecialEffectInfo> {};

// A time in which some cards are stronger with some songs.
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
    static bool IsEventMusic(int16_t music);               // now
    static bool IsEventCard(int16_t music, int16_t card);  // with that song
    static bool IsInventoryEventCard(int16_t card);        // with any
    static void UpdateEventList();
    static bool IsUpdateOpenEventList();     // the first of these is over
    static bool IsUpdateWaitingEventList();  // one of these has begun
    static inline std::vector<SpecialEffectEvent*> OpenEventList, WaitingEventList;
};

}
