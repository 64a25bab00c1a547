/*
 * Runs an upgrade from confirmation to result. Run shows both cards and binds the Execute event,
 * which starts ExecuteUpgrade on the popup. That sends the request and hands either the new values
 * to RefreshResult or the error code to HandleUpgradeError. Run stays suspended in Show meanwhile
 * and passes on the popup's result at the end.
 */
#include "screens/cards/growth/card_upgrade_presenter.h"

#include "basic/locale_control.h"
#include "basic/paths/sound_names.h"
#include "native/sound/sound_fx.h"
#include "network/api_except_control.h"
#include "screens/cards/card_texts.h"
#include "screens/cards/growth/card_errors.h"
#include "screens/cards/growth/card_upgrade_popup.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/popup_hide_guard.h"
#include "state/cards/card_screens.h"
#include "wire/response_code.h"

namespace velmorine {
namespace {

host::Routine HandleUpgradeError(Ref<CardUpgradePopup> popup, int responseCode) {
    if (responseCode == ResponseCode::NOT_ENOUGH_RHYTHM_POINT) {
        co_await OfferRhythmPoints(&*popup);
        // Ends here, so that the player doesn't also get an error message for the same code.
        co_return;
    }
    const PopupHideGuard hideGuard(*popup);
    // The general handler is only for codes that have no card message.
    if (!co_await TryShowCardError(responseCode)) ApiExceptControl::Except(responseCode);
    // The popup may have gone while the message was open. Without the card a retry can't succeed,
    // so this code closes the popup.
    if (popup && responseCode == ResponseCode::NOT_EXIST_CARD) popup->CloseAsFailed();
}

host::Routine ExecuteUpgrade(Ref<CardUpgradePopup> popup, CardUpgradeParam upgradeParam) {
    const CardRef card = upgradeParam.selectedCard;
    // Read before the request, because the upgrade changes this same card: a score of 1200 that
    // becomes 1500 is passed on as a gain of 300.
    const int scoreBefore = card->Score(), energyBefore = card->Energy();
    int responseCode = 0;
    {
        // The block ends the indicator before an error message or the result is shown.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        responseCode = co_await InventoryControl::Upgrade(card, upgradeParam.materialCard);
    }
    if (responseCode != ResponseCode::OK) {
        co_await HandleUpgradeError(popup, responseCode);
        co_return;
    }
    SoundFx::Play(SoundNames::SOUND_EVOLUTION_CARD_INVENTORY);
    // `SkillData` is null for a card without a skill, which gets a fixed text instead.
    const std::string skillName =
        card->SkillData ? card->SkillData->UpgradeLocaleName() : LocaleControl::GetString(CardTextIds::noSkill);
    popup->RefreshResult(GetCardLargeParam(*card, false), GetCardLevelParam(*card),
                         GetCardAbilityParam(card.get(), card->Score() - scoreBefore, card->Energy() - energyBefore),
                         skillName);
}

}

host::Routine CardUpgradePresenter::Run() {
    const CardUpgradeParam upgradeParam = GetParam<CardUpgradeParam>();
    if (!upgradeParam.selectedCard || !upgradeParam.materialCard) co_return;
    constexpr int upgradeTextId = 5600;
    CardUpgradePopup::Param param;
    param.recycle = false;  // the animations change the popup's layout, so it can't be reused
    param.cardParam = GetCardLargeParam(*upgradeParam.selectedCard, true);
    param.materialParam = GetCardLargeParam(*upgradeParam.materialCard, true);
    // Either property of the material is enough to show the notice, since this card will be used
    // up.
    param.isNotice = upgradeParam.materialCard->IsAnimation() || upgradeParam.materialCard->IsSign();
    param.noticeText = LocaleControl::GetString(upgradeTextId, LocaleType::Message, 0);
    param.skillText = LocaleControl::GetString(upgradeTextId, LocaleType::Message, 1);
    const auto result = co_await Show<CardUpgradePopup>(param, upgradeTextId, [upgradeParam](CardUpgradePopup& popup) {
        // The handler and the coroutine hold their own copies of the card references while the
        // request is pending.
        popup.BindEvent(CardUpgradePopup::EventType::Execute,
                        [upgradeParam, &popup] { popup.Start(ExecuteUpgrade(&popup, upgradeParam)); });
    });
    Close(result.isOk);
}

}
