/*
 * Explains a failed card request to the player and repairs what can be repaired on the spot.
 * ShowCardError picks a text by response code and, if a card no longer exists, removes lost cards
 * from the inventory after the notice. OfferRhythmPoints deals with a lack of points by asking
 * whether to open the store.
 */
#include "screens/cards/growth/card_trouble.h"

#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/hidden_popup.h"
#include "state/cards/inventory_control.h"
#include "state/store/store_control.h"
#include "wire/response_code.h"

namespace velmorine {

static int GetErrorTexts(int code) {
    constexpr int cardNotFoundTexts = 5007, alreadyInTeamTexts = 5008, notAtMaxLevelTexts = 5009,
                  notMatchingTexts = 5010;
    constexpr int cardLockedTexts = 5011, lastCardTexts = 7001, cardFromBookTexts = 7052;
    switch (code) {
        case ResponseCode::LOCKED_BENEFIT_CARDS: return cardFromBookTexts;
        case ResponseCode::LOCKED_CARD: return cardLockedTexts;
        case ResponseCode::NOT_EQUAL_CARD_ARTIST:
        // Both kinds of mismatch, artist and grade, lead to the same text.
        case ResponseCode::NOT_EQUAL_CARD_GRADE: return notMatchingTexts;
        case ResponseCode::NOT_MAX_LEVEL_CARD: return notAtMaxLevelTexts;
        case ResponseCode::NOT_EXIST_CARD: return cardNotFoundTexts;
        case ResponseCode::ALREADY_EQUIPPED_CARD: return alreadyInTeamTexts;
        case ResponseCode::NOT_SELL_ALL_CARDS: return lastCardTexts;
    }
    // 0 marks a code without a text, and ShowCardError then returns false without opening
    // anything.
    return 0;
}

host::Async<bool> ShowCardError(int code) {
    const int texts = GetErrorTexts(code);
    if (!texts) co_return false;
    co_await ViewControl::OpenNotice1BtnPopup(texts);
    if (code == ResponseCode::NOT_EXIST_CARD) {
        // Created only after the notice, so it covers just the inventory update and ends with this
        // block.
        const auto busy = LoadingIndicator::KeepVisible();
        co_await InventoryControl::RemoveLostCards();
    }
    co_return true;
}

host::Routine OfferRhythmPoints(Ref<Popup> popup) {
    // Stays in scope until the routine ends, including when the player declines. `popup` must not
    // be null at this point.
    const HiddenPopup hiddenPopup(*popup);
    if (!co_await ViewControl::OpenShortageRhythmPointPopup()) co_return;
    ViewControl::OpenStore(StoreTab::RhythmPoint);
    // The wait above may have outlived the popup, so it is tested before use.
    if (popup) popup->Abort();
}

}
