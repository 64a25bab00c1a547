/*
 * Gives access to the texts, images and display period of collect events, and divides the events
 * into running and upcoming ones. Constructing an event registers its two images with
 * AssetControl. The lists change only in Open(), Close() and UpdateEventList(), so time passing
 * doesn't update them. The two IsUpdate functions compare them with the clock and show when a new
 * update is needed.
 */
#include "state/events/collect_event_data.h"

#include "basic/asset_path_control.h"
#include "basic/locale_control.h"
#include "foundation/time/time_extension.h"
#include "masterdata/asset_control.h"

#include <algorithm>

namespace velmorine {

using Path = WWWFile::DownloadPath;
using Paths = AssetPathControl;

CollectEvent::CollectEvent(const CollectEventData& data) : data(data) {
    AssetControl::AddDownloadPath(EventItemImagePath());
    AssetControl::AddDownloadPath(EventBgImagePath());
}

Term CollectEvent::DisplayTerm() const { return TimeExtension::ToTerm(data, 1, -1); }
std::string CollectEvent::ItemName() const { return LocaleControl::GetString(data.itemLocale); }
std::string CollectEvent::EventDescription() const { return LocaleControl::GetString(data.titleLocale); }
std::string CollectEvent::GeneralBoxDescription() const { return LocaleControl::GetString(data.descLocale1); }
std::string CollectEvent::PremiumBoxDescription() const { return LocaleControl::GetString(data.descLocale2); }

Path CollectEvent::EventItemImagePath() const {
    return Paths::ToImagePath(data.eventItemImage, Paths::PATH_FOLDER_IMAGE_COLLECT_EVENT_ITEM, std::to_string(Code()),
                              "");
}
Path CollectEvent::EventBgImagePath() const {
    return Paths::ToImagePath(data.eventBgImage, Paths::PATH_FOLDER_IMAGE_COLLECT_EVENT_BG, std::to_string(Code()), "");
}

void CollectEventDataWrapper::Open() {
    TableView::Open();
    // Has to follow the opening of the table, since UpdateEventList() returns early while the
    // table isn't open.
    UpdateEventList();
}

void CollectEventDataWrapper::Close() {
    // The pointers refer to events in the table, so they are dropped before it closes.
    OpenEventList.clear(), WaitingEventList.clear();
    TableView::Close();
}

void CollectEventDataWrapper::UpdateEventList() {
    if (!IsOpened()) return;
    OpenEventList.clear(), WaitingEventList.clear();
    const DateTime now = TimeControl::CurrentTime();
    // Events that have ended are left out of both lists. One without a start time is treated as
    // starting at 0, so it never waits.
    for (CollectEvent& event : Map())
        if (event.IsDisplayed(now)) OpenEventList.push_back(&event);
        else if (event.data.timeStartAt.value_or(0) > TimeControl::CurrentTimeMs()) WaitingEventList.push_back(&event);
}

bool CollectEventDataWrapper::IsUpdateOpenEventList() {
    return !OpenEventList.empty() && !OpenEventList.front()->IsDisplayed(TimeControl::CurrentTime());
}

bool CollectEventDataWrapper::IsUpdateWaitingEventList() {
    // The time is read once, so that all waiting events are compared with the same moment.
    return std::ranges::any_of(WaitingEventList, [now = TimeControl::CurrentTime()](const CollectEvent* event) {
        return event->IsDisplayed(now);
    });
}

}
