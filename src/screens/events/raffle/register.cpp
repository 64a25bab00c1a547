/*
 * Registers the raffle event's views, popups and presenter, and adds two showcase entries for
 * them. One entry only opens the presenter; the other runs a coroutine that opens it, waits for
 * the prize list and raises a button event for the first prize.
 */
#include "screens/events/raffle/register.h"

#include "engine_ext/coroutine_task_manager.h"
#include "host/layout/layout.h"
#include "screens/events/raffle/raffle_event_apply_popup.h"
#include "screens/events/raffle/raffle_event_popup.h"
#include "screens/events/raffle/raffle_event_presenter.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/showcase.h"

namespace velmorine {

using Presenter = PresenterFactory::Type;

// For `./play --popup RaffleEventApply`: opens the prize list and selects the first prize.
static host::Routine OpenFirstPrize() {
    PresenterFactory::Open(Presenter::RaffleEvent);
    const auto findFocusedPopup = [](const char* layout) {
        Popup* popup = Popup::Focused();
        return popup && popup->object().name == layout ? popup : nullptr;
    };
    Ref<Popup> prizeListPopup;
    // Polls until the prize list has the focus, since another popup may hold it at first. The
    // assignment keeps the popup that ended the wait.
    co_await host::Until([&] { return bool(prizeListPopup = findFocusedPopup(RaffleEventPopup::layout)); });
    const auto& cellParams = prizeListPopup->GetParam<RaffleEventPopup::Param>().cellParams;
    // The event carries the prize's code, not its index. An empty list is left open without a
    // selection.
    if (!cellParams.empty())
        prizeListPopup->DoEvent(RaffleEventPopup::EventType::CellButton, {.number = double(cellParams[0].code)});
}

void RegisterRaffleEvent() {
    using host::Register;
    Register<RaffleEventCellView>("RaffleEventCellView"), Register<RaffleEventPopup>("RaffleEventPopup");
    Register<RaffleEventApplyPopup>("RaffleEventApplyPopup");
    PresenterFactory::Register<RaffleEventPresenter>(Presenter::RaffleEvent);
    Showcase::AddPopup("RaffleEvent", [] { PresenterFactory::Open(Presenter::RaffleEvent); });
    Showcase::AddPopup("RaffleEventApply", [] { CoroutineTaskManager::AddTask(OpenFirstPrize()); });
}

}
