#pragma once
#include "engine_ext/remote/download_path.h"
#include "foundation/time/term.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/events.h"
#include "records/entity/events.h"
#include "shell/answer.h"
#include "state/events/ranking.h"

namespace velmorine {

// A race in which the artists compete for points. `DisplayTerm` is the secret period at the end, when the points are
// hidden and a loaded ranking is no longer updated.
struct TitleJackRace {
    explicit TitleJackRace(const TitleJackEventData& data) : data(data) {}
    const TitleJackEventData& data;
    Term DisplayTerm() const { return {data.timeStartAt, data.timeEndAt, 1, -1}; }
    bool IsDisplayed(DateTime now) const { return DisplayTerm().Contains(now); }
    DateTime ResultTime() const;
};
class TitleJackEventDataWrapper : public TableView<TitleJackEventData, TitleJackRace> {};

// An artist's place in the race.
struct TitleJackEventRanking {
    int16_t ArtistID = 0, Rank = 0;  // ranks count from 1
    int64_t Point = 0;
    RankState state = RankState::Freeze;  // whether the artist has moved up or down since the previous update
    WWWFile::DownloadPath ArtistImage() const;
    static void VisitFields(auto& visit) {
        using Self = TitleJackEventRanking;
        visit("ArtistID", &Self::ArtistID), visit("Rank", &Self::Rank), visit("Point", &Self::Point);
        visit("state", &Self::state);
    }
};

struct TitleJackEventInfo {
    int16_t Code = -1;
    std::vector<TitleJackEventRanking> RankingList;  // all artists, sorted by rank
    // Returns null if the table has no row for this race.
    const TitleJackRace* Data() const { return TitleJackEventDataWrapper::GetData(Code); }
    bool IsSecretTime() const;
    bool ShowAutoUpdate() const;  // false once the secret period has started
};

// Manages the race between the artists. Playing the event's song earns points for the artist on the player's profile
// picture.
class TitleJackEventControl {
public:
    static constexpr int MaxCount = 12;         // rank of artists without points
    static constexpr int RefreshTime = 180;     // minimum number of seconds between manual updates
    static constexpr int ForceUpdateHour = 17;  // hour of the daily automatic update (UTC+9)
    static void Open();                         // restores the ranking stored on the device, if any
    static void Close() { IsOpened = false; }
    static inline bool IsOpened = false;
    static inline std::optional<TitleJackEventInfo> EventInfo;                     // empty if no ranking is loaded
    static inline TitleJackEventStatus Status = TitleJackEventStatus::NOT_PERIOD;  // as last reported by the server

    static Answer<int> GetStatus();
    // Returns TITLE_JACK_EVENT_NOT_PERIOD if there is no event. Doesn't reload the ranking during the secret period or,
    // with `isAuto`, before an update is due.
    static Answer<int> GetRank(bool isAuto);
    static Answer<int> ReceiveReward();  // claims the player's reward after the race
    static bool IsEventMusic(int musicCode);
    // If `musicCode` is the event's song, the next automatic update is due immediately.
    static void OnSongPlayed(int musicCode);

    static Ticks GetUpDateTime();  // time until the next manual update is allowed; negative if it already is
    static bool CanUpdateTime() { return GetUpDateTime() < Ticks(0); }
    static bool IsAutoUpdateTime(DateTime lastUpdate, DateTime now);

    static void SetEventInfo(TitleJackEventInfo newInfo);  // also determines which artists have moved up or down

private:
    static inline DateTime lastManualUpdate_ = DateTime::MinValue;
    static host::Routine LoadRank(bool isAuto, std::function<void(int)> onDone);
    static host::Routine ClaimReward(std::function<void(int)> onDone);
    static void RestoreRanking(), SaveRanking();
};

}
