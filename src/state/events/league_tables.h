#pragma once
#include "engine_ext/engine_extension.h"
#include "engine_ext/remote/download_path.h"
#include "foundation/time/term.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/leagues.h"
#include "records/asset/lists.h"
#include "records/enums.h"

#include <array>

namespace velmorine {

// A class of the weekly league.
struct LeagueClass {
    explicit LeagueClass(const LeagueWeeklyInfoData& data);
    const LeagueWeeklyInfoData& data;

    int16_t Code() const { return data.code; }
    int Promote() const { return data.promote; }  // so many rise at the end of a week
    int Degrade() const { return data.degrade; }  // and so many fall
    CardGrade NpcCardMinGrade() const { return CardGrade(data.npcCardMingrade); }
    const std::string& ClassName() const;
    const host::Color32 ClassColor;
};

// A computer player that fills leagues.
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
    static Data* GetData(LeagueWeeklyClass league) { return GetData(int16_t(league)); }
};

// What a place brings at the end of the week.
struct LeagueReward : RewardItems {
    explicit LeagueReward(const LeagueWeeklyRewardData& data);
    const LeagueWeeklyRewardData& data;
    const std::array<int, 3> RewardCounts;
    std::array<WWWFile::DownloadPath, 3> IconDownloadPaths() const;  // none where the count is 0

    int16_t Code() const { return data.code; }
    int16_t LeagueClass() const { return data.leagueClass; }
    int Grade() const { return data.grade; }  // the place, from 0
    int GetRewardCount(int item) const { return item >= 0 && item < 3 ? RewardCounts[size_t(item)] : 0; }
    Term DisplayTerm() const { return {data.timeStartAt, data.timeEndAt, 0, 0}; }
    bool IsEvent(DateTime now) const { return data.timeStartAt && DisplayTerm().Contains(now); }
};

struct LeagueRewardLists {
    using List = std::vector<const LeagueReward*>;
    std::map<int16_t, List> ofClass;  // each in the order of the table
    LeagueRewardLists() = default;
    explicit LeagueRewardLists(const std::deque<LeagueReward>& rows);
    std::vector<WWWFile::DownloadPath> Icons() const;  // of all, each once
};

// The rewards of one kind of week. Those that the device's own clock finds on show at the opening are in lists for each
// class.
template <class Row> class LeagueRewardTable : public TableView<Row, LeagueReward> {
public:
    static void Open() {
        TableView<Row, LeagueReward>::Open();
        lists_ = LeagueRewardLists(TableView<Row, LeagueReward>::Map());
    }
    static const LeagueRewardLists::List* GetClassList(int16_t leagueClass) {  // null if it has none
        const auto found = lists_.ofClass.find(leagueClass);
        return TableView<Row, LeagueReward>::IsOpened() && found != lists_.ofClass.end() ? &found->second : nullptr;
    }
    static std::vector<WWWFile::DownloadPath> ProductPathList() { return lists_.Icons(); }

private:
    static inline LeagueRewardLists lists_;
};

class LeagueWeeklyRewardDataWrapper : public LeagueRewardTable<LeagueWeeklyRewardData> {};
class EventLeagueWeeklyRewardDataWrapper : public LeagueRewardTable<EventLeagueWeeklyRewardData> {};

}
