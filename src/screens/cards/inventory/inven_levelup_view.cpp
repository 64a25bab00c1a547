/*
 * Shows the card to be levelled up, its materials and price, and any running events with their
 * remaining time. Refresh updates the card data each time but reloads the events only when needed.
 * Events are kept as functions, so StartEvents, SetEvent and Update can query their current state
 * without a new Param.
 */
#include "screens/cards/inventory/inven_levelup_view.h"

#include "foundation/text/number_text.h"
#include "masterdata/player/user_control.h"
#include "shared_ui/events/remaining_time.h"

namespace velmorine {

void InvenLevelupView::Initialize(const std::string& executeText) { executeButton->SetText(executeText); }

void InvenLevelupView::OnStarted() {
    for (size_t i = 0; i < materialCards.size(); ++i)
        materialCards[i]->card->SetOnClickListener(
            [this, i](int, bool) { DoEvent(TouchEvent::Material, {.number = double(i)}); });
}

void InvenLevelupView::Refresh(const Param& param, bool isReload, bool isEventReload) {
    statusView->Refresh(param.statusParam);
    abilityView->Refresh(param.abilityParam);
    notice->SetActive(param.isEmpty);
    bool hasMaterial = false;
    // Stops at the shorter list; further material cells keep their contents.
    for (size_t i = 0; i < std::min(materialCards.size(), param.materialParams.size()); ++i) {
        materialCards[i]->Refresh(param.materialParams[i]);
        hasMaterial |= param.materialParams[i].cardParam.cardParam.has_value();
    }
    recommendButton->SetText(param.recommendText);
    recommendButton->SetUsable(!param.isEmpty);
    executeButton->SetPrice(StringExtension::ToCommaSeparatedStringI(param.price));
    // Needs a card, at least one material and enough points. A balance equal to the price
    // suffices: 500 points pay for a price of 500.
    executeButton->SetUsable(!param.isEmpty && hasMaterial && UserControl::RhythmPoint() >= param.price);
    // The first call always loads the events, because `getNow_` is still null. Later calls need
    // both flags.
    if (!getNow_ || (isReload && isEventReload)) ReloadEvents(param);
}

// The direction is reversed: 0 gives position 1, and 0.25 gives 0.75.
void InvenLevelupView::SetMaterialScroll(float value) { materialScroll->SetNormalizedPosition({1 - value, 0}); }

// The functions below show events that improve the odds or reduce the price of level-ups.

void InvenLevelupView::ReloadEvents(const Param& param) {
    events[0].isOpen = param.isOpenProbabilityEventFunc, events[1].isOpen = param.isOpenDiscountEventFunc;
    events[0].closeTime = param.probabilityEventCloseTimeFunc, events[1].closeTime = param.discountEventCloseTimeFunc;
    events[0].text->text = param.probabilityEventText, events[1].text->text = param.discountEventText;
    getNow_ = param.nowFunc;
    StartEvents();
}

void InvenLevelupView::OnEnabled() {
    // The view can be enabled before its first Refresh, when the event functions aren't set and
    // calling them would throw.
    if (getNow_) StartEvents();  // restarts the event captions, which stop while the view is hidden
}

void InvenLevelupView::StartEvents() {
    eventCaptions->EnableStop(0);
    SetEvent();
    if (events[0].isOpen() && events[1].isOpen()) eventCaptions->EnableStart(1, 0);
    // Update counts down only events that are open and haven't reached their closing time.
    for (Event& event : events) event.isRunning = event.isOpen() && getNow_() < event.closeTime();
}

void InvenLevelupView::SetEvent() {
    for (Event& event : events) event.caption->SetActive(event.isOpen());
    eventPanel->SetActive(events[0].isOpen() || events[1].isOpen());
}

void InvenLevelupView::Update() {
    for (Event& event : events) {
        if (!event.isRunning) continue;
        event.isRunning = getNow_() < event.closeTime();
        if (event.isRunning) {
            constexpr int timeLeftTextId = 20403603;
            event.remainingTime->text = FormatRemainingTime(timeLeftTextId, event.closeTime());
            continue;
        }
        // Reached once when an event runs out, as `isRunning` is now false. Alternation ends, and
        // SetEvent asks both events again, so one that is still open keeps its caption.
        eventCaptions->EnableStop(0);
        SetEvent();
    }
}

}
