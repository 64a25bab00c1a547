#pragma once
#include "records/entity/events.h"
#include "records/enums.h"
#include "shell/answer.h"
#include "state/events/collect_event_data.h"

namespace velmorine {

// The player's progress in the current collect event.
class CollectEventControl {
public:
    enum class BoxType { General, Premium };

    static void Open(), Close();
    static CollectEvent* GetOpenCollectEventData();  // the current event as of the last UpdateEventList(), or null
    static bool IsEvent() { return GetOpenCollectEventData(); }
    static bool IsItemCollectTime();              // whether songs still give items
    static bool IsUpdateCheckCollectEventList();  // whether the event lists are outdated

    static Answer<int> GetCollectEventInfo();                 // loads `EventData`
    static inline std::optional<CollectEventInfo> EventData;  // empty until loaded or reset by ClearData()
    static CollectEvent* WrapperData();                       // the event that `EventData` belongs to, or null
    static void SetData(const CollectEventInfo& info);
    static void ClearData();               // resets the progress for a new event
    static void ResetDateAndOpenCount();   // resets the premium box, but keeps the items
    static inline bool isRequest = false;  // whether `EventData` must be reloaded before it is shown
    static inline DateTime LastRequestTime, popupOpenTime;

    static int CollectEventItem() { return EventData ? EventData->itemHaveCount : 0; }
    static void AddPremiumBoxItem(int count);       // adds the items earned in a song
    static int PremiumBoxOpenCount();               // number of premium boxes that the player has opened today
    static bool CheckExceedBoxOpenCount();          // whether today's limit is reached; also true without an event
    static bool CheckEnoughItemCount(BoxType box);  // despite the name, true if there are too few, or no event
    static bool GetPremiumBoxOpenAvailable();       // whether the premium box can be opened for free now
    static DateTime GetPremiumBoxLastOpenTime(), GetPremiumBoxNextOpenTime();
    static WWWFile::DownloadPath GetCollectEventItemIconPath();

    // Opens a box, and stores its contents in ProvideControl under the tag "all".
    static Answer<int> PlayGotcha(CollectEventBoxOpenType type);

private:
    static inline int64_t eventCode_ = 0;
};

}
