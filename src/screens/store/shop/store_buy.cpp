/*
 * Runs purchases from the store's tabs through one sequence. Each OnBuy method looks up the tapped
 * product, describes the purchase as a PurchaseOrder and hands it to StartPurchase, which starts
 * RunPurchase unless a purchase is under way. That routine preloads the image, asks for
 * confirmation, sends the request, runs the order's callbacks and shows the result. Differences
 * between tabs sit in the order's callbacks and flags, so the sequence itself stays the same for
 * all of them.
 */
#include "foundation/text/number_text.h"
#include "masterdata/preload_control.h"
#include "screens/store/shop/store_buy_popup.h"
#include "screens/store/shop/store_scene.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/popup_sound.h"
#include "shell/text_format.h"
#include "shell/time_control.h"
#include "shell/tracking_control.h"
#include "state/lobby/membership_control.h"
#include "state/platform/tracking_business_control.h"
#include "state/profile/mission_control.h"
#include "state/store/cash_purchase.h"
#include "state/store/catalogues.h"
#include "state/store/recommended.h"
#include "wire/response_code.h"

namespace velmorine {

// Everything needed to confirm, execute and report a purchase in the store.
struct StoreScene::PurchaseOrder {
    StoreItem::Param item;
    std::string message, detail;
    int cardCount = 0;  // free card slots required in the inventory; 0 skips this check
    // Sends the request. It runs only after the player has confirmed, so a product that it refers
    // to by pointer must still exist then.
    std::function<Answer<Purchase>()> buy;
    std::function<void(const Purchase& purchase)> onPurchased;  // called after a successful purchase
    std::function<void()> onFinished;  // called on success or failure, before the result is shown
    // After a success, isMembership reloads the membership and isCardPack reports the purchase to
    // the missions.
    bool isMembership = false, isCardPack = false;
    PurchaseResultOptions resultOptions;
};

void StoreScene::StartPurchase(PurchaseOrder order) {
    // Ignores a tap while an earlier purchase is still running, so that two orders can't overlap.
    if (purchaseRoutine_) return;
    PlaySound(PopupSoundType::Select);
    purchaseRoutine_ = Start(RunPurchase(std::move(order)));
}

// Takes the order by value, so that the coroutine keeps the texts and callbacks alive across its
// waits.
host::Routine StoreScene::RunPurchase(PurchaseOrder order) {
    // Loads the image before the popup needs it. The indicator lasts until the end of this block,
    // so it is released before the confirmation starts.
    if (order.item.itemPath) {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        co_await PreloadControl::PreloadTexture(order.item.itemPath);
    }
    StoreBuyPopup::Param param;
    param.item = order.item, param.message = order.message, param.detail = order.detail;
    // If this yields false, no request is sent and none of the order's callbacks run.
    if (!co_await ConfirmPurchase(std::move(param), order.cardCount)) co_return;
    // Declared outside the block, because the result is still needed after the loading indicator
    // has been released.
    Purchase purchase;
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        purchase = co_await order.buy();
        // Reloads the membership before onFinished, so that items redrawn there can reflect the
        // new state.
        if (purchase.code == ResponseCode::OK && order.isMembership) co_await MembershipControl::GetMembership();
        if (purchase.code == ResponseCode::NOT_ENOUGH_BUY_COUNT)  // the local counts may be outdated, so reload them
            co_await StoreControl::GetBuyCount(), co_await StoreControl::GetPurchaseEvent();
    }
    if (purchase.code == ResponseCode::OK && order.isCardPack) MissionControl::BuyCardPack();
    // Must come before onFinished: this callback can raise local purchase counts, and onFinished
    // redraws the items.
    if (purchase.code == ResponseCode::OK && order.onPurchased) order.onPurchased(purchase);
    // Also runs after a failure, so that counts reloaded above can reach the screen.
    if (order.onFinished) order.onFinished();
    co_await ShowPurchaseResult(std::move(purchase), order.resultOptions);
}

// Analytics data for a purchase with in-game currency.
struct TrackedPurchase {
    // Plain pointers that don't own their text, so they must outlive the purchase. The methods
    // below pass string literals.
    const char *eventName, *storeName;
    std::string eventCode, productName;
    ItemCategory payment;
    int price;
};

// Sends one event for the product sold and, if the payment is a known currency, another for the
// amount spent.
static void TrackPurchase(const TrackedPurchase& purchase) {
    TrackingControl::TrackEvent("03_store", purchase.eventName, "", "", purchase.productName, 1);
    // Indexed by GetCurrencySpriteIndex, so the order must follow its values. Index 2 stands for
    // rubies, which are reported as emeralds.
    constexpr const char* eventNames[] = {"05_useDiamond", "02_useRhythmPoint", "08_useEmerald"};
    const int currencyIndex = GetCurrencySpriteIndex(purchase.payment);
    // A negative index means that the payment has no entry in the table, so no spending is
    // reported.
    if (currencyIndex >= 0)
        TrackingControl::TrackEvent("01_economy", eventNames[currencyIndex], purchase.eventCode, purchase.storeName,
                                    "Quantity", purchase.price, purchase.productName, purchase.price);
}

// Replaces rubies with None, for tabs that only track diamond and rhythm point payments.
static ItemCategory WithoutRubies(ItemCategory payment) {
    return GetCurrencySpriteIndex(payment) == 2 ? ItemCategory::None : payment;
}

// Builds a callback for PurchaseOrder::onPurchased. The callback owns its tracking data, since it
// runs after the method that created it has returned.
static auto MakePurchaseTracker(TrackedPurchase trackedPurchase) {
    return [trackedPurchase = std::move(trackedPurchase)](const Purchase& purchase) {
        // The granted items are known only once the purchase has succeeded, so they come from the
        // argument, while the other values were fixed when the order was made.
        TrackingBusinessControl::SendProvideList(purchase.granted, trackedPurchase.eventCode, trackedPurchase.storeName,
                                                 trackedPurchase.productName);
        TrackPurchase(trackedPurchase);
    };
}

void StoreScene::OnBuyRecommend(int index) {
    const RecommendedProduct* product = RecommendStoreDataWrapper::GetDisplayData(index);
    if (!product) return;
    PurchaseOrder order{.item = GetRecommendParams(*product), .detail = product->Description()};
    // The popup prefers the small image. Without one, it keeps the path that GetRecommendParams
    // supplied.
    if (const auto smallImage = product->ProductSmallImagePath()) order.item.itemPath = smallImage;
    // Other sale types have no stock to show, so their message stays empty.
    if (product->SellType() == ItemSellType::Limited)
        order.message = FormatText(LocaleControl::GetString(stockTextId),
                                   {StoreControl::FindLimitedCount(product->Code()), product->TotalStock()});
    order.cardCount = product->CardQuantity();
    // A product priced at 0 can still take the cash route below, but its result isn't shown as a
    // cash purchase.
    order.resultOptions.isCash = product->IsPayCash() && product->Price() > 0,
    order.isMembership = product->IsMembership();
    // A package counts as a card pack purchase if at least one of its items is a card pack and it
    // isn't paid in cash.
    order.isCardPack = !product->IsPayCash() && std::ranges::any_of(product->PackageItems, [](const PackageItem& item) {
        return IsCardPack(item.ItemType);
    });
    // Cash products go through CashPurchase, identified by store and code. Other payments go to
    // StoreControl with the product itself.
    if (product->IsPayCash()) order.buy = [=] { return CashPurchase::Buy(CashStore::Recommend, product->Code()); };
    else order.buy = [=] { return StoreControl::BuyRecommend(*product); };
    // The code and the tracking data are copied now, so this callback doesn't use the product
    // after the purchase.
    order.onPurchased = [code = product->Code(), isCash = product->IsPayCash(),
                         track = MakePurchaseTracker({"01_recommendStore", "RecommendStore", "Event",
                                                      product->AnalyticsData(), WithoutRubies(product->PaymentType()),
                                                      int(product->Price())})](const Purchase& purchase) {
        ++StoreControl::CountMap[code];
        // Cash purchases raise the count above but skip the tracker, whose data is meant for
        // in-game currency.
        if (!isCash) track(purchase);
    };
    order.onFinished = [this] { UpdateRecommendedProducts(); };
    StartPurchase(std::move(order));
}

void StoreScene::OnBuyDiamond(int index) {
    const DiamondProduct* product = DiamondStoreDataWrapper::GetDisplayData(index);
    // A product that is already claimed at the time of the tap starts no purchase.
    if (!product || product->IsClaimed(TimeControl::CurrentTime())) return;
    StartPurchase({.item = GetDiamondParams(index),
                   .buy = [=] { return CashPurchase::Buy(CashStore::Diamond, product->Code()); },
                   .onPurchased =
                       [=](const Purchase&) {
                           // Looks for the event only after the purchase, because it can end while
                           // the popup is open. If none is active by then, no count is raised.
                           if (DiamondEvent* event = product->FindActiveEvent(TimeControl::CurrentTime()))
                               ++event->PaymentCount;
                       },
                   .onFinished = [this] { SetItems(view().type()); },
                   .resultOptions = {.isCash = product->Price() > 0}});
}

void StoreScene::OnBuyRuby(int index) {
    const RubyProduct* product = RubyStoreDataWrapper::GetDisplayData(index);
    if (!product) return;
    // An IsInventoryMax product needs no card slots and doesn't count as a card pack. For the
    // others, the bonus must fit too: 10 cards with 1 bonus card need 11 free slots.
    StartPurchase(
        {.item = GetRubyParams(index),
         .cardCount = product->IsInventoryMax() ? 0 : product->Quantity() + product->BonusQuantity(),
         .buy = [=] { return StoreControl::BuyRuby(*product); },
         .onPurchased = MakePurchaseTracker({"03_emeraldStore", "EmeraldStore", "Event", product->AnalyticsData(),
                                             ItemCategory::PaidRuby, product->Price()}),
         .isCardPack = !product->IsInventoryMax()});
}

void StoreScene::OnBuyRhythmPoint(int index) {
    const RhythmPointProduct* product = RhythmPointStoreDataWrapper::GetDisplayData(index);
    if (!product) return;
    // Leaves cardCount at its default of 0, so the inventory check is skipped. Spending is
    // reported as paid diamonds.
    StartPurchase(
        {.item = GetRhythmPointParams(index),
         .message = product->Desc(),
         .buy = [=] { return StoreControl::BuyRhythmPoint(*product); },
         .onPurchased = MakePurchaseTracker({"04_rhythmPointStore", "RhythmPointStore", product->EventCode(),
                                             product->AnalyticsData(), ItemCategory::PaidDiamond, product->Price()}),
         .resultOptions = {.isInOrder = false}});
}

void StoreScene::OnBuyHeadphone(int index) {
    const HeadphoneProduct* product = HeadphoneStoreDataWrapper::GetDisplayData(index);
    if (!product) return;
    // Sets no onFinished, so the order itself triggers no redraw of the tab. The bonus is passed
    // on for the result only.
    StartPurchase(
        {.item = GetHeadphoneParams(index),
         .buy = [=] { return StoreControl::BuyHeadphone(*product); },
         .onPurchased = MakePurchaseTracker({"06_headphoneStore", "HeadphoneStore", product->EventCode(),
                                             product->AnalyticsData(), ItemCategory::PaidDiamond, product->Price()}),
         .resultOptions = {.isInOrder = false,
                           .isEvent = product->TagIcon() == 1 || product->TagIcon() == 2,
                           .bonusQuantity = product->BonusQuantity()}});
}

void StoreScene::OnBuyCardPack(CardPackCellView::IndexParam index) {
    constexpr int cardCountTextId = 30410094;
    const auto packs = CardStoreDataWrapper::GetGroupIndexForList(index.cellIndex);
    // The item index is a position among the cell's views, so it is checked against the group:
    // with 3 packs, 0 to 2 are accepted.
    if (index.itemIndex < 0 || index.itemIndex >= int(packs.size())) return;
    const CardPackProduct* pack = packs[index.itemIndex];
    // Affects only the slot count and the tracking below. The purchase itself receives the
    // unchanged pack.
    const ItemCategory payment = WithoutRubies(pack->PaymentType());
    PurchaseOrder order{.item = GetCardPackItemParam(*pack)};
    order.item.iconPath = pack->GetIconPath();
    order.message = FormatText(LocaleControl::GetString(cardCountTextId), {int64_t{pack->Quantity()}});
    // Bonus cards need room as well: 30 cards with 3 bonus cards require 33 free slots.
    order.cardCount = payment == ItemCategory::None ? 0 : pack->Quantity() + pack->BonusQuantity();
    order.buy = [=] { return StoreControl::BuyCardPack(*pack); };
    // Reports the sale and the currency spent but, unlike MakePurchaseTracker, not the list of
    // granted items.
    order.onPurchased = [purchase = TrackedPurchase{"05_cardPackStore", "CardPackStore", pack->EventCode(),
                                                    pack->AnalyticsData(), payment, pack->Price()}](const Purchase&) {
        TrackPurchase(purchase);
    };
    order.isCardPack = true;
    StartPurchase(std::move(order));
}

}
