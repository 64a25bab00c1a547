#include "screens/cards/growth/card_levelup_presenter.h"

#include "basic/locale_control.h"
#include "masterdata/preload_control.h"
#include "screens/cards/growth/card_levelup_popup.h"
#include "screens/cards/growth/card_trouble.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/hidden_popup.h"
#include "state/cards/card_screens.h"
#include "wire/response_code.h"

namespace velmorine {
namespace {

using Inventory = InventoryControl;

constexpr int levelupTextId = 5601;

host::Routine PreloadCards(CardLevelupParam cards) {
    const std::string preloadKey = "CardLevelup";
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    cards.selectedCard->Preload(preloadKey, true);
    for (const CardRef& card : cards.materialCards) card->Preload(preloadKey, true);
    co_await PreloadControl::PreloadTexture(preloadKey);
}

CardLevelupPopup::Param MakePopupParam(const CardLevelupParam& cards) {
    CardLevelupPopup::Param param;
    param.recycle = false;  // the animations change the popup's layout, so it can't be reused
    param.noticeText = LocaleControl::GetString(levelupTextId, LocaleType::Message, 0);
    param.header = LocaleControl::GetString(levelupTextId, LocaleType::Message, 1);
    param.targetCardParam = GetCardLargeParam(*cards.selectedCard, true);
    param.targetLevelParam = GetCardLevelParam(*cards.selectedCard);
    for (const CardRef& card : cards.materialCards) {
        param.isNotice |= card->IsAnimation() || card->IsSign();
        param.materialParams.insert(param.materialParams.begin(), GetCardLargeParam(*card, true));
    }
    return param;
}

std::vector<CardLevelupBonusView::Param> GetCardBonusParam(const std::vector<int32_t>& results) {
    constexpr int experienceBonusTextId = 20403181;
    const auto formatBonus = [](int64_t percent) {
        return FormatText(LocaleControl::GetString(experienceBonusTextId), {percent});
    };
    std::vector<CardLevelupBonusView::Param> params;
    for (const int32_t result : results) {
        auto& param = params.emplace_back(CardLevelupBonusView::Param{CardIntensifyType(result), ""});
        if (param.type == CardIntensifyType::PERFECT) param.plusText = formatBonus(Inventory::LevelupBonusPerfect);
        if (param.type == CardIntensifyType::SUPER_PERFECT)
            param.plusText = formatBonus(Inventory::LevelupBonusSPerfect);
    }
    return params;
}

// Calculates the card's level after each material, for the animation. `cardCopy` is the card as it was before the
// level-up, and is modified.
std::vector<CardLevelupPopup::CombineParam> GetCombineParams(const std::vector<int32_t>& results, Card& cardCopy,
                                                             const CardList& materials) {
    std::vector<CardLevelupPopup::CombineParam> steps;
    for (size_t i = 0; i < std::min(results.size(), materials.size()); ++i) {
        const int levelBefore = cardCopy.Level();
        cardCopy.AddExp(*materials[i], CardIntensifyType(results[i]));
        steps.push_back({GetCardLevelParam(cardCopy), levelBefore, cardCopy.Level()});
    }
    return steps;
}

host::Routine HandleLevelupError(Ref<CardLevelupPopup> popup, int code) {
    if (code == ResponseCode::NOT_ENOUGH_RHYTHM_POINT) {
        co_await OfferRhythmPoints(&*popup);
        co_return;
    }
    const HiddenPopup hiddenPopup(*popup);
    const bool hasEventChanged =
        code == ResponseCode::NOT_GAME_EVENT_TIME || code == ResponseCode::NOT_MATCH_EVENT_PARAMETER;
    if (!hasEventChanged) {
        co_await ShowCardError(code);
        if (popup && code == ResponseCode::NOT_EXIST_CARD) popup->CloseAsFailed();
        co_return;
    }
    constexpr int priceChangedTextId = 6100;
    // An event has started or ended, which has changed the price or the odds.
    co_await ViewControl::OpenNotice1BtnPopup(priceChangedTextId);
    LoadingIndicator::Active();
    SceneControl::OpenScene(SCENE_TYPE::Lobby);
    if (popup) popup->CloseAsFailed();
}

host::Routine ExecuteLevelup(Ref<CardLevelupPopup> popup, CardLevelupParam cards) {
    Card& card = *cards.selectedCard;
    const CardRef cardBefore = card.Copy();
    Inventory::IntensifyResult intensifyResult;
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        intensifyResult = co_await Inventory::Intensify(cards.selectedCard, cards.materialCards);
    }
    if (intensifyResult.code != ResponseCode::OK) {
        co_await HandleLevelupError(popup, intensifyResult.code);
        co_return;
    }
    const int levelGain = card.Level() - cardBefore->Level();
    const int scoreGain = card.Score() - cardBefore->Score(), energyGain = card.Energy() - cardBefore->Energy();
    auto& param = popup->GetParam<CardLevelupPopup::Param>();
    param.bonusParams = GetCardBonusParam(intensifyResult.result);
    param.combineParams = GetCombineParams(intensifyResult.result, *cardBefore, cards.materialCards);
    param.targetCardParam = GetCardLargeParam(card, true);
    popup->RefreshResult(GetCardLevelParam(card, levelGain), GetCardAbilityParam(&card, scoreGain, energyGain),
                         card.IsMaxLevel());
}

}

host::Routine CardLevelupPresenter::Run() {
    const CardLevelupParam cards = GetParam<CardLevelupParam>();
    if (!cards.selectedCard || cards.materialCards.empty()) co_return;
    co_await PreloadCards(cards);
    co_await Show<CardLevelupPopup>(MakePopupParam(cards), levelupTextId, [cards](CardLevelupPopup& popup) {
        popup.BindEvent(CardLevelupPopup::EventType::Execute,
                        [cards, &popup] { popup.Start(ExecuteLevelup(&popup, cards)); });
    });
    Close(true);
}

}
