/*
 * Connects the card state to the rest of the program by registering its tables, its account
 * callbacks and three login steps. The steps fetch the player's cards, fetch the card book, and
 * then enter the owned cards in the book. The last one reads InventoryControl::CardMap, so it
 * depends on the cards having been loaded.
 */
#include "state/register.h"

#include "masterdata/contents_registry.h"
#include "masterdata/player/user_control.h"
#include "state/account/login_steps.h"
#include "state/cards/book_rewards.h"
#include "state/cards/card_balance.h"
#include "state/cards/card_book_control.h"
#include "state/cards/card_design.h"
#include "state/cards/card_grades.h"
#include "state/cards/inventory_control.h"
#include "state/cards/prisms.h"
#include "wire/response_code.h"

namespace velmorine {

// The inventory is opened only after an OK answer. Other codes are passed on unchanged, so that
// the login step can report them.
static host::Async<int> LoadCards() {
    const int code = co_await InventoryControl::GetCardList(UserControl::ObjectId());
    if (code == ResponseCode::OK) InventoryControl::Open();
    co_return code;
}
static host::Async<int> LoadCardBook() { co_return (co_await CardBookControl::GetList(UserControl::ObjectId())).code; }
static Answer<int> RegisterOwnedCards() { return CardBookControl::Regist(InventoryControl::CardMap); }

void RegisterCardsState() {
    ContentsRegistry::Add<CardBookChartDataWrapper, ThemeTypeDataWrapper, CardBalanceDataWrapper, CardGradeDataWrapper,
                          PrismDataWrapper, SpecialEffectWrapper, SpecialEffectEventDataWrapper, CardDataWrapper,
                          CardBookRewardDataWrapper, BenefitDataWrapper>();
    UserControl::AddAccountCallbacks({.close = &InventoryControl::Close});
    UserControl::AddAccountCallbacks({.close = &CardBookControl::SignOut});
    LoginSteps::Add({LoginState::GetCardList, "GetCardList", &LoadCards});
    LoginSteps::Add({LoginState::GetCardBook, "GetCardBook", &LoadCardBook});
    LoginSteps::Add({LoginState::RegistCardBook, "RegistCardBook", &RegisterOwnedCards});
}

}
