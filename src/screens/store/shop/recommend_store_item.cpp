/*
 * Shows recommended products as purchasable, sold out or covered by a running membership. Refresh
 * derives the look from Param and switches parts off as well as on, so an item can be reused for
 * another product. StoreRecommendView::SetSlot supplies the Param for an index and binds that
 * index to the item's listeners.
 */
#include "screens/store/shop/recommend_store_item.h"

#include "basic/locale_control.h"
#include "host/canvas/button.h"
#include "screens/store/shop/store_items_view.h"
#include "shared_ui/view_control.h"

namespace velmorine {

void RecommendStoreItem::Refresh(const Param& param) {
    StoreItem::Refresh(param);
    // A membership without remaining days counts as not running, so it can be bought again unless
    // it is sold out.
    const bool hasMembership = param.isMembership && !param.membershipRemainingDay.empty();
    const bool canBeBought = !param.isSoldout && !hasMembership;
    object().Get<host::Button>()->SetUsable(canBeBought);
    constexpr float soldOutAlpha = 0.6f;
    SetProductAlpha(canBeBought ? 1 : soldOutAlpha);
    constexpr int soldOutTextId = 30410093;
    soldOutText->text = LocaleControl::GetString(param.hasReachedLimit ? ownedTextId : soldOutTextId);
    // A running membership can't be bought either, but it has its own layout, so the sold-out one
    // stays hidden.
    soldOutLayout->SetActive(!canBeBought && !hasMembership);
    // The overlay darkens the tag, so it is needed only if the item has a tag icon.
    soldOutIcon->SetActive(!canBeBought && !hasMembership && param.iconIndex > 0);
    membershipLayout->SetActive(hasMembership), membershipIcon->SetActive(hasMembership && param.iconIndex > 0);
    const Language language = LocaleControl::LanguageBuiltInType();
    membershipImage->SetSprite(membershipSprites->GetSprite(ViewControl::GetLanguageImageIndex(language)));
    remainingDay->text = param.membershipRemainingDay, pastDay->text = param.membershipPastDay;

    // A product that can't be bought keeps its count only if its sale type is Limited. Memberships
    // show none.
    const bool showsCount = !param.isMembership && (canBeBought || param.sellType == ItemSellType::Limited);
    textCount->object().SetActive(showsCount && !param.countText.empty());
    textCount->text = param.countText;
    objTimeLimit->SetActive(param.endTime.has_value());
    headerTimeLimit->text = param.timeLimitHeader;
    if (param.endTime) textTimeLimit->Run(*param.endTime);
    else textTimeLimit->Stop();
    description->text = param.description, btnDetail->SetActive(!param.description.empty());
}

void StoreRecommendView::SetSlot(int productCount, ParamGetter getParam, IndexCallback onBuy, IndexCallback onDetail) {
    notExist->SetActive(productCount < 1);
    ShowCentered<RecommendStoreItem>(*scroller, productCount, [=](RecommendStoreItem& item, int index) {
        item.Refresh(getParam(index));
        // Each listener keeps its own copy of the index and callback, since clicks come after this
        // code has returned.
        item.SetOnClickListener([=] { onBuy(index); });
        item.SetOnDetailListener([=] { onDetail(index); });
    });
}

}
