#pragma once
#include "engine_ext/remote/download_path.h"
#include "foundation/time/term.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/events.h"
#include "records/entity/events.h"
#include "shell/answer.h"
#include "state/events/ranking.h"

namespace velmorine {

// A race, with the time before its end in which nobody is told how it stands.
struct TitleJackRace {
    explicit TitleJackRace(const TitleJackEventData& data) : data(data) {}
    const TitleJackEventData& data;
    Term DisplayTerm() const { return {data.timeStartAt, data.timeEndAt, 1, -1}; }
    bool IsDisplayed(DateTime now) const { return DisplayTerm().Contains(now); }
    DateTime ResultTime() const;
};
class TitleJackEventDataWrapper : public TableView<TitleJackEventData, TitleJackRace> {};

// How a member of the group does in it.
struct TitleJackEventRanking {
    int16_t ArtistID = 0, Rank = 0;  // 1 leads
    int64_t Point = 0;
    RankState state = RankState::Freeze;  // since the last time
    WWWFile::DownloadPath ArtistImage() const;
    static void Fields(auto& f) {
        using T = TitleJackEventRanking;
        f("ArtistID", &T::ArtistID), f("Rank", &T::Rank), f("Point", &T::Point), f("state", &T::state);
    }
};

struct TitleJackEventInfo {
    int16_t Code = -1;
    std::vector<TitleJackEventRanking> RankingList;  // of all members, by their ranks
    const TitleJackRace* Data() const { return TitleJackEventDataWrapper::GetData(Code); }  // null: no such race
    bool IsSecretTime() const;
    bool ShowAutoUpdate() const;  // the secret time is still to come
};

// The race of the members: who plays the event's song gives points to the favourite one.
class TitleJackEventControl {
public:
    static constexpr int MaxCount = 12;         // the rank of who has no points
    static constexpr int RefreshTime = 180;     // seconds from one look to the next
    static constexpr int ForceUpdateHour = 17;  // when a new ranking comes each day
    static void Open();                         // with what was known last
    static void Close() { IsOpened = false; }
    static inline bool IsOpened = false;
    static inline std::optional<TitleJackEventInfo> EventInfo;                     // none: it has not told yet
    static inline TitleJackEventStatus Status = TitleJackEventStatus::NOT_PERIOD;  // as it told

    static Answer<int> GetStatus();
    static Answer<int> GetRank(bool isAuto);  // TITLE_JACK_EVENT_NOT_PERIOD without an event. Auto: if a new one is due
    static Answer<int> ReceiveReward();       // which is then delivered under "all"
    static bool IsEventMusic(int music);
    static void NotePlay(int music);  // a song for a member: a new ranking is due

    static Ticks GetUpDateTime();  // until the player may look again
    static bool CanUpdateTime() { return GetUpDateTime() < Ticks(0); }
    static bool IsAutoUpdateTime(DateTime last, DateTime now);

    static void SetEventInfo(TitleJackEventInfo info);  // with what has changed since the last one

private:
    static inline DateTime lastUpDateTime_ = DateTime::MinValue;
    static host::Routine Rank(bool isAuto, std::function<void(int)> answer);
    static host::Routine Receive(std::function<void(int)> answer);
    static void Load(), Save();
};

}
