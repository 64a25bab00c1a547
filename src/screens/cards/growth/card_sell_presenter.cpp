/*
 * Sells a list of cards after one confirmation. Run builds the question, adding a warning for rare
 * cards, and sends the request only if the player agrees. A rejection goes first to
 * TryShowCardError; a code without a message there is passed to ApiExceptControl, which is the one
 * path that closes without a result.
 */
#include "screens/cards/growth/card_sell_presenter.h"

#include "basic/locale_control.h"
#include "network/api_except_control.h"
#include "screens/cards/growth/card_errors.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/message_popup.h"
#include "state/cards/card_screens.h"
#include "wire/response_code.h"

#include <algorithm>

namespace velmorine {

host::Routine CardSellPresenter::Run() {
    constexpr int sellTextId = 5002;
    const CardList cards = GetParam<CardSellParam>().sellCards;
    const bool includesRareCards =
        std::ranges::any_of(cards, [](const CardRef& card) { return card && (card->IsAnimation() || card->IsSign()); });
    const std::string warning = LocaleControl::GetString(sellTextId, LocaleType::Message, 0);
    const std::string question = LocaleControl::GetString(sellTextId, LocaleType::Message, 1);
    MessagePopup::Param param;
    // The question comes first in the popup although its text has index 1 and the warning has
    // index 0.
    param.messages = includesRareCards ? std::vector{question, warning} : std::vector{question};
    if (!(co_await Show<MessagePopup>("Popup_Card_Sell", param, sellTextId)).isOk) {
        Close(true);
        co_return;
    }
    int responseCode = 0;
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        responseCode = co_await InventoryControl::Sell(cards);
    }
    // The order of the two tests matters: a success never asks for an error message. LOCKED_CARD,
    // for example, shows its message, returns true and continues to the normal close below, while
    // an unmapped code returns false and enters this branch.
    if (responseCode != ResponseCode::OK && !co_await TryShowCardError(responseCode)) {
        ApiExceptControl::Except(responseCode);
        CloseWithoutResult();  // the game restarts when the error message is closed
        co_return;
    }
    Close(true);
}

}
