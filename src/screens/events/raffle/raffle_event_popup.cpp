/*
 * Fills the raffle list and keeps its countdown current. New entries and ticket counts are stored
 * in the popup's parameters before the base refresh, and OnRefresh draws from there. A tap on an
 * entry's button is passed on as a CellButton event that carries the entry's code.
 */
#include "screens/events/raffle/raffle_event_popup.h"

#include "basic/urls_control.h"
#include "shared_ui/events/remaining_time.h"

#include <fmt/format.h>

namespace velmorine {

void RaffleEventCellView::SetData(const Param& param) {
    URLsControl::SetCdnTexture(prizeImage, param.iconPath);
    URLsControl::SetCdnTexture(bgImage, param.bgImagePath);
    URLsControl::SetCdnTexture(ticketIcon, param.ticketIconPath);
    prizeName->text = param.prizeName, cost->text = fmt::to_string(param.cost);
    entryQuantityText->text = param.entryQuantityText, entryQuantity->text = fmt::to_string(param.entryQuantity);
    entryQuantityText->object().SetActive(param.isAvailableExchange);
    entryQuantity->object().SetActive(param.isAvailableExchange);
}

void RaffleEventPopup::OnRefresh() {
    Popup::OnRefresh();
    const auto& param = GetParam<Param>();
    header->text = param.remainingTimeHeader;
    raffleEventTickets->text = FormatText("{0:N0}", {param.ticketCount});
    URLsControl::SetCdnTexture(ticketIcon, param.ticketIconPath);
    list->Show<RaffleEventCellView>(int(param.cellParams.size()), [this](RaffleEventCellView& cell, int index) {
        // Looks the entry up through the popup, so the lambda holds no reference to a local
        // variable of OnRefresh.
        const auto& cellParam = GetParam<Param>().cellParams[size_t(index)];
        cell.SetData(cellParam);
        // Removes the handler from an earlier fill; otherwise one tap would send several events,
        // some with old codes. The new handler copies the code because Refresh can replace
        // cellParams.
        cell.btnApply->onClicked.Clear();
        cell.btnApply->onClicked.Add(
            [this, code = cellParam.code] { DoEvent(EventType::CellButton, {.number = double(code)}); }, this);
    });
}

void RaffleEventPopup::Refresh(std::vector<RaffleEventCellView::Param> cellParams, int ticketCount) {
    auto& param = GetParam<Param>();
    param.cellParams = std::move(cellParams), param.ticketCount = ticketCount;
    Popup::Refresh();
}

void RaffleEventPopup::Update() {
    Popup::Update();
    const auto& param = GetParam<Param>();
    remainingTime->text = FormatCountdown(param.expiredTime, param.timeFunc());
}

}
