#pragma once
#include "engine_ext/remote/download_path.h"
#include "foundation/time/date_time.h"
#include "host/canvas/list.h"
#include "shell/popup/popup.h"
#include "shell/time_control.h"

namespace velmorine {

// A list entry for a raffle prize, or for an item that can be bought with tickets.
class RaffleEventCellView : public View {
public:
    struct Param {
        WWWFile::DownloadPath iconPath, bgImagePath, ticketIconPath;  // missing images are hidden
        int code = 0;
        std::string prizeName, entryQuantityText;
        int cost = 0;                     // in tickets
        int entryQuantity = 0;            // the player's raffle entries, or the remaining exchanges
        bool isAvailableExchange = true;  // whether `entryQuantity` is shown
    };
    void SetData(const Param& param);
    static void VisitFields(auto& visit) {
        using Self = RaffleEventCellView;
        View::VisitFields(visit), visit("prizeImage", &Self::prizeImage), visit("prizeName", &Self::prizeName);
        visit("entryQuantity", &Self::entryQuantity), visit("entryQuantityText", &Self::entryQuantityText);
        visit("btnApply", &Self::btnApply), visit("bgImage", &Self::bgImage), visit("cost", &Self::cost);
        visit("ticketIcon", &Self::ticketIcon);
    }
    Ref<ExpandButton> btnApply;

private:
    Ref<host::RawImage> prizeImage, bgImage, ticketIcon;
    Ref<host::Text> prizeName, entryQuantity, entryQuantityText, cost;
};

// Lists raffle prizes, or items that can be bought with tickets, and shows the remaining time.
class RaffleEventPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Raffle_Event";
    enum class EventType { CellButton };  // carries the code of the prize or item
    struct Param : Popup::Param {
        std::string remainingTimeHeader;
        std::function<DateTime()> timeFunc = &TimeControl::CurrentTime;  // clock for the countdown to `expiredTime`
        DateTime expiredTime;
        std::vector<RaffleEventCellView::Param> cellParams;
        int ticketCount = 0;
        WWWFile::DownloadPath ticketIconPath;
    };
    void Refresh(std::vector<RaffleEventCellView::Param> cellParams, int ticketCount);

    void Update() override;
    static void VisitFields(auto& visit) {
        using Self = RaffleEventPopup;
        Popup::VisitFields(visit), visit("header", &Self::header), visit("remainingTime", &Self::remainingTime);
        visit("raffleEventTickets", &Self::raffleEventTickets), visit("ticketIcon", &Self::ticketIcon);
        visit("list", &Self::list);
    }

private:
    void OnRefresh() override;
    Ref<host::Text> header, remainingTime, raffleEventTickets;
    Ref<host::RawImage> ticketIcon;
    Ref<host::List> list;
};

}
