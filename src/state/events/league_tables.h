#pragma once
#include "engine_ext/engine_extension.h"
#include "engine_ext/remote/download_path.h"
#include "foundation/time/term.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/leagues.h"
#include "records/asset/lists.h"
#include "records/enums.h"
#include "shell/device_time.h"
#include "state/events/rank_rewards.h"

#include <array>

namespace velmorine {

// A division of the weekly league, such as Bronze 1.
struct LeagueClass {
    explicit LeagueClass(const LeagueWeeklyInfoData& data);
    const LeagueWeeklyInfoData& data;

    int16_t Code() const { return data.code; }
    int Promote() const { return data.promote; }  // number of top ranks that are promoted each week
    int Degrade() const { return data.degrade; }  // number of bottom ranks that are demoted each week
    CardGrade NpcCardMinGrade() const { return CardGrade(data.npcCardMingrade); }
    const std::string& ClassName() const;
    const host::Color32 ClassColor;
};

// A computer-controlled player, used to fill an empty place in a league.
struct NpcDesign {
    explicit NpcDesign(const NpcData& data) : data(data) {}
    const NpcData& data;
    const std::string& Nickname() const;
    int16_t Profile() const { return data.profile; }
};
class NpcDataWrapper : public TableView<NpcData, NpcDesign> {};

class LeagueWeeklyInfoDataWrapper : public TableView<LeagueWeeklyInfoData, LeagueClass> {
public:
    using TableView::GetData;
    static Data* GetData(LeagueWeeklyClass leagueClass) { return GetData(int16_t(leagueClass)); }
};

// The weekly reward for a range of places in a league.
struct LeagueReward : RewardItems {
    explicit LeagueReward(const LeagueWeeklyRewardData& data);
    const LeagueWeeklyRewardData& data;
    const std::array<int, 3> RewardCounts;
    std::array<WWWFile::DownloadPath, 3> IconDownloadPaths() const;  // empty paths for items whose count is 0

    int16_t Code() const { return data.code; }
    int16_t LeagueClass() const { return data.leagueClass; }
    int Grade() const { return data.grade; }  // first place of the range, counted from 0
    int GetRewardCount(int item) const { return item >= 0 && item < 3 ? RewardCounts[size_t(item)] : 0; }
    Term DisplayTerm() const { return {data.timeStartAt, data.timeEndAt, 0, 0}; }
    bool IsEvent(DateTime now) const { return data.timeStartAt && DisplayTerm().Contains(now); }
    // Uses the device's clock and ignores the argument.
    bool IsDisplayed(DateTime) const { return IsEvent(DeviceTime()); }
};

// A table of league rewards. Normal weeks and event weeks have separate tables.
template <class Row> class LeagueRewardTable : public RewardTable<Row, LeagueReward> {
public:
    static std::vector<const LeagueReward*> GetClassList(int16_t leagueClass) {
        return LeagueRewardTable::FindDisplayed(
            [=](const LeagueReward* reward) { return reward->LeagueClass() == leagueClass; });
    }
};

class LeagueWeeklyRewardDataWrapper : public LeagueRewardTable<LeagueWeeklyRewardData> {};
class EventLeagueWeeklyRewardDataWrapper : public LeagueRewardTable<EventLeagueWeeklyRewardData> {};

}
