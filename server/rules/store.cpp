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

Money MoneyFor(const Visit& visit, ItemCode item) { return MoneyOf(visit.Row(items, item).category); }
bool IsPack(const Visit& visit, ItemCode item) { return IsCardPack(visit.Row(items, item).category); }

template <class Row> const Row& OnSale(const Visit& visit, Sheet<Row> sheet, int16_t code) {
    const Row* row = visit.content.Find(sheet, code);
    Demand(row && IsOn(*row, visit.now), ResponseCode::NOT_AVAILABLE_PRODUCT);
    return *row;
}

template <class Row> Rewards Buy(Visit& visit, const Row& row, Money money, ItemCode gives) {
    Demand(row.price > 0, ResponseCode::NOT_AVAILABLE_PRODUCT);
    Pay(visit, money, row.price);
    if (IsPack(visit, gives)) Count(visit, MissionType::CARDPACK_BUY);
    Rewards rewards;
    GiveItem(visit, rewards, gives, row.quantity + row.bonusQuantity);
    return rewards;
}

Rewards BuyRecommended(Visit& visit, int16_t code) {
    const RecommendStoreData& row = OnSale(visit, recommended, code);
    Demand(!row.isPayCash, ResponseCode::NOT_AVAILABLE_PRODUCT);
    Pay(visit, MoneyFor(visit, row.paymentType), int(row.price));
    if (std::ranges::any_of(ReadPackage(row.packageItem), [&](auto& entry) { return IsPack(visit, entry.item); }))
        Count(visit, MissionType::CARDPACK_BUY);
    return GiveRecommended(visit, row);
}

// Expansions can only be bought in their order, once each.
void Expand(Visit& visit, int16_t code) {
    const CardInvenExpandStoreData* offer = visit.content.Find(expansions, code);
    Demand(offer && offer->currentExpandCount == visit.player.cardInvenExpandCount,
           ResponseCode::NOT_AVAILABLE_PRODUCT);
    Pay(visit, MoneyFor(visit, offer->paymentType), offer->price);
    const int more = offer->quantity + offer->bonusQuantity;
    visit.player.cardInvenExpandCount += more, visit.player.maxCardInvenCount += more;
}

}

Rewards GiveRecommended(Visit& visit, const RecommendStoreData& row) {
    const bool isLimited = row.sellType == ItemSellType::Limited;
    Demand(row.buyCount > 0 || isLimited || row.price > 0, ResponseCode::NOT_AVAILABLE_PRODUCT);
    CountPurchase(visit, boughtRecommended, row, row.buyCount > 0 ? row.buyCount : INT64_MAX);
    if (isLimited) TakeFromStock(visit, row), TellStocks(visit);
    Rewards rewards;
    for (const PackageEntry& entry : ReadPackage(row.packageItem)) {
        const ProvidableItemData& item = visit.Row(items, entry.item);
        if (item.category == ItemCategory::Membership)
            StartMembership(visit, row.productGroup, item.selectedCode, entry.quantity);
        else GiveItem(visit, rewards, entry.item, entry.quantity + entry.bonus);
    }
    return rewards;
}

void AddStore(Rules& rules) {
    using Code = int16_t;
    rules.On(StoreCommand::buyRecommendItem, BuyRecommended);
    rules.On(StoreCommand::buyCardPack, [](Visit& visit, Code code) {
        const CardProduct& row = OnSale(visit, cardProducts, code);
        return Buy(visit, row, MoneyFor(visit, row.paymentType), row.gives);
    });
    rules.On(StoreCommand::buyRubyItem, [](Visit& visit, Code code) {
        const RubyProduct& row = OnSale(visit, rubyProducts, code);
        return Buy(visit, row, Money::Ruby, row.gives);
    });
    rules.On(StoreCommand::buyRhythmPoint, [](Visit& visit, Code code) {
        return Buy(visit, OnSale(visit, rhythmPoints, code), Money::Diamond, ItemCode(ItemCategory::PaidRhythmPoint));
    });
    rules.On(StoreCommand::buyHeadphone, [](Visit& visit, Code code) {
        return Buy(visit, OnSale(visit, headphones, code), Money::Diamond, ItemCode(ItemCategory::PaidHeadphone));
    });
    rules.On(StoreCommand::buyInvenExpand, Expand);
    rules.On(StoreCommand::getBuyCount, [](Visit& visit) {
        return CountsOf(visit, recommended, boughtRecommended, &RecommendBuyCount::buyCount);
    });
    rules.On(StoreCommand::getLimitedBuyCount, TellStocks);
}

}
