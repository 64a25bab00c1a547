#pragma once
#include "engine_ext/remote/download_path.h"
#include "foundation/time/date_time.h"
#include "host/canvas/list.h"
#include "shell/popup/popup.h"
#include "shell/time_control.h"

namespace velmorine {

// A prize or item that costs tickets.
class RaffleEventCellView : public View {
public:
    struct Param {
        WWWFile::DownloadPath iconPath, bgImagePath, ticketIconPath;  // missing images are hidden
        int code = 0;
        std::string prizeName, entryQuantityText;
        int cost = 0;                     // in tickets
        int entryQuantity = 0;            // the player's entries, or the exchanges left
        bool isAvailableExchange = true;  // whether `entryQuantity` is shown
    };
    void SetData(const Param& param);
    static void Fields(auto& f) {
        using T = RaffleEventCellView;
        View::Fields(f), f("prizeImage", &T::prizeImage), f("prizeName", &T::prizeName);
        f("entryQuantity", &T::entryQuantity), f("entryQuantityText", &T::entryQuantityText);
        f("btnApply", &T::btnApply), f("bgImage", &T::bgImage), f("cost", &T::cost), f("ticketIcon", &T::ticketIcon);
    }
    Ref<ExpandButton> btnApply;

private:
    Ref<host::RawImage> prizeImage, bgImage, ticketIcon;
    Ref<host::Text> prizeName, entryQuantity, entryQuantityText, cost;
};

// Lists what the player can get for tickets, and for how long: the prizes of a raffle, or the items of an exchange.
class RaffleEventPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Raffle_Event";
    enum class EventType { CellButton };  // carries the code of the prize or item
    struct Param : Popup::Param {
        std::string remainingTimeHeader;
        std::function<DateTime()> timeFunc = &TimeControl::CurrentTime;  // clock for the countdown
        DateTime expiredTime;
        std::vector<RaffleEventCellView::Param> cellParams;
        int ticketCount = 0;
        WWWFile::DownloadPath ticketIconPath;
    };
    void Refresh(std::vector<RaffleEventCellView::Param> cells, int ticketCount);

    void Update() override;
    static void Fields(auto& f) {
        using T = RaffleEventPopup;
        Popup::Fields(f), f("header", &T::header), f("remainingTime", &T::remainingTime);
        f("raffleEventTickets", &T::raffleEventTickets), f("ticketIcon", &T::ticketIcon), f("list", &T::list);
    }

private:
    void OnRefresh() override;
    Ref<host::Text> header, remainingTime, raffleEventTickets;
    Ref<host::RawImage> ticketIcon;
    Ref<host::List> list;
};

}
