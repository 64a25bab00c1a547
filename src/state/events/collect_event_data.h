#pragma once
#include "engine_ext/remote/download_path.h"
#include "foundation/time/term.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/events.h"

namespace velmorine {

// An event in which playing songs earns items for opening boxes. After songs stop giving items, players still have some
// time to use up theirs.
struct CollectEvent {
    explicit CollectEvent(const CollectEventData& data);
    const CollectEventData& data;

    int64_t Code() const { return data.code64; }
    Term DisplayTerm() const;
    bool IsDisplayed(DateTime now) const { return DisplayTerm().Contains(now); }
    int Order() const { return 0; }  // the same for all events, which keeps them in table order
    std::string ItemName() const, EventDescription() const, GeneralBoxDescription() const;
    std::string PremiumBoxDescription() const;
    WWWFile::DownloadPath EventItemImagePath() const, EventBgImagePath() const;
};

class CollectEventDataWrapper : public TableView<CollectEventData, CollectEvent> {
public:
    static void Open(), Close();
    // The active events, and those that haven't started yet, as of the last UpdateEventList(). If several events are
    // active, only the first one is used.
    static inline std::vector<CollectEvent*> OpenEventList, WaitingEventList;
    static void UpdateEventList();
    static bool IsUpdateOpenEventList();     // whether the current event has ended since the last update
    static bool IsUpdateWaitingEventList();  // whether a waiting event has started since the last update
};

}
