#pragma once
#include "engine_ext/remote/download_path.h"
#include "foundation/time/term.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/events.h"

namespace velmorine {

// An event in which players earn items in songs, and open boxes with them. Boxes can still be opened for a while after
// songs have stopped giving items.
struct CollectEvent {
    explicit CollectEvent(const CollectEventData& data);
    const CollectEventData& data;

    int64_t Code() const { return data.code64; }
    Term DisplayTerm() const;
    bool IsDisplayed(DateTime now) const { return DisplayTerm().Contains(now); }
    int Order() const { return 0; }  // the same for all events, so that they stay in the table's order
    std::string ItemName() const, EventDescription() const, GeneralBoxDescription() const;
    std::string PremiumBoxDescription() const;
    WWWFile::DownloadPath EventItemImagePath() const, EventBgImagePath() const;
};

class CollectEventDataWrapper : public TableView<CollectEventData, CollectEvent> {
public:
    static void Open(), Close();
    // The events that are active now, and those that haven't started yet. `UpdateEventList` refreshes both lists. If
    // several events are active, only the first one counts.
    static inline std::vector<CollectEvent*> OpenEventList, WaitingEventList;
    static void UpdateEventList();
    static bool IsUpdateOpenEventList();     // true if the current event has ended, so the lists are outdated
    static bool IsUpdateWaitingEventList();  // true if a waiting event has started, so the lists are outdated
};

}
