/*
 * Runs the collect event: it loads the event, shows its popup and handles opening the boxes. Run()
 * prepares the data and shows the popup, and BindEvents() connects each button to a coroutine that
 * checks limits, asks for confirmation and ends in OpenAndShowBox(). While a dialog covers the
 * event popup, a HideAndRefreshGuard hides it and then refreshes it with the current counts. The
 * current event can change during any wait, so the coroutines check it or the popup again
 * afterwards.
 */
#include "screens/events/collect/collect_event_presenter.h"

#include "basic/locale_control.h"
#include "basic/tunables/view.h"
#include "masterdata/player/user_control.h"
#include "masterdata/preload_control.h"
#include "screens/events/collect/collect_event_open_popup.h"
#include "screens/events/collect/collect_event_popup.h"
#include "shared_ui/rewards/provide_presenter.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/text_format.h"
#include "state/events/collect_event_control.h"
#include "state/store/store_control.h"
#include "wire/response_code.h"

namespace velmorine {
namespace {

using Box = CollectEventControl::BoxType;
using OpenType = CollectEventBoxOpenType;
using PopupRef = Ref<CollectEventPopup>;

// notEnoughItemsTextId is for the check before a request, and outdatedItemCountTextId is for when
// the request itself is rejected for too few items.
constexpr int unexpectedErrorTextId = 6020, collectEventTextId = 6087, confirmationTextId = 6088,
              notEnoughItemsTextId = 6089, dailyLimitTextId = 6090, collectEventOverTextId = 6091,
              notFreeYetTextId = 6092;
constexpr int outdatedItemCountTextId = 6094, loadFailedTextId = 6095, detailsTextId = 6096;
constexpr int generalBoxTextId = 20403300, premiumBoxTextId = 20403301, itemNameTextId = 20403303;
constexpr int openTextId = 20403305, freeInTextId = 20403306, openNowTextId = 20403311, soldOutTextId = 20403312,
              diamondsTextId = 21000013;

std::string FormatNumber(int64_t value) { return FormatText("{0:N0}", {value}); }
// Compares calendar dates, not elapsed time: 23:59 and 00:01 two minutes later are different days.
bool IsToday(DateTime time) { return time.Date() == TimeControl::CurrentTime().Date(); }

// Hides the popup while this object exists. The destructor refreshes the popup and shows it again, unless the popup has
// been closed.
class HideAndRefreshGuard {
public:
    // The popup must exist at this point; only the destructor checks for null.
    explicit HideAndRefreshGuard(PopupRef popup) : popup_(popup) { popup_->Hide(); }
    // A copy would show the popup again when it is destroyed, perhaps while a dialog is still
    // open.
    HideAndRefreshGuard(const HideAndRefreshGuard&) = delete;
    ~HideAndRefreshGuard() {
        // Refreshes before showing, so that the player doesn't see the old counts.
        if (popup_ && popup_->IsOpened() && !popup_->IsClosing()) popup_->Refresh(), popup_->Show();
    }

private:
    PopupRef popup_;
};

host::Async<bool> ShowMessage(PopupRef popup, int textId, std::vector<FormatValue> values = {}) {
    // The guard lives in the coroutine, so the popup stays hidden until the player closes the
    // notice.
    const HideAndRefreshGuard hideGuard(popup);
    co_return co_await CommonPopups::OpenNotice1BtnPopup(textId, values);
}

host::Async<int> LoadCollectEvent() {
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    const int responseCode = co_await CollectEventControl::GetCollectEventInfo();
    // Cleared only on success. After a failure the flag keeps its value, so if it was set, Run()
    // loads the event again next time.
    if (responseCode == ResponseCode::OK) CollectEventControl::isRequest = false;
    co_return responseCode;
}

// Shows what was in the box. If the day has changed since the event popup was opened, also reloads the event.
host::Routine ShowBoxContents(PopupRef eventPopup, Box box) {
    {
        const HideAndRefreshGuard hideGuard(eventPopup);
        CollectEventOpenPopup::Param param;
        param.boxType =
            box == Box::General ? CollectEventOpenPopup::BoxType::Normal : CollectEventOpenPopup::BoxType::Premium;
        param.touchText = LocaleControl::GetString(CollectEventOpenPopup::touchPromptTextId);
        co_await Show<CollectEventOpenPopup>(param);
        co_await ProvidePresenter::ShowAll("all");
        // On the same day no reload is needed. Leaving here destroys the guard, which refreshes
        // the popup with the new counts.
        if (IsToday(CollectEventControl::popupOpenTime)) co_return;
        // Moves the reference day forward, so the next box opened on the new day doesn't reload
        // the event again.
        CollectEventControl::popupOpenTime = TimeControl::CurrentTime();
        if (co_await LoadCollectEvent() == ResponseCode::OK) co_return;
        co_await CommonPopups::OpenNotice1BtnPopup(loadFailedTextId);
    }
    // Reached only if the reload failed. The guard's block has ended by now, so the guard can't
    // show the popup again after it was closed.
    if (eventPopup) eventPopup->Close();
}

// Sends the request for all ways of opening a box and handles the response. Limits and prices must
// be checked by the caller beforehand, but the response decides.
host::Routine OpenAndShowBox(PopupRef popup, OpenType openType) {
    int responseCode = 0;
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        responseCode = co_await CollectEventControl::PlayGotcha(openType);
    }
    switch (responseCode) {
        case ResponseCode::OK:
            co_return co_await ShowBoxContents(popup, openType == OpenType::GeneralBox ? Box::General : Box::Premium);
        // This and the next case leave the switch and reach the reload below, with the popup still
        // open.
        case ResponseCode::COLLECT_EVEN_NOT_YET_OPEN_BOX: co_await ShowMessage(popup, notFreeYetTextId); break;
        case ResponseCode::COLLECT_EVENT_NOT_ENOUGH_ITEM: co_await ShowMessage(popup, outdatedItemCountTextId); break;
        // If the event is over or the error is unexpected, there is nothing to go back to, so the
        // popup is closed after the message.
        default:
            co_await ShowMessage(popup, responseCode == ResponseCode::COLLECT_EVENT_TIME_OVER ? collectEventOverTextId
                                                                                              : unexpectedErrorTextId);
            if (popup) popup->Close();
            co_return;
    }
    // Reload the event, because a rejected request suggests that the local data is outdated.
    if (co_await LoadCollectEvent() == ResponseCode::OK && popup) popup->Refresh();
}

// Returns whether the player accepts the price. If they do, but the next event has started in the meantime, notifies
// them that this one is over and returns false.
host::Async<bool> ConfirmPrice(PopupRef popup, std::string currencyName, int price, int boxNameTextId,
                               std::string balanceText) {
    // Remembered only to compare the pointers after the dialog. It isn't read again, because the
    // event may have been replaced by then.
    const CollectEvent* event = CollectEventControl::WrapperData();
    // Covers both the question and the notice that the event is over, so the popup doesn't
    // reappear between them.
    const HideAndRefreshGuard hideGuard(popup);
    MessagePopup::Param param;
    // The placeholders are, in order, the currency, the price, the box and the player's balance.
    param.message = FormatText(LocaleControl::GetString(confirmationTextId, LocaleType::Message, 0),
                               {std::move(currencyName), FormatNumber(price), LocaleControl::GetString(boxNameTextId),
                                std::move(balanceText)});
    if (!(co_await Show<MessagePopup>("Popup_Notice_2Btn", param, confirmationTextId)).isOk) co_return false;
    if (CollectEventControl::WrapperData() == event) co_return true;
    co_await CommonPopups::OpenNotice1BtnPopup(collectEventOverTextId);
    co_return false;
}

// Opens either box for event items. The steps are the daily limit, the confirmation, the item
// count and then the request.
host::Routine OpenBoxForItems(PopupRef popup, Box box) {
    const CollectEvent* event = CollectEventControl::WrapperData();
    if (!event) co_return;
    const bool isGeneral = box == Box::General;
    // The daily limit applies only to the premium box.
    if (!isGeneral && CollectEventControl::CheckExceedBoxOpenCount()) {
        co_await ShowMessage(popup, dailyLimitTextId);
        co_return;
    }
    // Taken before the dialog, so the message below shows the same balance that the player saw
    // when confirming.
    const std::string itemName = event->ItemName(), balanceText = FormatNumber(CollectEventControl::CollectEventItem());
    // openItemValue1 is the general box's price in items, openItemValue2 the premium box's price
    // in items, and openItemValue3 its price in diamonds.
    const int price = isGeneral ? event->data.openItemValue1 : event->data.openItemValue2;
    if (!co_await ConfirmPrice(popup, itemName, price, isGeneral ? generalBoxTextId : premiumBoxTextId, balanceText))
        co_return;
    const bool isFree = !isGeneral && CollectEventControl::GetPremiumBoxOpenAvailable();  // the box may be free by now
    // A box that has become free during the confirmation skips the item count.
    if (!isFree && CollectEventControl::CheckEnoughItemCount(box))
        co_await ShowMessage(popup, notEnoughItemsTextId, {itemName, balanceText});
    else co_await OpenAndShowBox(popup, isGeneral ? OpenType::GeneralBox : OpenType::PremiumBoxUseItem);
}

// Needs no confirmation, because nothing is paid. The limit must be checked here, since the free
// button stays visible when the box is sold out.
host::Routine OpenPremiumBoxForFree(PopupRef popup) {
    if (CollectEventControl::CheckExceedBoxOpenCount()) co_await ShowMessage(popup, dailyLimitTextId);
    else co_await OpenAndShowBox(popup, OpenType::PremiumBoxFree);
}

host::Async<bool> OfferMoreDiamonds(PopupRef popup) {
    // Ends with this coroutine, so the popup is already shown again when the caller aborts it.
    const HideAndRefreshGuard hideGuard(popup);
    co_return co_await CommonPopups::OpenShortageDiamondPopup();
}

host::Routine OpenPremiumBoxForDiamonds(PopupRef popup) {
    const CollectEvent* event = CollectEventControl::WrapperData();
    if (!event) co_return;
    if (CollectEventControl::CheckExceedBoxOpenCount()) {
        co_await ShowMessage(popup, dailyLimitTextId);
        co_return;
    }
    const int price = event->data.openItemValue3;
    if (!co_await ConfirmPrice(popup, LocaleControl::GetString(diamondsTextId), price, premiumBoxTextId,
                               FormatNumber(UserControl::Diamond())))
        co_return;
    // Reads the balance again after the dialog. With a price of 50 and 30 diamonds, the request is
    // sent only if the box has become free; otherwise the player is offered more diamonds.
    if (UserControl::Diamond() >= price || CollectEventControl::GetPremiumBoxOpenAvailable())
        co_return co_await OpenAndShowBox(popup, OpenType::PremiumBoxUseDiamond);
    // If the player accepts, the event popup is aborted before the store opens on its diamond tab.
    // If not, the popup just stays open.
    if (co_await OfferMoreDiamonds(popup)) co_return popup->Abort(), ViewControl::OpenStore(StoreTab::Diamond);
}

host::Routine ShowBoxDetails(PopupRef popup, Box box) {
    const CollectEvent* event = CollectEventControl::WrapperData();
    if (!event) co_return;
    MessagePopup::Param param;
    param.message = box == Box::General ? event->GeneralBoxDescription() : event->PremiumBoxDescription();
    // Without a description, the touch has no effect. The sound is played only after this check,
    // which is why BindEvents() leaves it to this function.
    if (param.message.empty()) co_return;
    PlaySound(PopupSoundType::Select);
    const HideAndRefreshGuard hideGuard(popup);
    co_await Show<MessagePopup>("Popup_Notice_1Btn", param, detailsTextId);
}

GeneralBoxView::Param GetGeneralBoxParam(const CollectEvent& event) {
    // The title never changes, but the view expects a callback for both boxes.
    return {.boxTitle = [] { return LocaleControl::GetString(generalBoxTextId); },
            .cost = FormatNumber(event.data.openItemValue1),
            .btnText = LocaleControl::GetString(openTextId),
            .itemPath = event.EventItemImagePath()};
}

PremiumBoxView::Param GetPremiumBoxParam(const CollectEvent& event) {
    PremiumBoxView::Param param;
    // Copies the maximum, so the callback doesn't depend on `event`. The number of opened boxes is
    // read on each call, so a title can go from "(1/3)" to "(2/3)" without a new param.
    param.boxTitle = [maxCount = event.data.openItemMaxcount] {
        return FormatText("{0} ({1}/{2})", {LocaleControl::GetString(premiumBoxTextId),
                                            CollectEventControl::PremiumBoxOpenCount(), maxCount});
    };
    param.cost = FormatNumber(event.data.openItemValue2), param.diamondValue = FormatNumber(event.data.openItemValue3);
    param.btnText = LocaleControl::GetString(openTextId),
    param.btnImmediatelyText = LocaleControl::GetString(openNowTextId),
    param.soldOut = LocaleControl::GetString(soldOutTextId);
    param.remainingTimeTitle = LocaleControl::GetString(freeInTextId), param.itemPath = event.EventItemImagePath();
    // Passed as functions, so the view's countdown follows the current time and a next opening
    // time that changes after a box is opened.
    param.timeFunc = &TimeControl::CurrentTime, param.nextOpenTime = &CollectEventControl::GetPremiumBoxNextOpenTime;
    param.isSoldOut = &CollectEventControl::CheckExceedBoxOpenCount;
    return param;
}

// Builds the param for an event, but without the popup's own texts. Run() gives their id to
// Show(), and RefreshOnNextEvent() sets them itself.
CollectEventPopup::Param MakePopupParam(const CollectEvent& event) {
    CollectEventPopup::Param param;
    param.eventDescription = event.EventDescription();
    param.itemName = FormatText(LocaleControl::GetString(itemNameTextId), {event.ItemName()});
    param.eventItemCount = [] {
        // Only the display is capped. A count above the maximum shows as the maximum, while the
        // dialogs show the full balance.
        return FormatNumber(
            std::min(CollectEventControl::CollectEventItem(), ViewTunables::CollectEventItemDisplayMaxCount));
    };
    param.itemIconPath = event.EventItemImagePath(), param.backgroundPath = event.EventBgImagePath();
    param.generalBoxParam = GetGeneralBoxParam(event), param.premiumBoxParam = GetPremiumBoxParam(event);
    return param;
}

// Updates the popup when the next event replaces the current one.
host::Routine RefreshOnNextEvent(PopupRef popup) {
    // Loops without end, because several events can follow each other while the popup is open.
    for (const CollectEvent* shownEvent = CollectEventControl::WrapperData();;) {
        co_await host::Until([shownEvent] {
            const CollectEvent* event = CollectEventControl::WrapperData();
            // Between two events there may be none. The popup then keeps showing the old one until
            // the next begins.
            return event && event != shownEvent;
        });
        shownEvent = CollectEventControl::WrapperData();
        // A reference to the popup's own param, so the assignment below replaces what Refresh()
        // reads.
        auto& param = popup->GetParam<CollectEventPopup::Param>();
        param = MakePopupParam(*shownEvent), param.SetTexts(collectEventTextId);
        popup->Refresh();
    }
}

void BindEvents(CollectEventPopup& popup) {
    using Touch = CollectEventBoxView::TouchEvent;
    const PopupRef popupRef = &popup;
    const auto bindTouch = [&](CollectEventBoxView& box, Touch touch, auto handleTouch) {
        // Removes an earlier handler first, so a box that was bound before doesn't react twice to
        // one touch.
        box.RemoveEvent(touch);
        // Captures copies, because the handler is called long after BindEvents() and its local
        // variables are gone.
        box.BindEvent(touch, [=] {
            if (touch != Touch::Detail) PlaySound(PopupSoundType::Select);  // ShowBoxDetails() plays its own sound
            popupRef->Start(handleTouch(popupRef));
        });
    };
    bindTouch(popup.GeneralBox(), Touch::Detail,
              [](PopupRef popupRef) { return ShowBoxDetails(popupRef, Box::General); });
    bindTouch(popup.PremiumBox(), Touch::Detail,
              [](PopupRef popupRef) { return ShowBoxDetails(popupRef, Box::Premium); });
    bindTouch(popup.GeneralBox(), Touch::Open,
              [](PopupRef popupRef) { return OpenBoxForItems(popupRef, Box::General); });
    // For the premium box, Open is the free button. Paying with items comes in as PayOpen and
    // paying with diamonds as DiamondOpen.
    bindTouch(popup.PremiumBox(), Touch::Open, &OpenPremiumBoxForFree);
    bindTouch(popup.PremiumBox(), Touch::PayOpen,
              [](PopupRef popupRef) { return OpenBoxForItems(popupRef, Box::Premium); });
    bindTouch(popup.PremiumBox(), Touch::DiamondOpen, &OpenPremiumBoxForDiamonds);
    // Started on the popup, like the touch handlers, and it watches for the next event from the
    // moment the popup is shown.
    popup.Start(RefreshOnNextEvent(popupRef));
}

}

host::Routine CollectEventPresenter::Run() {
    // ShowBoxContents() compares this with the current day to tell whether the event must be
    // reloaded.
    CollectEventControl::popupOpenTime = TimeControl::CurrentTime();
    CollectEventDataWrapper::UpdateEventList();
    // Loads the event if there is none, if the last request was on another day or if a request is
    // flagged as due. Otherwise the data in memory is used and no request is sent.
    const bool isStale = !CollectEventControl::WrapperData() || !IsToday(CollectEventControl::LastRequestTime) ||
                         CollectEventControl::isRequest;
    if (isStale && co_await LoadCollectEvent() != ResponseCode::OK) {
        co_await CommonPopups::OpenNotice1BtnPopup(loadFailedTextId);
        co_return Close(true);
    }
    const CollectEvent* event = CollectEventControl::WrapperData();
    // Even a successful load may leave no current event, in which case there is nothing to show.
    if (!event) co_return Close(false);
    const CollectEventPopup::Param param = MakePopupParam(*event);
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        // Both images are queued under one key, and PreloadTexture() then waits for that key, so
        // they are requested before the popup opens.
        for (auto& path : {param.itemIconPath, param.backgroundPath})
            PreloadControl::AddDownloadPath("CollectEvent", path);
        co_await PreloadControl::PreloadTexture("CollectEvent");
    }
    if (!IsToday(CollectEventControl::LastRequestTime)) {  // a new day has started since the event was loaded
        CollectEventDataWrapper::UpdateEventList();
        // The box title and item count in `param` are callbacks, so values that change here still
        // reach the popup.
        if (CollectEventControl::IsEvent()) CollectEventControl::ResetDateAndOpenCount();
    }
    // Waits here until the popup is closed. BindEvents() receives the popup and connects its
    // buttons.
    co_await velmorine::Show<CollectEventPopup>(param, collectEventTextId, &BindEvents);
    Close(true);
}

}
