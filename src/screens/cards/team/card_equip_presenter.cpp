/*
 * Equips a card, asking the player first if another card would be replaced. Run() either calls
 * EquipCard() directly or shows CardEquipPopup, whose button starts EquipAndClose(). Both ways end
 * in EquipCard(), which sends the request and tells the player the outcome, so its callers only
 * decide what to close.
 */
#include "screens/cards/team/card_equip_presenter.h"

#include "basic/locale_control.h"
#include "basic/paths/sound_names.h"
#include "native/sound/sound_fx.h"
#include "network/api_except_control.h"
#include "screens/cards/card_texts.h"
#include "screens/cards/growth/card_errors.h"
#include "screens/cards/team/card_equip_popup.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/overlay/toast.h"
#include "state/cards/card_screens.h"
#include "wire/response_code.h"

namespace velmorine {
namespace {

// Adds `card` to its album's team. Returns false if an error forces the game to restart.
host::Async<bool> EquipCard(CardRef card) {
    SoundFx::Play(SoundNames::SOUND_EQUIP_CARD_INVENTORY);
    int responseCode = 0;
    {
        // The indicator lives only in this block, so it is gone before a toast or an error
        // appears.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        responseCode = co_await InventoryControl::Equip(card);
    }
    if (responseCode == ResponseCode::OK) {
        Toast::Active(LocaleControl::GetString(CardTextIds::saved));
        co_return true;
    }
    // An error that was shown to the player here counts as handled, so the result is true although
    // the card wasn't equipped. Other errors go to ApiExceptControl.
    if (co_await TryShowCardError(responseCode)) co_return true;
    ApiExceptControl::Except(responseCode);
    co_return false;
}

host::Routine EquipAndClose(Ref<CardEquipPopup> popup, CardRef card) {
    // Hidden first, so that the button can't be pressed again during the request.
    popup->Hide();
    // The popup may be gone after the wait, so it is checked again. If EquipCard() returns false,
    // it stays hidden.
    if (co_await EquipCard(card) && popup) popup->Close();
}

InvenStatusView::Param GetStatusParam(const Card& card) {
    InvenStatusView::Param param;
    // Without card data or an artist, both names stay empty.
    if (const Artist* artist = card.Data ? card.Data->ArtistData() : nullptr)
        param.artistName = artist->Name(), param.realName = artist->RealName();
    param.cardName = card.CardName();
    param.cardParam = GetCardLargeParam(card, true);
    param.levelParam = GetCardLevelParam(card);
    param.levelParam.useNumber = false;
    param.isEquip = card.IsEquip();
    return param;
}

}

host::Routine CardEquipPresenter::Run() {
    const CardEquipParam equipParam = GetParam<CardEquipParam>();
    // Without an equipped card there is nothing to compare or confirm.
    if (!equipParam.selectedCard || !equipParam.equippedCard) {
        if (!co_await EquipCard(equipParam.selectedCard)) CloseWithoutResult();
        Close(true);
        co_return;
    }
    PlaySound(PopupSoundType::Select);
    constexpr int swapCardTextId = 5001;
    const auto getText = [](LocaleType type, int index) {
        return LocaleControl::GetString(swapCardTextId, type, index);
    };
    CardEquipPopup::Param param;
    param.title = getText(LocaleType::Title, 0);
    // Button text 0 is for equipping and button text 1 for cancelling.
    param.btnEquipText = getText(LocaleType::Button, 0), param.btnCancelText = getText(LocaleType::Button, 1);
    param.equippedCardParam = GetStatusParam(*equipParam.equippedCard),
    param.selectedCardParam = GetStatusParam(*equipParam.selectedCard);
    co_await Show<CardEquipPopup>(param, 0, [card = equipParam.selectedCard](CardEquipPopup& popup) {
        // The handler holds its own copy of the card. The routine is started on the popup, which
        // it hides and later closes.
        popup.BindEvent(CardEquipPopup::EventType::Equip, [card, &popup] { popup.Start(EquipAndClose(&popup, card)); });
    });
    Close(true);
}

}
