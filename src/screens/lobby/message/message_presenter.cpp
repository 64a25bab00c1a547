/*
 * Runs the inbox: loads the messages, shows them in MessageListPopup and handles what the player
 * does there. Clicks on a row arrive in HandleItemClick, which starts a coroutine to open, claim
 * or delete the message. MessageControl holds the shared message data; ReloadList requests it
 * again, and RefreshList turns it into rows. The coroutines take their MessageData by value, so
 * they do not depend on the stored entry while they are suspended.
 */
#include "screens/lobby/message/message_presenter.h"

#include "basic/locale_control.h"
#include "foundation/text/number_text.h"
#include "masterdata/player/user_control.h"
#include "masterdata/preload_control.h"
#include "screens/lobby/message/message_contents_popup.h"
#include "screens/lobby/message/message_list_popup.h"
#include "shared_ui/common_popups.h"
#include "shared_ui/links/uri_execute_control.h"
#include "shared_ui/rewards/provide_presenter.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/popup_hide_guard.h"
#include "shell/time_control.h"
#include "state/cards/inventory_control.h"
#include "state/events/game_event_control.h"
#include "state/lobby/message_control.h"
#include "state/platform/ad_control.h"
#include "wire/response_code.h"

namespace velmorine {
namespace {

using MessageData = MessageControl::Data;
using Button = MessageItem::BUTTON_TYPE;

constexpr int titleTextId = 31100001, deleteTextId = 31100013, confirmTextId = 20404001, expiredTextId = 6059;

bool IsExpired(const MessageData& message) { return message.IsExpired(TimeControl::CurrentTime()); }
// An error message does not count as claimable even if it has an item. It gets a delete button
// instead.
bool IsClaimable(const MessageData& message) {
    return message.IsReceipt() && message.Type() != MessageType::ERRORMESSAGE;
}

// Fills the gift text with the item, the sender and the description, in that order. Only three
// categories have an item text; for others the first argument is an empty string.
std::string MakeGiftText(const MessageData& message) {
    constexpr int rhythmPointsTextId = 10700119, headphonesTextId = 10700125, premiumPacksTextId = 10700134,
                  giftTextId = 70203001;
    const auto itemTextId = [&]() -> int {
        switch (message.Raw.provideItem.value_or(ItemCategory::None)) {
            case ItemCategory::PaidRhythmPoint: return rhythmPointsTextId;
            case ItemCategory::PaidHeadphone: return headphonesTextId;
            case ItemCategory::CardPackPremium: return premiumPacksTextId;
            default: return 0;
        }
    }();
    const std::string quantity = StringExtension::ToCommaSeparatedStringI(message.Quantity());
    return FormatText(LocaleControl::GetString(giftTextId),
                      {itemTextId ? FormatText(LocaleControl::GetString(itemTextId), {quantity}) : "",
                       message.Raw.sender, message.Description});
}

// Gifts get a text built here and have neither image nor link. For other messages,
// ConvertDescription supplies the content.
MessageControl::Content GetMessageContent(const MessageData& message) {
    if (message.IsGiftMsg()) return {.text = MakeGiftText(message)};
    return MessageControl::ConvertDescription(message.ObjectID(), message.DescriptionText());
}

std::string GetMessageTitle(const MessageData& message) {
    constexpr int giftTitleTextId = 70204001;
    if (!message.IsGiftMsg()) return message.SubjectText();
    return FormatText(LocaleControl::GetString(giftTitleTextId), {message.Raw.sender});
}

// Expired messages are left out, so a refresh is enough to remove them from the list without a
// request.
std::vector<MessageItem::Params> MakeMessageItemParams() {
    constexpr int giftSubtitleTextId = 31100005;
    std::vector<MessageItem::Params> itemParamsArray;
    for (const MessageData* message : MessageControl::DisplayList()) {
        if (IsExpired(*message)) continue;
        MessageItem::Params& itemParams = itemParamsArray.emplace_back();
        itemParams.objectId = message->ObjectID(), itemParams.type = message->Type(),
        itemParams.subject = GetMessageTitle(*message);
        // The second line of a row is not the sender's name: gifts show a fixed subtitle, other
        // messages the start of their text.
        itemParams.sender =
            message->IsGiftMsg() ? LocaleControl::GetString(giftSubtitleTextId) : GetMessageContent(*message).text;
        // "Hello\nWorld" becomes "Hello". Without a line break, find returns npos and substr keeps
        // the whole text.
        itemParams.sender =
            itemParams.sender.substr(0, itemParams.sender.find('\n'));  // only the first line fits into the list
        itemParams.isReceipt = IsClaimable(*message), itemParams.expiredTime = message->ExpiredTime();
        // This tests IsReceipt, not IsClaimable, so an error message with an item still shows the
        // item. Reading provideItem relies on it being set whenever IsReceipt() is true.
        if (message->IsReceipt())
            itemParams.item = *message->Raw.provideItem, itemParams.quantity = message->Quantity();
    }
    return itemParamsArray;
}

void RefreshList(MessageListPopup& listPopup) {
    listPopup.SetData(MakeMessageItemParams(), MessageControl::HasReceipt());
}

// Accepts an empty `listPopup`, which updates only the stored data. If the request fails, the list
// keeps its present rows.
host::Routine ReloadList(Ref<MessageListPopup> listPopup) {
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    if (co_await MessageControl::GetMessageList(true) != ResponseCode::OK) co_return;
    MessageControl::MessageListSaveForClient();
    if (listPopup) RefreshList(*listPopup);
}

// Shows the claimed items or, if the cards don't fit into the inventory, a message. Returns `responseCode`.
host::Async<int> HandleClaimResponse(int responseCode) {
    // Other codes show nothing here; the caller decides what follows.
    if (responseCode == ResponseCode::EXCEED_MAX_CARD_INVENTORY) co_await CommonPopups::OpenInventoryShortagePopup();
    if (responseCode == ResponseCode::OK) co_await ProvidePresenter::ShowAll("all");
    co_return responseCode;
}

// Checks the space for cards before sending a request. With 98 cards, a limit of 100 and 3 cards
// in the message, 101 exceeds the limit and the claim ends here; with 2 cards it goes ahead. The
// sum uses 64 bits so that it cannot overflow an int.
host::Async<int> ClaimAttachment(MessageData message) {
    const int64_t newCardCount = int64_t{InventoryControl::CardCount()} + message.Quantity();
    if (message.IsCardProvideItem() && UserControl::CardInvenMaxCount() < newCardCount)
        co_return co_await HandleClaimResponse(ResponseCode::EXCEED_MAX_CARD_INVENTORY);
    int responseCode = 0;
    {
        // The block ends the indicator's life before HandleClaimResponse opens a popup.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        responseCode = co_await MessageControl::TakeAttachment(message.ObjectID());
    }
    co_return co_await HandleClaimResponse(responseCode);
}

// If the inventory is full, the list stays as it is. Other results, failures included, reload it.
host::Routine ClaimFromList(Ref<MessageListPopup> listPopup, MessageData message) {
    const PopupHideGuard hideGuard(*listPopup);
    if (co_await ClaimAttachment(message) != ResponseCode::EXCEED_MAX_CARD_INVENTORY) co_await ReloadList(listPopup);
}

host::Routine ClaimAllItems(Ref<MessageListPopup> listPopup) {
    // With nothing to claim according to the stored data, the list is only reloaded.
    if (!MessageControl::HasReceipt()) co_return co_await ReloadList(listPopup);
    const PopupHideGuard hideGuard(*listPopup);
    int responseCode = 0;
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        responseCode = co_await MessageControl::TakeAttachmentAll();
    }
    if (co_await HandleClaimResponse(responseCode) != ResponseCode::EXCEED_MAX_CARD_INVENTORY)
        co_await ReloadList(listPopup);
}

host::Routine DeleteMessage(Ref<MessageListPopup> listPopup, MessageData message) {
    const PopupHideGuard hideGuard(*listPopup);
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        // A failed request leaves the message in the list, and no reload follows.
        if (co_await MessageControl::Delete(message.ObjectID()) != ResponseCode::OK) co_return;
    }
    co_await ReloadList(listPopup);
}

host::Routine ClaimFromMessage(Ref<MessageContentsPopup> contentsPopup, MessageData message) {
    const PopupHideGuard hideGuard(*contentsPopup);
    // The popup can stay open past the expiry, so the time is checked again at the click. An
    // expired message is closed after a notice, and no claim is sent.
    if (IsExpired(message)) {
        co_await CommonPopups::OpenNotice1BtnPopup(expiredTextId);
        contentsPopup->ReceiptComplete();
        co_return contentsPopup->Close();
    }
    // After a failure the claim button stays usable, so the player can try again.
    if (co_await ClaimAttachment(message) != ResponseCode::OK) co_return;
    // No list is passed, so only the stored data is updated. OpenMessage updates the visible list
    // after this popup closes.
    co_await ReloadList({});
    contentsPopup->ReceiptComplete();
}

// Opens the link in a message. If UriExecuteControl::OpenUri reports success, closes all popups. Otherwise, shows the
// message again.
host::Routine OpenLink(Ref<MessageContentsPopup> contentsPopup, std::string link) {
    const PopupHideGuard hideGuard(*contentsPopup);
    // Answer turns the callback of OpenUri into a result that the coroutine can await, which keeps
    // `hideGuard` alive until the outcome is known.
    Answer<bool> isOpened;
    UriExecuteControl::OpenUri(link, isOpened.MakeCallback());
    if (co_await isOpened) Popup::CloseAll(true);
}

// Shows one message, waits until it is closed and then updates the list or deletes the message. An
// image is preloaded first, so the popup opens only after that has finished.
host::Routine OpenMessage(Ref<MessageListPopup> listPopup, MessageData message) {
    const PopupHideGuard hideGuard(*listPopup);
    const auto content = GetMessageContent(message);
    if (content.image) {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        co_await PreloadControl::PreloadTexture(content.image);
    }
    const bool isError = message.Type() == MessageType::ERRORMESSAGE;
    MessageContentsPopup::Param param;
    param.title = LocaleControl::GetString(titleTextId), param.subject = GetMessageTitle(message),
    param.message = content.text;
    param.btnOkText = LocaleControl::GetString(isError ? deleteTextId : confirmTextId);
    param.imageDownloadPath = content.image, param.imageURI = content.href;
    param.isReceipt = IsClaimable(message);
    if (param.isReceipt) param.item = *message.Raw.provideItem, param.quantity = message.Quantity();
    // The lambda holds its own copy of the message, since it can be called long after the click
    // that opened the popup.
    param.onClickedReceipt = [message](MessageContentsPopup& contentsPopup) {
        PlaySound(PopupSoundType::Select);
        contentsPopup.Start(ClaimFromMessage(&contentsPopup, message));
    };
    param.onClickedImage = [link = content.href](MessageContentsPopup& contentsPopup) {
        PlaySound(PopupSoundType::Select);
        contentsPopup.Start(OpenLink(&contentsPopup, link));
    };
    const auto result = co_await Show<MessageContentsPopup>(param);
    // The OK button of an error message is labelled as delete, so only OK on such a message leads
    // to the deletion below.
    if (!isError || !result.isOk) {
        // The list is requested again after OK, for a message without a claimable item, or if
        // IsOpened() is false. Otherwise the stored data is enough, because a successful claim has
        // already requested it.
        if (result.isOk || !param.isReceipt || !MessageControl::IsOpened()) co_return co_await ReloadList(listPopup);
        co_return RefreshList(*listPopup);
    }
    // The message may have expired while it was open. It then gets a notice instead of a delete
    // request.
    if (IsExpired(message)) co_await CommonPopups::OpenNotice1BtnPopup(expiredTextId);
    else co_await DeleteMessage(listPopup, message);
}

void HandleItemClick(MessageListPopup& listPopup, int64_t messageId, Button button) {
    const MessageData* message = MessageControl::Find(messageId);
    PlaySound(PopupSoundType::Select);
    if (!message) return void(listPopup.Start(ReloadList(&listPopup)));  // the displayed list is outdated, so reload it
    // The Delete click that MessageItem::Update reports on expiry normally ends here: the refresh
    // drops the row, and no delete request is sent. The refresh runs inside the row's own callback
    // and may set that row up anew.
    if (IsExpired(*message)) return RefreshList(listPopup);
    listPopup.Start(button == Button::Detail    ? OpenMessage(&listPopup, *message)
                    : button == Button::Receipt ? ClaimFromList(&listPopup, *message)
                                                : DeleteMessage(&listPopup, *message));
}

void OnAllReceipt(MessageListPopup& listPopup) {
    PlaySound(PopupSoundType::Select);
    listPopup.Start(ClaimAllItems(&listPopup));
}

void OnOfferwall() {
    PlaySound(PopupSoundType::Select);
    ADControl::ShowOfferwall();
}

}

host::Routine MessagePresenter::Run() {
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        if (co_await MessageControl::GetMessageList(true) != ResponseCode::OK) co_return;
    }
    MessageControl::MessageListSaveForClient();
    MessageListPopup::Param param;
    param.title = LocaleControl::GetString(titleTextId);
    param.itemParamsArray = MakeMessageItemParams(), param.isReceipt = MessageControl::HasReceipt();
    param.onClickedItem = &HandleItemClick, param.onClickedAllReceipt = &OnAllReceipt;
    param.isAd = ADControl::IsADEnable(ADType::DIAMOND2);
    param.isOfferwallEvent = GameEventControl::IsOpenGameEvent(GameEventType::OFFERWALL);
    // Both times are passed as functions, not values, so that the popup can compare them again
    // while it is open.
    param.nowFunc = &TimeControl::CurrentTime;
    param.closeTimeFunc = [] { return GameEventControl::GetEventCloseTime(GameEventType::OFFERWALL); };
    // Run waits here until the list closes and passes on whether it was closed with OK.
    Close((co_await velmorine::Show<MessageListPopup>(param, 0, [](MessageListPopup& listPopup) {
              listPopup.BindEvent(MessageListPopup::TouchEvent::Offerwall, &OnOfferwall);
          })).isOk);
}

}
