#include "screens/cards/growth/register.h"

#include "host/layout/layout.h"
#include "screens/cards/growth/card_levelup_popup.h"
#include "screens/cards/growth/card_levelup_presenter.h"
#include "screens/cards/growth/card_sell_presenter.h"
#include "screens/cards/growth/card_upgrade_guide_presenter.h"
#include "screens/cards/growth/card_upgrade_popup.h"
#include "screens/cards/growth/card_upgrade_presenter.h"
#include "screens/cards/growth/recommended_equip_popup.h"
#include "screens/cards/growth/recommended_regist_popup.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/showcase.h"
#include "state/cards/card_screens.h"

namespace velmorine {

using Presenter = PresenterFactory::Type;

// Returns the first card that can be selected in the given state, or null if there is none. If `foundCards` isn't null,
// stores up to `maxCount` selectable cards there.
static CardRef FindSelectable(InventoryState state, const CardRef& selected, size_t maxCount, CardList* foundCards) {
    CardList cards = CardChoice::SelectCards(state, selected);
    if (foundCards) *foundCards = {cards.begin(), cards.begin() + ptrdiff_t(std::min(maxCount, cards.size()))};
    return cards.empty() ? nullptr : cards[0];
}

static void ShowLevelupPopup() {
    CardLevelupParam param{FindSelectable(InventoryState::Levelup, {}, 1, nullptr), {}};
    FindSelectable(InventoryState::Levelup, param.selectedCard, 6, &param.materialCards);
    PresenterFactory::Open(Presenter::CardLevelup, param);
}

static void ShowUpgradePopup() {
    for (const CardRef& card : CardChoice::SelectCards(InventoryState::Upgrade, {}))
        if (const CardRef materialCard = FindSelectable(InventoryState::Upgrade, card, 1, nullptr))
            return PresenterFactory::Open(Presenter::CardUpgrade, CardUpgradeParam{card, materialCard});
}

static void ShowSellPopup() {
    CardSellParam param;
    FindSelectable(InventoryState::Sell, {}, 3, &param.sellCards);
    PresenterFactory::Open(Presenter::CardSell, param);
}

void RegisterCardGrowth() {
    using host::Register;
    Register<CardLevelupPopup>("CardLevelupPopup"), Register<CardLevelupBonusView>("CardLevelupBonusView");
    Register<CardUpgradePopup>("CardUpgradePopup"), Register<CardUpgradeGuidePopup>("CardUpgradeGuidePopup");
    Register<CardUpgradeGuideCellView>("CardUpgradeGuideCellView");
    Register<RecommendedEquipPopup>("RecommendedEquipPopup");
    Register<RecommendedRegistPopup>("RecommendedRegistPopup");
    PresenterFactory::Register<CardLevelupPresenter>(Presenter::CardLevelup);
    PresenterFactory::Register<CardUpgradePresenter>(Presenter::CardUpgrade);
    PresenterFactory::Register<CardSellPresenter>(Presenter::CardSell);
    PresenterFactory::Register<CardUpgradeGuidePresenter>(Presenter::CardUpgradeGuide);
    PresenterFactory::Register<RecommendedEquipPresenter>(Presenter::RecommendedEquip);
    PresenterFactory::Register<RecommendedRegistPresenter>(Presenter::RecommendedRegist);
    Showcase::AddPopup("CardLevelup", &ShowLevelupPopup);
    Showcase::AddPopup("CardUpgrade", &ShowUpgradePopup);
    Showcase::AddPopup("CardSell", &ShowSellPopup);
    Showcase::AddPopup("CardUpgradeGuide", [] { PresenterFactory::Open(Presenter::CardUpgradeGuide); });
    Showcase::dailyPopups.insert("CardUpgradeGuide");
    Showcase::AddPopup("RecommendedEquip",
                       [] { PresenterFactory::Open(Presenter::RecommendedEquip, RecommendedEquipParam{}); });
    Showcase::AddPopup("RecommendedRegist",
                       [] { PresenterFactory::Open(Presenter::RecommendedRegist, RecommendedRegistParam{}); });
}

}
