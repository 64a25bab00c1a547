/*
 * Makes the card growth popups and presenters available, and adds launchers that open each of them
 * from the showcase. RegisterCardGrowth must run before the factory is asked for one of these
 * presenters. Launchers that need cards take the first ones that CardChoice allows for the
 * matching inventory state, so what they show depends on the current inventory.
 */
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

// Returns at most `maxCount` cards from the front: with a limit of 6 and 4 selectable cards, all
// 4. Taking the smaller number keeps the end iterator inside the list.
static CardList GetFirstSelectableCards(InventoryState state, const CardRef& selectedCard, size_t maxCount) {
    const CardList cards = CardChoice::GetSelectableCards(state, selectedCard);
    return {cards.begin(), cards.begin() + ptrdiff_t(std::min(maxCount, cards.size()))};
}

// Returns null if nothing can be selected, so callers can test the result like a bool.
static CardRef GetFirstSelectableCard(InventoryState state, const CardRef& selectedCard) {
    const CardList cards = GetFirstSelectableCards(state, selectedCard, 1);
    return cards.empty() ? nullptr : cards[0];
}

static void ShowLevelupPopup() {
    constexpr size_t maxMaterialCount = 6;
    const CardRef card = GetFirstSelectableCard(InventoryState::Levelup, {});
    // Passing `card` asks for materials that suit it, whereas the empty selection above asks for
    // the card to level up.
    const CardList materialCards = GetFirstSelectableCards(InventoryState::Levelup, card, maxMaterialCount);
    PresenterFactory::Open(Presenter::CardLevelup, CardLevelupParam{card, materialCards});
}

// The first selectable card may have no suitable material, so the cards are tried in order until
// one has. If none has, no popup opens.
static void ShowUpgradePopup() {
    for (const CardRef& card : CardChoice::GetSelectableCards(InventoryState::Upgrade, {}))
        if (const CardRef materialCard = GetFirstSelectableCard(InventoryState::Upgrade, card))
            return PresenterFactory::Open(Presenter::CardUpgrade, CardUpgradeParam{card, materialCard});
}

static void ShowSellPopup() {
    constexpr size_t maxCardCount = 3;
    // Can hold fewer than three cards, or none.
    const CardList cards = GetFirstSelectableCards(InventoryState::Sell, {}, maxCardCount);
    PresenterFactory::Open(Presenter::CardSell, CardSellParam{cards});
}

void RegisterCardGrowth() {
    using host::Register;
    // Views are registered under a name, while the presenters below are registered under the key
    // that PresenterFactory::Open takes.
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
    // Must be the same name as in the AddPopup call above, or the entry wouldn't refer to that
    // popup.
    Showcase::dailyPopups.insert("CardUpgradeGuide");
    // Opened without a callback, so the presenter drops the choice even after OK.
    Showcase::AddPopup("RecommendedEquip",
                       [] { PresenterFactory::Open(Presenter::RecommendedEquip, RecommendedEquipParam{}); });
    // Also has no callback. The default criteria decide which toggles are on at first.
    Showcase::AddPopup("RecommendedRegist",
                       [] { PresenterFactory::Open(Presenter::RecommendedRegist, RecommendedRegistParam{}); });
}

}
