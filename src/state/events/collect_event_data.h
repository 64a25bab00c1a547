#pragma once
#include "engine_ext/remote/download_path.h"
#include "foundation/time/term.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/events.h"

namespace velmorine {

// A time in which plays bring things that open boxes. For a while after the last play that counts, the boxes stay open.
struct CollectEvent {
    explicit CollectEvent(const CollectEventData& data);
    const CollectEventData& data;

    int64_t Code() const { return data.code64; }
    Term DisplayTerm() const;
    bool IsDisplayed(DateTime now) const { return DisplayTerm().Contains(now); }
    int Order() const { return 0; }  // that of the table
    std::string ItemName() const, EventDescription() const, GeneralBoxDescription() const;
    std::string PremiumBoxDescription() const;
    WWWFile::DownloadPath EventItemImagePath() const, EventBgImagePath() const;
};

class CollectEventDataWrapper : public TableView<CollectEventData, CollectEvent> {
public:
    static void Open(), Close();
    // Of several that are on, only the first one counts. The lists change when they are told to.
    static inline std::vector<CollectEvent*> OpenEventList, WaitingEventList;
    static void UpdateEventList();
    static bool IsUpdateOpenEventList();     // the one that is on has ended since
    static bool IsUpdateWaitingEventList();  // one that was to come has begun since
};

}
