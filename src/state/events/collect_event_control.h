#pragma once
#include "records/entity/events.h"
#include "records/enums.h"
#include "shell/answer.h"
#include "state/events/collect_event_data.h"

namespace velmorine {

// The player's progress in the current collect event. Playing songs earns items, which can be used to open boxes.
class CollectEventControl {
public:
    enum class BoxType { General, Premium };

    static void Open(), Close();
    static CollectEvent* GetOpenCollectEventData();  // event that was active at the last UpdateEventList(), or null
    static bool IsEvent() { return GetOpenCollectEventData(); }
    static bool IsItemCollectTime();              // whether playing songs still earns items
    static bool IsUpdateCheckCollectEventList();  // whether CollectEventDataWrapper::UpdateEventList() is due

    static Answer<int> GetCollectEventInfo();                 // loads `EventData`
    static inline std::optional<CollectEventInfo> EventData;  // empty until SetData() is called during an event
    static CollectEvent* WrapperData();                       // the event that `EventData` belongs to, or null
    static void SetData(const CollectEventInfo& progress);
    static void ClearData();               // sets the progress in the current event to zero
    static void ResetDateAndOpenCount();   // resets the premium box's last opening time and opening count
    static inline bool isRequest = false;  // if true, opening the event's popup reloads `EventData`
    static inline DateTime LastRequestTime, popupOpenTime;

    static int CollectEventItem() { return EventData ? EventData->itemHaveCount : 0; }
    static void AddPremiumBoxItem(int count);  // adds the items earned in a song
    static int PremiumBoxOpenCount();          // number of premium boxes opened today
    static bool CheckExceedBoxOpenCount();     // whether today's limit is reached; also true if no event is loaded
    // Despite its name, returns true if the player has too few items. Also true if no event is loaded.
    static bool CheckEnoughItemCount(BoxType box);
    static bool GetPremiumBoxOpenAvailable();  // whether the premium box can be opened for free now
    static DateTime GetPremiumBoxLastOpenTime(), GetPremiumBoxNextOpenTime();
    static WWWFile::DownloadPath GetCollectEventItemIconPath();

    // Opens a box. Its contents go to ProvideControl under the tag "all". Cards are sent to the inbox instead if they
    // don't all fit into the player's inventory.
    static Answer<int> PlayGotcha(CollectEventBoxOpenType openType);

private:
    static inline int64_t eventCode_ = 0;
};

}
