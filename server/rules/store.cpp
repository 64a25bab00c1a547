/*
 * Sells products for in-game currencies. A request names just a product code. The handlers look up
 * its row, take the payment and give the items. Recommended products take a path of their own:
 * GiveRecommendedProduct() checks the purchase limit and the shared stock, then unpacks the
 * package. It doesn't charge anything itself, so callers have to see to the payment first.
 */
#include "store.h"

#include "goods.h"
#include "memberships.h"
#include "missions.h"
#include "network/command/store.h"
#include "records/asset/lists.h"
#include "records/asset/reference.h"
#include "sheets.h"

#include <nlohmann/json.hpp>

#include <algorithm>

// Products sold for in-game currencies. Prices come from the tables, never from a request.
namespace velmorine::server {
namespace {

// Adds the "gives" column to the original row: the item that the player receives. VisitFields()
// has to visit the base fields too, or the price and the other columns would stay unread.
struct RubyProduct : RubyStoreData {
    ItemCode soldItem = 0;
    static void VisitFields(auto& visit) { RubyStoreData::VisitFields(visit), visit("gives", &RubyProduct::soldItem); }
};
struct CardProduct : CardStoreData {
    ItemCode soldItem = 0;
    static void VisitFields(auto& visit) { CardStoreData::VisitFields(visit), visit("gives", &CardProduct::soldItem); }
};

constexpr Sheet<CardInvenExpandStoreData> inventoryExpansionSheet{"cardinvenexpandstoredata"};
constexpr Sheet<CardProduct> cardProductSheet{"cardstoredata"};
constexpr Sheet<HeadphoneStoreData> headphoneProductSheet{"headphonestoredata"};
constexpr Sheet<RhythmPointStoreData> rhythmPointProductSheet{"rhythmpointstoredata"};
constexpr Sheet<RubyProduct> rubyProductSheet{"rubystoredata"};

Currency PaymentCurrency(const RequestContext& context, ItemCode item) {
    return CurrencyOf(context.RequireRow(itemSheet, item).category);
}
bool IsCardPackItem(const RequestContext& context, ItemCode item) {
    return IsCardPack(context.RequireRow(itemSheet, item).category);
}

template <class Row> const Row& RequireProduct(const RequestContext& context, Sheet<Row> sheet, int16_t productCode) {
    const Row* product = context.content.Find(sheet, productCode);
    // Unknown products and those outside their sale period give the same error. The returned row
    // belongs to the content tables, not to the caller.
    Require(product && IsActive(*product, context.now), ResponseCode::NOT_AVAILABLE_PRODUCT);
    return *product;
}

template <class Row>
Rewards BuyProduct(RequestContext& context, const Row& product, Currency currency, ItemCode soldItem) {
    // Keeps a row without a price from being given away for free.
    Require(product.price > 0, ResponseCode::NOT_AVAILABLE_PRODUCT);
    Pay(context, currency, product.price);
    if (IsCardPackItem(context, soldItem)) AdvanceMissions(context, MissionType::CARDPACK_BUY);
    Rewards rewards;
    // The bonus is part of the amount given: 100 with a bonus of 20 adds 120.
    GiveItem(context, rewards, soldItem, product.quantity + product.bonusQuantity);
    return rewards;
}

Rewards BuyRecommendedProduct(RequestContext& context, int16_t productCode) {
    const RecommendStoreData& product = RequireProduct(context, recommendedProductSheet, productCode);
    // Products for real money can't be bought through this request, which would otherwise charge
    // their price in a game currency.
    Require(!product.isPayCash, ResponseCode::NOT_AVAILABLE_PRODUCT);
    Pay(context, PaymentCurrency(context, product.paymentType), int(product.price));
    // Advances the mission once per purchase, even if the package contains several card packs.
    if (std::ranges::any_of(ReadPackage(product.packageItem),
                            [&](auto& entry) { return IsCardPackItem(context, entry.item); }))
        AdvanceMissions(context, MissionType::CARDPACK_BUY);
    return GiveRecommendedProduct(context, product);
}

// Expansion steps can only be bought in order, and each of them only once.
void ExpandCardInventory(RequestContext& context, int16_t expansionCode) {
    const CardInvenExpandStoreData* expansion = context.content.Find(inventoryExpansionSheet, expansionCode);
    // The step must start at the number of slots already added. After a first step of 5 slots the
    // count is 5, so that step, which starts at 0, no longer matches, and the one starting at 5
    // does.
    Require(expansion && expansion->currentExpandCount == context.player.cardInvenExpandCount,
            ResponseCode::NOT_AVAILABLE_PRODUCT);
    Pay(context, PaymentCurrency(context, expansion->paymentType), expansion->price);
    const int addedSlotCount = expansion->quantity + expansion->bonusQuantity;
    // Both change together: the first tells which step is next, the second is the actual capacity.
    context.player.cardInvenExpandCount += addedSlotCount, context.player.maxCardInvenCount += addedSlotCount;
}

}

Rewards GiveRecommendedProduct(RequestContext& context, const RecommendStoreData& product) {
    const bool isLimited = product.sellType == ItemSellType::Limited;
    // Something has to restrict the product: a purchase limit, a limited stock or a price.
    // Otherwise players could take it for free without end.
    Require(product.buyCount > 0 || isLimited || product.price > 0, ResponseCode::NOT_AVAILABLE_PRODUCT);
    // A buyCount of 0 means no limit per player. The purchase is recorded all the same, so
    // getBuyCount can list it.
    RecordPurchase(context, recommendedPurchases, product, product.buyCount > 0 ? product.buyCount : INT64_MAX);
    // The remaining stock is pushed right after the purchase, so the game shows the number that
    // already includes it.
    if (isLimited) TakeFromStock(context, product), PushRemainingStocks(context);
    Rewards rewards;
    for (const PackageEntry& entry : ReadPackage(product.packageItem)) {
        const ProvidableItemData& item = context.RequireRow(itemSheet, entry.item);
        // Memberships aren't added to a balance. They start at once and don't appear in the
        // returned rewards.
        if (item.category == ItemCategory::Membership)
            StartMembership(context, product.productGroup, item.selectedCode, entry.quantity);
        else GiveItem(context, rewards, entry.item, entry.quantity + entry.bonus);
    }
    return rewards;
}

void AddStoreRules(Rules& rules) {
    using Code = int16_t;
    rules.AddHandler(StoreCommand::buyRecommendItem, BuyRecommendedProduct);
    rules.AddHandler(StoreCommand::buyCardPack, [](RequestContext& context, Code productCode) {
        // Card packs name their currency in each row, while the products below have a fixed one.
        const CardProduct& product = RequireProduct(context, cardProductSheet, productCode);
        return BuyProduct(context, product, PaymentCurrency(context, product.paymentType), product.soldItem);
    });
    rules.AddHandler(StoreCommand::buyRubyItem, [](RequestContext& context, Code productCode) {
        const RubyProduct& product = RequireProduct(context, rubyProductSheet, productCode);
        return BuyProduct(context, product, Currency::Ruby, product.soldItem);
    });
    rules.AddHandler(StoreCommand::buyRhythmPoint, [](RequestContext& context, Code productCode) {
        // Rhythm point and headphone rows name no item, so the category itself serves as the item
        // code.
        return BuyProduct(context, RequireProduct(context, rhythmPointProductSheet, productCode), Currency::Diamond,
                          ItemCode(ItemCategory::PaidRhythmPoint));
    });
    rules.AddHandler(StoreCommand::buyHeadphone, [](RequestContext& context, Code productCode) {
        return BuyProduct(context, RequireProduct(context, headphoneProductSheet, productCode), Currency::Diamond,
                          ItemCode(ItemCategory::PaidHeadphone));
    });
    rules.AddHandler(StoreCommand::buyInvenExpand, ExpandCardInventory);
    rules.AddHandler(StoreCommand::getBuyCount, [](RequestContext& context) {
        return ListPurchaseCounts(context, recommendedProductSheet, recommendedPurchases, &RecommendBuyCount::buyCount);
    });
    rules.AddHandler(StoreCommand::getLimitedBuyCount, PushRemainingStocks);
}

}
