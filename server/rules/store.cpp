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

// Products for in-game currencies. Requests only name the product: prices and contents come from the tables.
namespace velmorine::server {
namespace {

struct RubyProduct : RubyStoreData {
    ItemCode gives = 0;
    static void Fields(auto& f) { RubyStoreData::Fields(f), f("gives", &RubyProduct::gives); }
};
struct CardProduct : CardStoreData {
    ItemCode gives = 0;
    static void Fields(auto& f) { CardStoreData::Fields(f), f("gives", &CardProduct::gives); }
};

constexpr Sheet<CardInvenExpandStoreData> expansions{"cardinvenexpandstoredata"};
constexpr Sheet<CardProduct> cardProducts{"cardstoredata"};
constexpr Sheet<HeadphoneStoreData> headphones{"headphonestoredata"};
constexpr Sheet<RhythmPointStoreData> rhythmPoints{"rhythmpointstoredata"};
constexpr Sheet<RubyProduct> rubyProducts{"rubystoredata"};

Money MoneyFor(const RequestContext& context, ItemCode item) { return MoneyOf(context.Row(items, item).category); }
bool IsPack(const RequestContext& context, ItemCode item) { return IsCardPack(context.Row(items, item).category); }

template <class Row> const Row& OnSale(const RequestContext& context, Sheet<Row> sheet, int16_t code) {
    const Row* row = context.content.Find(sheet, code);
    Require(row && IsOn(*row, context.now), ResponseCode::NOT_AVAILABLE_PRODUCT);
    return *row;
}

template <class Row> Rewards Buy(RequestContext& context, const Row& row, Money money, ItemCode gives) {
    Require(row.price > 0, ResponseCode::NOT_AVAILABLE_PRODUCT);
    Pay(context, money, row.price);
    if (IsPack(context, gives)) Count(context, MissionType::CARDPACK_BUY);
    Rewards rewards;
    GiveItem(context, rewards, gives, row.quantity + row.bonusQuantity);
    return rewards;
}

Rewards BuyRecommended(RequestContext& context, int16_t code) {
    const RecommendStoreData& row = OnSale(context, recommended, code);
    Require(!row.isPayCash, ResponseCode::NOT_AVAILABLE_PRODUCT);
    Pay(context, MoneyFor(context, row.paymentType), int(row.price));
    if (std::ranges::any_of(ReadPackage(row.packageItem), [&](auto& entry) { return IsPack(context, entry.item); }))
        Count(context, MissionType::CARDPACK_BUY);
    return GiveRecommended(context, row);
}

// Expansions can only be bought in their order, once each.
void Expand(RequestContext& context, int16_t code) {
    const CardInvenExpandStoreData* offer = context.content.Find(expansions, code);
    Require(offer && offer->currentExpandCount == context.player.cardInvenExpandCount,
            ResponseCode::NOT_AVAILABLE_PRODUCT);
    Pay(context, MoneyFor(context, offer->paymentType), offer->price);
    const int more = offer->quantity + offer->bonusQuantity;
    context.player.cardInvenExpandCount += more, context.player.maxCardInvenCount += more;
}

}

Rewards GiveRecommended(RequestContext& context, const RecommendStoreData& row) {
    const bool isLimited = row.sellType == ItemSellType::Limited;
    Require(row.buyCount > 0 || isLimited || row.price > 0, ResponseCode::NOT_AVAILABLE_PRODUCT);
    CountPurchase(context, boughtRecommended, row, row.buyCount > 0 ? row.buyCount : INT64_MAX);
    if (isLimited) TakeFromStock(context, row), TellStocks(context);
    Rewards rewards;
    for (const PackageEntry& entry : ReadPackage(row.packageItem)) {
        const ProvidableItemData& item = context.Row(items, entry.item);
        if (item.category == ItemCategory::Membership)
            StartMembership(context, row.productGroup, item.selectedCode, entry.quantity);
        else GiveItem(context, rewards, entry.item, entry.quantity + entry.bonus);
    }
    return rewards;
}

void AddStore(Rules& rules) {
    using Code = int16_t;
    rules.On(StoreCommand::buyRecommendItem, BuyRecommended);
    rules.On(StoreCommand::buyCardPack, [](RequestContext& context, Code code) {
        const CardProduct& row = OnSale(context, cardProducts, code);
        return Buy(context, row, MoneyFor(context, row.paymentType), row.gives);
    });
    rules.On(StoreCommand::buyRubyItem, [](RequestContext& context, Code code) {
        const RubyProduct& row = OnSale(context, rubyProducts, code);
        return Buy(context, row, Money::Ruby, row.gives);
    });
    rules.On(StoreCommand::buyRhythmPoint, [](RequestContext& context, Code code) {
        return Buy(context, OnSale(context, rhythmPoints, code), Money::Diamond,
                   ItemCode(ItemCategory::PaidRhythmPoint));
    });
    rules.On(StoreCommand::buyHeadphone, [](RequestContext& context, Code code) {
        return Buy(context, OnSale(context, headphones, code), Money::Diamond, ItemCode(ItemCategory::PaidHeadphone));
    });
    rules.On(StoreCommand::buyInvenExpand, Expand);
    rules.On(StoreCommand::getBuyCount, [](RequestContext& context) {
        return CountsOf(context, recommended, boughtRecommended, &RecommendBuyCount::buyCount);
    });
    rules.On(StoreCommand::getLimitedBuyCount, TellStocks);
}

}
