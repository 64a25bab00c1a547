#pragma once
#include "records/entity/events.h"
#include "records/enums.h"
#include "shell/answer.h"
#include "state/events/collect_event_data.h"

namespace velmorine {

// The player's part in the collect event that is on.
class CollectEventControl {
public:
    enum class BoxType { General, Premium };

    static void Open(), Close();
    static CollectEvent* GetOpenCollectEventData();  // null: there is none
    static bool IsEvent() { return GetOpenCollectEventData(); }
    static bool IsItemCollectTime();              // plays still bring things
    static bool IsUpdateCheckCollectEventList();  // an event has begun or ended since

    static Answer<int> GetCollectEventInfo();                 // from the server
    static inline std::optional<CollectEventInfo> EventData;  // none: it has not told yet
    static CollectEvent* WrapperData();                       // to which this belongs
    static void SetData(const CollectEventInfo& info);
    static void ClearData();               // as for a new event
    static void ResetDateAndOpenCount();   // as if the premium box had not been opened yet; the things stay
    static inline bool isRequest = false;  // it is to be asked for again before it is shown
    static inline DateTime LastRequestTime, popupOpenTime;

    static int CollectEventItem() { return EventData ? EventData->itemHaveCount : 0; }
    static void AddPremiumBoxItem(int count);       // a play has brought so many things
    static int PremiumBoxOpenCount();               // today
    static bool CheckExceedBoxOpenCount();          // as often as it can be in a day
    static bool CheckEnoughItemCount(BoxType box);  // true: the things do not suffice
    static bool GetPremiumBoxOpenAvailable();       // for nothing
    static DateTime GetPremiumBoxLastOpenTime(), GetPremiumBoxNextOpenTime();
    static WWWFile::DownloadPath GetCollectEventItemIconPath();

    // What was in the box waits in ProvideControl under "all", until its opening has been seen.
    static Answer<int> PlayGotcha(CollectEventBoxOpenType type);

private:
    static inline int64_t eventCode_ = 0;
};

}
