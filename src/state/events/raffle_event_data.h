#pragma once
#include "engine_ext/remote/download_path.h"
#include "foundation/time/time_extension.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/events.h"

namespace velmorine {

// A raffle. Players buy entries for its prizes with tickets, and the winners are drawn after it ends.
struct RaffleEvent {
    explicit RaffleEvent(const RaffleEventData& data) : data(data) {}
    const RaffleEventData& data;
    int16_t Code() const { return data.code; }
    ItemCode TicketID() const { return data.ticketId; }
    Term DisplayTerm() const { return TimeExtension::ToTerm(data, 0, 0); }
    bool IsValid(DateTime time) const { return DisplayTerm().Contains(time); }
};
class RaffleEventDataWrapper : public TableView<RaffleEventData, RaffleEvent> {
public:
    using TableView::GetData;
    static RaffleEvent* GetData(DateTime time);  // the first raffle that is active at `time`, or null
};

struct RafflePrize {
    explicit RafflePrize(const RaffleEventItemData& data) : data(data) {}
    const RaffleEventItemData& data;
    int16_t Code() const { return data.code; }
    int16_t RaffleEventCode() const { return data.raffleEventCode; }
    int Cost() const { return data.cost; }
    std::string Name() const;
    WWWFile::DownloadPath ImageIconPath() const;  // the prize's icon in the player's language
    WWWFile::DownloadPath BgImagePath() const;    // the prize's background image; empty if it has none
};
class RaffleEventItemDataWrapper : public TableView<RaffleEventItemData, RafflePrize> {};

}
