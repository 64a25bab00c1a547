/*
 * Carries a level-up from confirmation to animation. Run preloads the card textures, shows the
 * popup and binds its `Execute` event to ExecuteLevelup, which sends the request. On success, that
 * routine works out the gains and the level after each material, writes them into the popup's own
 * parameters and calls RefreshResult. On failure, HandleLevelupError decides between an offer of
 * points, a message and a return to the lobby.
 */
#include "screens/cards/growth/card_levelup_presenter.h"

#include "basic/locale_control.h"
#include "masterdata/preload_control.h"
#include "screens/cards/growth/card_errors.h"
#include "screens/cards/growth/card_levelup_popup.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/popup_hide_guard.h"
#include "state/cards/card_screens.h"
#include "wire/response_code.h"

namespace velmorine {
namespace {

using Inventory = InventoryControl;

constexpr int levelupTextId = 5601;

// Takes its parameter by value, so the coroutine has its own card references that stay valid
// across the wait.
host::Routine PreloadCards(CardLevelupParam levelupParam) {
    const std::string preloadKey = "CardLevelup";
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    levelupParam.selectedCard->Preload(preloadKey, true);
    for (const CardRef& card : levelupParam.materialCards) card->Preload(preloadKey, true);
    co_await PreloadControl::PreloadTexture(preloadKey);
}

CardLevelupPopup::Param MakePopupParam(const CardLevelupParam& levelupParam) {
    CardLevelupPopup::Param param;
    param.recycle = false;  // the animations change the popup's layout, so it can't be reused
    param.noticeText = LocaleControl::GetString(levelupTextId, LocaleType::Message, 0);
    param.header = LocaleControl::GetString(levelupTextId, LocaleType::Message, 1);
    param.targetCardParam = GetCardLargeParam(*levelupParam.selectedCard, true);
    param.targetLevelParam = GetCardLevelParam(*levelupParam.selectedCard);
    for (const CardRef& card : levelupParam.materialCards) {
        // One animation or sign card among the materials is enough to turn the warning on.
        param.isNotice |= card->IsAnimation() || card->IsSign();
        // Inserting at the front reverses the order, as the popup expects: materials A, B, C
        // become C, B, A, and A, the last entry, is used first.
        param.materialParams.insert(param.materialParams.begin(), GetCardLargeParam(*card, true));
    }
    return param;
}

std::vector<CardLevelupBonusView::Param> GetCardBonusParam(const std::vector<int32_t>& intensifyTypes) {
    constexpr int experienceBonusTextId = 20403181;
    const auto formatBonus = [](int64_t percent) {
        return FormatText(LocaleControl::GetString(experienceBonusTextId), {percent});
    };
    std::vector<CardLevelupBonusView::Param> params;
    for (const int32_t intensifyType : intensifyTypes) {
        // Adds an entry for every type, even GOOD with its empty text, so that index i still
        // belongs to material i.
        auto& param = params.emplace_back(CardLevelupBonusView::Param{CardIntensifyType(intensifyType), ""});
        if (param.type == CardIntensifyType::PERFECT) param.plusText = formatBonus(Inventory::LevelupBonusPerfect);
        if (param.type == CardIntensifyType::SUPER_PERFECT)
            param.plusText = formatBonus(Inventory::LevelupBonusSPerfect);
    }
    return params;
}

// Calculates the card's level after each material, for the animation. `cardCopy` must be a copy of the card from before
// the level-up, and is modified.
std::vector<CardLevelupPopup::CombineParam> GetCombineParams(const std::vector<int32_t>& intensifyTypes, Card& cardCopy,
                                                             const CardList& materialCards) {
    std::vector<CardLevelupPopup::CombineParam> combineParams;
    // Stops at the shorter list, so a result without a material, or the reverse, is ignored.
    for (size_t i = 0; i < std::min(intensifyTypes.size(), materialCards.size()); ++i) {
        const int levelBefore = cardCopy.Level();
        // Experience builds up in the same copy from one material to the next. If a level 5 card
        // reaches 7 with the first material and stays there with the second, the entries are 5 to
        // 7 and 7 to 7, and the popup announces a new level only for the first.
        cardCopy.AddExp(*materialCards[i], CardIntensifyType(intensifyTypes[i]));
        combineParams.push_back({GetCardLevelParam(cardCopy), levelBefore, cardCopy.Level()});
    }
    return combineParams;
}

host::Routine HandleLevelupError(Ref<CardLevelupPopup> popup, int responseCode) {
    // Handled before the guard below is created, because OfferRhythmPoints sets up its own guard
    // for the same popup.
    if (responseCode == ResponseCode::NOT_ENOUGH_RHYTHM_POINT) {
        co_await OfferRhythmPoints(&*popup);
        co_return;
    }
    const PopupHideGuard hideGuard(*popup);
    const bool hasEventChanged =
        responseCode == ResponseCode::NOT_GAME_EVENT_TIME || responseCode == ResponseCode::NOT_MATCH_EVENT_PARAMETER;
    if (!hasEventChanged) {
        co_await TryShowCardError(responseCode);
        // A missing card makes this selection unusable, so the popup closes. After other
        // rejections it stays open and the player can try again or cancel.
        if (popup && responseCode == ResponseCode::NOT_EXIST_CARD) popup->CloseAsFailed();
        co_return;
    }
    constexpr int priceChangedTextId = 6100;
    // An event has started or ended, which has changed the price or the odds.
    co_await ViewControl::OpenNotice1BtnPopup(priceChangedTextId);
    LoadingIndicator::Active();
    SceneControl::OpenScene(SCENE_TYPE::Lobby);
    // The result is reset because the player did click OK, yet no level-up took place.
    if (popup) popup->CloseAsFailed();
}

host::Routine ExecuteLevelup(Ref<CardLevelupPopup> popup, CardLevelupParam levelupParam) {
    Card& card = *levelupParam.selectedCard;
    // Must be taken before the request, since the gains below are the difference between `card`
    // afterwards and this copy.
    const CardRef cardBefore = card.Copy();
    Inventory::IntensifyResult intensifyResult;
    {
        // The inner block ends the indicator's lifetime before an error message or the animation
        // appears.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        intensifyResult = co_await Inventory::Intensify(levelupParam.selectedCard, levelupParam.materialCards);
    }
    if (intensifyResult.code != ResponseCode::OK) {
        co_await HandleLevelupError(popup, intensifyResult.code);
        co_return;
    }
    // The gains have to be read before GetCombineParams runs, because it adds experience to
    // `*cardBefore` and would shrink the differences. A card that went from level 10 to 14 gives 4
    // here.
    const int levelGain = card.Level() - cardBefore->Level();
    const int scoreGain = card.Score() - cardBefore->Score(), energyGain = card.Energy() - cardBefore->Energy();
    // A reference to the popup's stored parameters, not a copy: RefreshResult and the clip events
    // read the lists from there.
    auto& param = popup->GetParam<CardLevelupPopup::Param>();
    param.bonusParams = GetCardBonusParam(intensifyResult.result);
    param.combineParams = GetCombineParams(intensifyResult.result, *cardBefore, levelupParam.materialCards);
    param.targetCardParam = GetCardLargeParam(card, true);
    popup->RefreshResult(GetCardLevelParam(card, levelGain), GetCardAbilityParam(&card, scoreGain, energyGain),
                         card.IsMaxLevel());
}

}

host::Routine CardLevelupPresenter::Run() {
    const CardLevelupParam levelupParam = GetParam<CardLevelupParam>();
    if (!levelupParam.selectedCard || levelupParam.materialCards.empty()) co_return;
    co_await PreloadCards(levelupParam);
    co_await Show<CardLevelupPopup>(
        MakePopupParam(levelupParam), levelupTextId, [levelupParam](CardLevelupPopup& popup) {
            popup.BindEvent(CardLevelupPopup::EventType::Execute,
                            [levelupParam, &popup] { popup.Start(ExecuteLevelup(&popup, levelupParam)); });
        });
    Close(true);
}

}
