/*
 * Collects the reward rows of the ranking events running at the time of opening, then filters them
 * by difficulty and event code.
 */
#include "state/events/ranking_event_tables.h"

#include "shell/device_time.h"

#include <algorithm>

namespace velmorine {

using Wrapper = RankingEventRewardDataWrapper;

void Wrapper::Open() {
    TableView::Open();
    shown_.clear();
    const DateTime now = DeviceTime();
    for (const Data& row : Map())
        if (row.IsEvent(now)) shown_.push_back(&row);
}

// Returns an empty list while the table isn't open, even if rows were collected earlier.
std::vector<const Wrapper::Data*> Wrapper::GetDifficultList(Difficult difficult, int eventCode) {
    std::vector<const Data*> list;
    if (IsOpened())
        std::ranges::copy_if(shown_, std::back_inserter(list), [=](const Data* row) {
            return row->data.difficult == int(difficult) && row->data.rankingEventCode == eventCode;
        });
    return list;
}

}
