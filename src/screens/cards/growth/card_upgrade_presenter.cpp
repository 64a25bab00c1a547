#include "screens/cards/growth/card_upgrade_presenter.h"

#include "basic/locale_control.h"
#include "basic/paths/sound_names.h"
#include "native/sound/sound_fx.h"
#include "network/api_except_control.h"
#include "screens/cards/card_texts.h"
#include "screens/cards/growth/card_trouble.h"
#include "screens/cards/growth/card_upgrade_popup.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/hidden_popup.h"
#include "state/cards/card_screens.h"
#include "wire/response_code.h"

namespace velmorine {
namespace {

host::Routine HandleUpgradeError(Ref<CardUpgradePopup> popup, int code) {
    if (code == ResponseCode::NOT_ENOUGH_RHYTHM_POINT) {
        co_await OfferRhythmPoints(&*popup);
        co_return;
    }
    const HiddenPopup hiddenPopup(*popup);
    if (!co_await ShowCardError(code)) ApiExceptControl::Except(code);
    if (popup && code == ResponseCode::NOT_EXIST_CARD) popup->CloseAsFailed();
}

host::Routine ExecuteUpgrade(Ref<CardUpgradePopup> popup, CardUpgradeParam cards) {
    const CardRef card = cards.selectedCard;
    const int scoreBefore = card->Score(), energyBefore = card->Energy();
    int code = 0;
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        code = co_await InventoryControl::Upgrade(card, cards.materialCard);
    }
    if (code != ResponseCode::OK) {
        co_await HandleUpgradeError(popup, code);
        co_return;
    }
    SoundFx::Play(SoundNames::SOUND_EVOLUTION_CARD_INVENTORY);
    const std::string skillName =
        card->SkillData ? card->SkillData->UpgradeLocaleName() : LocaleControl::GetString(CardTextIds::noSkill);
    popup->RefreshResult(GetCardLargeParam(*card, false), GetCardLevelParam(*card),
                         GetCardAbilityParam(card.get(), card->Score() - scoreBefore, card->Energy() - energyBefore),
                         skillName);
}

}

host::Routine CardUpgradePresenter::Run() {
    const CardUpgradeParam cards = GetParam<CardUpgradeParam>();
    if (!cards.selectedCard || !cards.materialCard) co_return;
    constexpr int upgradeTextId = 5600;
    CardUpgradePopup::Param param;
    param.recycle = false;  // the animations change the popup's layout, so it can't be reused
    param.cardParam = GetCardLargeParam(*cards.selectedCard, true);
    param.materialParam = GetCardLargeParam(*cards.materialCard, true);
    param.isNotice = cards.materialCard->IsAnimation() || cards.materialCard->IsSign();
    param.noticeText = LocaleControl::GetString(upgradeTextId, LocaleType::Message, 0);
    param.skillText = LocaleControl::GetString(upgradeTextId, LocaleType::Message, 1);
    const auto result = co_await Show<CardUpgradePopup>(param, upgradeTextId, [cards](CardUpgradePopup& popup) {
        popup.BindEvent(CardUpgradePopup::EventType::Execute,
                        [cards, &popup] { popup.Start(ExecuteUpgrade(&popup, cards)); });
    });
    Close(result.isOk);
}

}
