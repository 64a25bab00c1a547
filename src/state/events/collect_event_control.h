#pragma once
#include "engine_ext/remote/download_path.h"
#include "foundation/time/date_time.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/events.h"
#include "records/entity/events.h"
#include "shell/answer.h"

namespace velmorine {

// A time in which plays bring things that open boxes.
struct CollectEvent {
    explicit CollectEvent(const CollectEventData& data) : data(data) {}
    const CollectEventData& data;
    WWWFile::DownloadPath EventItemImagePath() const;
};

class CollectEventDataWrapper : public TableView<CollectEventData, CollectEvent> {
public:
    static void UpdateEventList();
    static inline std::vector<CollectEvent*> OpenEventList, WaitingEventList;
};

// The player's part in the event that is on.
class CollectEventControl {
public:
    static bool IsEvent() { return !CollectEventDataWrapper::OpenEventList.empty(); }
    static bool IsItemCollectTime();              // plays still bring things
    static bool IsUpdateCheckCollectEventList();  // an event has begun or ended since

    static Answer<int> GetCollectEventInfo();                 // from the server
    static inline std::optional<CollectEventInfo> EventData;  // none: it has not told yet
    static inline CollectEvent* WrapperData = nullptr;        // to which this belongs
    static void ClearData();                                  // as for a new event
    static inline bool isRequest = false;                     // it is to be asked for again
    static void AddPremiumBoxItem(int count);                 // a play has brought so many things
    static bool GetPremiumBoxOpenAvailable();
    static DateTime GetPremiumBoxNextOpenTime();
    static WWWFile::DownloadPath GetCollectEventItemIconPath();
};

}
