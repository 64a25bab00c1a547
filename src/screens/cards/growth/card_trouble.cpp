#include "screens/cards/growth/card_trouble.h"

#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/hidden_popup.h"
#include "state/cards/inventory_control.h"
#include "state/store/store_control.h"
#include "wire/response_code.h"

namespace velmorine {

static int TextsOf(int code) {
    switch (code) {
        case ResponseCode::LOCKED_BENEFIT_CARDS: return 7052;
        case ResponseCode::LOCKED_CARD: return 5011;
        case ResponseCode::NOT_EQUAL_CARD_ARTIST:
        case ResponseCode::NOT_EQUAL_CARD_GRADE: return 5010;
        case ResponseCode::NOT_MAX_LEVEL_CARD: return 5009;
        case ResponseCode::NOT_EXIST_CARD: return 5007;
        case ResponseCode::ALREADY_EQUIPPED_CARD: return 5008;
        case ResponseCode::NOT_SELL_ALL_CARDS: return 7001;
    }
    return 0;
}

host::Async<bool> TellCardTrouble(int code) {
    const int texts = TextsOf(code);
    if (!texts) co_return false;
    co_await ViewControl::OpenNotice1BtnPopup(texts);
    if (code == ResponseCode::NOT_EXIST_CARD) {
        const auto busy = LoadingIndicator::Hold();
        co_await InventoryControl::ForgetLostCards();
    }
    co_return true;
}

host::Routine OfferRhythmPoints(Ref<Popup> popup) {
    const HiddenPopup hidden(*popup);
    if (!co_await ViewControl::OpenShortageRhythmPointPopup()) co_return;
    ViewControl::OpenStore(StoreTab::RhythmPoint);
    if (popup) popup->Abort();
}

}
