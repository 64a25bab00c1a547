#include "state/register.h"

#include "masterdata/contents_registry.h"
#include "masterdata/player/user_control.h"
#include "state/cards/book_rewards.h"
#include "state/cards/card_balance.h"
#include "state/cards/card_book_control.h"
#include "state/cards/card_design.h"
#include "state/cards/card_grades.h"
#include "state/cards/inventory_control.h"
#include "state/cards/prisms.h"

namespace velmorine {

void RegisterCardsState() {
    ContentsRegistry::Add<CardBookChartDataWrapper, ThemeTypeDataWrapper, CardBalanceDataWrapper, CardGradeDataWrapper,
                          PrismDataWrapper, SpecialEffectWrapper, SpecialEffectEventDataWrapper, CardDataWrapper,
                          CardBookRewardDataWrapper, BenefitDataWrapper>();
    UserControl::AddPart({.close = &InventoryControl::Close});
    UserControl::AddPart({.close = &CardBookControl::SignOut});
}

}
