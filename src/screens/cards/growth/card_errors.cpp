/*
 * Turns a rejected card request into a message for the player. TryShowCardError maps the response
 * code to a text, shows it and, for a lost card, then brings the inventory up to date. Its result
 * tells the caller whether a message was shown, so that other codes can be handled elsewhere. A
 * shortage of rhythm points takes its own path, OfferRhythmPoints, which can lead to the store.
 */
#include "screens/cards/growth/card_errors.h"

#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/popup_hide_guard.h"
#include "state/cards/inventory_control.h"
#include "state/store/store_control.h"
#include "wire/response_code.h"

namespace velmorine {

static int GetErrorTextId(int responseCode) {
    constexpr int cardNotFoundTextId = 5007, alreadyInTeamTextId = 5008, notAtMaxLevelTextId = 5009,
                  cardMismatchTextId = 5010;
    constexpr int cardLockedTextId = 5011, lastCardTextId = 7001, benefitCardTextId = 7052;
    switch (responseCode) {
        case ResponseCode::LOCKED_BENEFIT_CARDS: return benefitCardTextId;
        case ResponseCode::LOCKED_CARD: return cardLockedTextId;
        // Different artists and different grades share one message, so the player is not told
        // which of the two didn't match.
        case ResponseCode::NOT_EQUAL_CARD_ARTIST:
        case ResponseCode::NOT_EQUAL_CARD_GRADE: return cardMismatchTextId;
        case ResponseCode::NOT_MAX_LEVEL_CARD: return notAtMaxLevelTextId;
        case ResponseCode::NOT_EXIST_CARD: return cardNotFoundTextId;
        case ResponseCode::ALREADY_EQUIPPED_CARD: return alreadyInTeamTextId;
        case ResponseCode::NOT_SELL_ALL_CARDS: return lastCardTextId;
    }
    // 0 means "no message for this code" and is what makes TryShowCardError return false, so it
    // can't be used as a real text ID here.
    return 0;
}

host::Async<bool> TryShowCardError(int responseCode) {
    const int textId = GetErrorTextId(responseCode);
    if (!textId) co_return false;
    co_await ViewControl::OpenNotice1BtnPopup(textId);
    if (responseCode == ResponseCode::NOT_EXIST_CARD) {
        // The local variable keeps the indicator object alive until the block ends, which covers
        // the whole wait below.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        co_await InventoryControl::RemoveLostCards();
    }
    co_return true;
}

host::Routine OfferRhythmPoints(Ref<Popup> popup) {
    // Lives until the routine ends, so it spans both the question and the opening of the store.
    // `popup` is dereferenced here and must not be null on entry.
    const PopupHideGuard hideGuard(*popup);
    if (!co_await ViewControl::OpenShortageRhythmPointPopup()) co_return;
    ViewControl::OpenStore(StoreTab::RhythmPoint);
    // Checked again because the popup may have gone away during the wait above.
    if (popup) popup->Abort();
}

}
