/*
 * Buys products through the store commands and checks the charge, the goods and the limits on
 * repeated purchases. Most tests first write a balance straight into the player's record, then buy
 * with Ask and read the result back from the server. Expected prices and quantities come from the
 * same tables that the server sells from. Tests about sales, weeks and memberships move the clock
 * `now` and call Start to restart the server. The last two tests fetch web pages and compare them
 * with the game's content.
 */
#include "network/command/store.h"

#include "network/command/attendance.h"
#include "network/command/cards.h"
#include "records/asset/reference.h"
#include "records/asset/stores.h"
#include "records/asset/texts.h"
#include "server/rules/card_packs.h"
#include "server/rules/store.h"
#include "server_test.h"

#include <nlohmann/json.hpp>

#include <algorithm>

namespace velmorine::server {

using namespace ResponseCode;

struct StoreTest : ServerTest {
    StoreTest() { id = SignIn().objectId; }

    // Overwrites the saved player, found by `id`, so `id` must belong to the player who is signed
    // in. The paid diamonds are set to 0 to make the total equal `diamonds`. The 500 card slots
    // leave room for purchases unless a test wants a full inventory.
    void SetFunds(int diamonds, int rubies = 0, int points = 0, int cardSlots = 500) {
        network::Player player = Me();
        player.diamond = 0, player.freeDiamond = diamonds, player.freeRuby = rubies, player.freeRhythmPoint = points;
        player.maxCardInvenCount = cardSlots;
        Put(id, players, 0, player);
    }
    int Diamonds() {
        const auto player = Me();
        return player.diamond + player.freeDiamond;
    }
    int Headphones() {
        const auto player = Me();
        return player.headphone + player.freeHeadphone;
    }
    // Reading the price from the table keeps the tests valid when prices change.
    int Price(const char* store, int16_t code) { return Row<IStoreGameMoneyAsset>(store, code).price; }
    int QuantityOf(const char* store, int16_t code) {
        const auto row = Row<IStoreAsset>(store, code);
        return row.quantity + row.bonusQuantity;
    }
    size_t CardCount() { return Ask(CardInventoryCommand::getCardList).result.size(); }

    static constexpr int64_t day = 24 * 60 * 60 * 1000;
    static constexpr int plentyOfMoney = 1'000'000;
    int64_t id = 0;
};

TEST_F(StoreTest, TakesThePriceAndGivesTheProduct) {
    SetFunds(plentyOfMoney, plentyOfMoney, plentyOfMoney);
    const size_t cards = CardCount();
    // Both values are needed before the purchase: the old balance to compare with, and the
    // quantity from the table to add to it.
    const int headphones = Headphones(), quantityWithBonus = QuantityOf("headphonestoredata", 2);
    const auto reply = Ask(StoreCommand::buyHeadphone, 2);
    ASSERT_EQ(reply.code, OK);
    EXPECT_EQ(reply.result.at(0).quantity, quantityWithBonus) << "including the bonus";
    EXPECT_EQ(Headphones(), headphones + quantityWithBonus);
    int diamonds = plentyOfMoney - Price("headphonestoredata", 2);
    EXPECT_EQ(Diamonds(), diamonds);
    EXPECT_EQ(Ask(StoreCommand::buyCardPack, 102).result.at(0).context.size(), 10);
    // The assignment inside the expectation lowers the expected balance for good. This works
    // because gtest evaluates each argument once.
    EXPECT_EQ(Diamonds(), diamonds -= Price("cardstoredata", 102));
    EXPECT_EQ(Ask(StoreCommand::buyCardPack, 111).result.at(0).item, ItemCategory::CardPackNormal);
    EXPECT_EQ(Ask(StoreCommand::buyRubyItem, 1).result.at(0).item, ItemCategory::CardPackRuby);
    // Ten cards from pack 102 and one each from pack 111 and the ruby store.
    EXPECT_EQ(CardCount(), cards + 12);
    const auto player = Me();
    EXPECT_EQ(player.freeRhythmPoint, plentyOfMoney - Price("cardstoredata", 111));
    EXPECT_EQ(player.freeRuby, plentyOfMoney - Price("rubystoredata", 1));
    // Bought points go to rhythmPoint and not to freeRhythmPoint, so the new balance equals the
    // quantity from the table.
    EXPECT_EQ(Ask(StoreCommand::buyRhythmPoint, 1).code, OK);
    EXPECT_EQ(Me().rhythmPoint, QuantityOf("rhythmpointstoredata", 1));
}

TEST_F(StoreTest, CountsCardPacksFromAllTabsForMissions) {
    const auto count = [this] {
        constexpr int16_t newCards = 2;
        const auto missions = Ask(BeginnerMissionCommand::getBeginnerMissionList).result;
        return std::ranges::find(missions, newCards, &BeginnerMissionEntity::code)->currentValue;
    };
    const struct {
        const StoreCommand::Buy& buy;
        int16_t code;
        int packs;
    } cases[] = {{StoreCommand::buyCardPack, 111, 1},    {StoreCommand::buyRubyItem, 1, 1},
                 {StoreCommand::buyRubyItem, 4, 0},      {StoreCommand::buyRecommendItem, 4, 1},
                 {StoreCommand::buyRecommendItem, 5, 0}, {StoreCommand::buyHeadphone, 1, 0}};
    for (auto& [buy, code, packs] : cases) {
        SCOPED_TRACE(fmt::format("{} {}", buy.method, code));
        // Clearing `me` makes SignIn create another player, whose mission starts at zero. `id` has
        // to follow, or SetFunds would write to the previous player.
        me = {}, id = SignIn().objectId;
        SetFunds(0);
        // Codes below zero are errors. A purchase that fails for lack of money must not advance
        // the mission.
        EXPECT_LT(Ask(buy, code).code, 0);
        EXPECT_EQ(count(), 0);
        SetFunds(plentyOfMoney, plentyOfMoney, plentyOfMoney);
        EXPECT_EQ(Ask(buy, code).code, OK);
        EXPECT_EQ(count(), packs);
    }
}

TEST_F(StoreTest, ChargesRetriedPurchasesOnce) {
    SetFunds(plentyOfMoney);
    const auto firstReply = Ask(StoreCommand::buyCardPack, 101);
    ASSERT_EQ(firstReply.code, OK);
    const size_t cards = CardCount();
    // A second purchase of the same product is a new request and is charged. The retries below
    // must therefore return this reply and not the first one.
    const auto secondReply = Ask(StoreCommand::buyCardPack, 101);
    // Start runs after each round, so the first retry reaches the running server and the second a
    // restarted one. The balance and cards below are then read after yet another restart.
    for (int time = 0; time < 2; ++time, Start())  // the second time, after the server has restarted
        EXPECT_EQ(Retry(StoreCommand::buyCardPack, 101).json->dump(), secondReply.json->dump());
    EXPECT_EQ(Diamonds(), plentyOfMoney - 2 * Price("cardstoredata", 101));
    EXPECT_EQ(CardCount(), cards + 1);
    const auto giftReply = Ask(StoreCommand::buyCash, CashStore::Recommend, 3);
    EXPECT_EQ(giftReply.code, OK);
    // This gift can be taken once, so the server must recognize the retry before it checks the
    // limit.
    EXPECT_EQ(Retry(StoreCommand::buyCash, CashStore::Recommend, 3).json->dump(), giftReply.json->dump());
}

TEST_F(StoreTest, ChargesNothingForFailedPurchases) {
    SetFunds(1, 1, 1);
    const size_t cards = CardCount();
    EXPECT_EQ(Ask(StoreCommand::buyHeadphone, 1).code, NOT_ENOUGH_DIAMOND);
    EXPECT_EQ(Ask(StoreCommand::buyRubyItem, 1).code, NOT_ENOUGH_RUBY);
    EXPECT_EQ(Ask(StoreCommand::buyCardPack, 111).code, NOT_ENOUGH_RHYTHM_POINT);
    EXPECT_EQ(Ask(StoreCommand::buyRecommendItem, 6).code, NOT_ENOUGH_DIAMOND);
    for (const int16_t code : {int16_t(0), int16_t(-1), int16_t(999)})
        EXPECT_EQ(Ask(StoreCommand::buyCardPack, code).code, NOT_AVAILABLE_PRODUCT);
    EXPECT_EQ(Ask(StoreCommand::buyRecommendItem, 3).code, NOT_AVAILABLE_PRODUCT) << "only sold for real money";
    // buyCash must refuse these products. The first pair sets the type of the list with an int
    // code, which is why the call converts it to int16_t.
    for (const auto& [store, code] : {std::pair(CashStore::Diamond, 1),
                                      {CashStore::Recommend, 8},
                                      {CashStore::Recommend, 4},
                                      {CashStore::Condition, 2},
                                      {CashStore::ComebackUser, 1},
                                      {CashStore(7), 1}})
        EXPECT_EQ(Ask(StoreCommand::buyCash, store, int16_t(code)).code, NOT_AVAILABLE_PRODUCT);
    EXPECT_EQ(Diamonds(), 1);
    EXPECT_EQ(CardCount(), cards);

    SetFunds(plentyOfMoney);
    // Leaves room for one headphone less than the product contains. With a quantity of 10, the
    // balance is INT32_MAX - 9, and the purchase would exceed the maximum by 1.
    const int remainingSpace = QuantityOf("headphonestoredata", 2) - 1;
    ChangeMe(
        [&](network::Player& player) { player.headphone = INT32_MAX - remainingSpace, player.freeHeadphone = 40; });
    EXPECT_EQ(Ask(StoreCommand::buyHeadphone, 2).code, EXCEED_PURCHASE_PACKAGE_ITEM)
        << "the number of headphones would overflow";
    EXPECT_EQ(Diamonds(), plentyOfMoney);
    EXPECT_EQ(Me().freeHeadphone, 40) << "headphones don't recharge above the maximum";
}

TEST_F(StoreTest, ResetsPurchaseLimitsWithEachSale) {
    SetFunds(plentyOfMoney, plentyOfMoney, plentyOfMoney);
    now = 1'767'625'200'000 + 3 * day;  // in the first week of a two-week sale
    Start();
    const auto buy = [&] { return Ask(StoreCommand::buyRecommendItem, 5).code; };
    // The product can be bought three times per sale, so the fourth attempt fails.
    for (int time = 0; time < 3; ++time) EXPECT_EQ(buy(), OK);
    EXPECT_EQ(buy(), NOT_ENOUGH_BUY_COUNT);
    const auto counts = Ask(StoreCommand::getBuyCount).result;
    ASSERT_EQ(counts.size(), 1);
    EXPECT_EQ(std::pair(counts[0].code, counts[0].buyCount), std::pair(int16_t(5), int64_t(3)));
    // Moves from day 3 of this sale to day 3 of the next one, where the old purchases must no
    // longer count.
    now += 14 * day;
    Start();
    EXPECT_TRUE(Ask(StoreCommand::getBuyCount).result.empty());
    EXPECT_EQ(buy(), OK);
}

TEST_F(StoreTest, SharesLimitedStockAmongPlayers) {
    SetFunds(plentyOfMoney);
    // The stock arrives in a push message and not in the result. Without such a message this
    // returns -1, which fails the check that some stock is left. `template` is needed because the
    // type of `reply` is a template parameter.
    const auto getRemainingStock = [&](const auto& reply) {
        for (auto& push : reply.pushMessages)
            if (push.method == "limitedRecommendStore") return push.paramz->at(0).at("remainCount").template get<int>();
        return -1;
    };
    const int previousStock = getRemainingStock(Ask(StoreCommand::getLimitedBuyCount));
    EXPECT_GT(previousStock, 0);
    EXPECT_EQ(getRemainingStock(Ask(StoreCommand::buyRecommendItem, 6)), previousStock - 1);
    // Stock is left, so this refusal comes from the limit for a single player.
    EXPECT_EQ(Ask(StoreCommand::buyRecommendItem, 6).code, NOT_ENOUGH_BUY_COUNT);
    // Another player must see the stock that the first one has reduced.
    me = {};
    SignIn();
    EXPECT_EQ(getRemainingStock(Ask(StoreCommand::getLimitedBuyCount)), previousStock - 1);
}

TEST_F(StoreTest, LimitsFreeGifts) {
    const struct {
        CashStore store;
        int16_t code;
        int times;
    } gifts[] = {{CashStore::Recommend, 3, 1}, {CashStore::Diamond, 7, 1}, {CashStore::Condition, 1, 1}};
    for (auto& [store, code, times] : gifts) {
        for (int time = 0; time < times; ++time) EXPECT_EQ(Ask(StoreCommand::buyCash, store, code).code, OK);
        EXPECT_EQ(Ask(StoreCommand::buyCash, store, code).code, NOT_ENOUGH_BUY_COUNT);
    }
    EXPECT_EQ(Ask(StoreCommand::getPurchaseEvent).result.at(0).count, 1);
    EXPECT_EQ(Ask(StoreCommand::getConditionStoreBuyCount).result.at(0).buyCount, 1);
    const auto availability = Ask(StoreCommand::isAvailablePopupStore, {1, 2, 6, 77}).json;
    EXPECT_EQ(availability->dump(), R"({"1":false,"2":true,"6":false,"77":false})") << "6 requires level 10";
}

// Two table rows alternate, one per week. If `isTaken`, this week's gift was taken in an older version, which had a
// single row for all weeks.
TEST_F(StoreTest, GivesOneGiftPerWeek) {
    const auto takeGift = [&] { return Ask(StoreCommand::buyCash, CashStore::Diamond, 7).code; };
    // Two weeks in a row run in each mode, so both of the alternating rows are tested with and
    // without the old record.
    for (const bool isTaken : {false, false, true, true}) {
        now = EndOfWeek(now) + 1;
        Start();
        if (isTaken) Put(id, diamondEventPurchases, 1, EventRecords<PurchaseRecord>{{now - 1, 1}, {}});
        else EXPECT_EQ(takeGift(), OK);
        EXPECT_EQ(takeGift(), NOT_ENOUGH_BUY_COUNT);
        // The count stays at 1 in each round, so gifts from earlier weeks must not be added.
        EXPECT_EQ(Ask(StoreCommand::getPurchaseEvent).result.at(0).count, 1);
    }
}

TEST_F(StoreTest, RenewsOffersForReturningPlayers) {
    // The offer can be bought once per return. The second round shows that another absence of 20
    // days makes it available again.
    for (int time = 0; time < 2; ++time) {
        now += 20 * day;
        Start();
        SignIn();
        EXPECT_EQ(Ask(StoreCommand::buyCash, CashStore::ComebackUser, 1).code, OK);
        EXPECT_EQ(Ask(StoreCommand::buyCash, CashStore::ComebackUser, 1).code, NOT_ENOUGH_BUY_COUNT);
    }
    // The login must report one purchase, although the loop made two, because the one from the
    // first return no longer counts.
    EXPECT_NE(Ask(AccountCommand::login, me.provider, me.userID, me.localPassword, Device::ANDROID, false, "")
                  .pushText()
                  .find(R"("store":[{"count":1,"storeCode":1}])"),
              std::string::npos);
}

TEST_F(StoreTest, EndsMembershipsAfterTheirLastDay) {
    ASSERT_EQ(Ask(StoreCommand::buyCash, CashStore::Recommend, 2).code, OK);
    auto memberships = Ask(StoreCommand::getMembership).result;
    ASSERT_EQ(memberships.size(), 1);
    // The code moves on with the days: 31 on the day of purchase and 37 six days later, which is
    // the last day. One day after that, the list is empty.
    EXPECT_EQ(memberships[0].code, 31);
    EXPECT_LT(memberships[0].lastUpdate, now - day) << "marks the membership as new for the game";
    now += 6 * day;
    Start();
    SignIn();
    EXPECT_EQ(Ask(StoreCommand::getMembership).result.at(0).code, 37);
    now += day;
    Start();
    SignIn();
    EXPECT_TRUE(Ask(StoreCommand::getMembership).result.empty());
    // An expired membership still uses up the purchase limit.
    EXPECT_EQ(Ask(StoreCommand::buyCash, CashStore::Recommend, 2).code, NOT_ENOUGH_BUY_COUNT);
}

TEST_F(StoreTest, SendsCardsToTheMessageBoxIfTheInventoryIsFull) {
    // Pack 102 holds ten cards, so it can't fit into nine slots, however few cards the player has.
    SetFunds(plentyOfMoney, 0, 0, 9);
    const size_t cards = CardCount();
    const auto reply = Ask(StoreCommand::buyCardPack, 102);
    EXPECT_EQ(reply.code, OK);
    EXPECT_TRUE(reply.result.empty());
    EXPECT_NE(reply.pushText().find("sendCardPackInPostBox"), std::string::npos);
    EXPECT_EQ(CardCount(), cards);
}

TEST_F(StoreTest, ServesAllLinkedWebPages) {
    const Content content(SOURCES "/build/assets/", server->key(), server->address(), now);
    std::vector<std::string> addresses;
    // These texts don't hold addresses but the codes of rows in the urls sheet, one for each
    // language.
    for (const int64_t text : {39990003, 39990004}) {
        const LocaleData* codes = content.Find(Sheet<LocaleData>{"localedata"}, text);
        ASSERT_TRUE(codes);
        for (auto& code : {codes->koKR, codes->jaJP, codes->enUS})
            addresses.push_back(content.Find(Sheet<URLs>{"urls"}, std::stoll(code))->url);
    }
    for (int64_t type = 0; type < 6; ++type)
        addresses.push_back(content.Find(Sheet<GameConfigData>{"gameconfigdata"}, 30007 + type)->stringValue);
    for (auto& address : addresses) {
        // This must stop the test, since the path below is cut out by the length of the server's
        // address.
        ASSERT_TRUE(address.starts_with(server->address())) << address;
        // The server's address ends in a slash. Cutting one character earlier keeps it as the
        // start of the path.
        const auto page = http->Get(address.substr(server->address().size() - 1));
        ASSERT_TRUE(page);
        EXPECT_EQ(page->status, 200) << address;
        EXPECT_TRUE(page->get_header_value("Content-Type").starts_with("text/html")) << address;
    }
}

// Draws many cards from each pack and compares the results with the probabilities published on the web page.
TEST_F(StoreTest, DrawsCardsWithThePublishedProbabilities) {
    const std::string assets = SOURCES "/build/assets/";
    const Content content(assets, server->key(), server->address(), now);
    // DrawCards is called directly with a context and store of its own, so the draws bypass the
    // server's commands.
    Store store(testing::TempDir() + "/packs");
    RequestContext context{.content = content, .store = store, .now = now};
    const auto page = nlohmann::json::parse(http->Get("/chances/en")->body);
    ASSERT_EQ(page.at("packs").size(), content.Rows(cardPackSheet).size());
    for (const CardPackData& pack : content.Rows(cardPackSheet)) {
        constexpr int count = 20'000;
        std::map<std::string, int> grades;
        std::map<int, int> cards;
        // The grade is an index into the letters that the page uses, from 0 for C to 5 for N.
        for (auto& [card, grade] : DrawCards(context, pack, count))
            ++cards[card], ++grades[std::string(1, "CBASRN"[size_t(grade)])];
        const auto publishedPack = std::ranges::find_if(page.at("packs"), [&](auto& entry) {
            return entry.at("title") == content.Find(Sheet<LocaleData>{"localedata"}, pack.title)->enUS;
        });
        ASSERT_NE(publishedPack, page.at("packs").end());
        // Allows 5.5 standard deviations, so that chance alone hardly ever fails the test. For 4
        // percent and 20,000 draws, the deviation is about 0.0014, and shares from about 3.2 to
        // 4.8 percent pass. The 1e-9 absorbs rounding when the probability is 0 or 1 and the
        // deviation is therefore 0.
        const auto check = [&](const auto& name, const auto& drawnCount, double percent) {
            const double probability = percent / 100,
                         standardDeviation = std::sqrt(probability * (1 - probability) / count);
            EXPECT_NEAR(double(drawnCount) / count, probability, 5.5 * standardDeviation + 1e-9)
                << pack.code << " " << name;
        };
        double sum = 0;
        for (auto& grade : publishedPack->at("grades"))
            check(grade[0], grades[grade[0]], grade[1]), sum += double(grade[1]);
        EXPECT_NEAR(sum, 100, 1e-6);
        for (auto& card : publishedPack->at("cards")) check(card[0], cards[card[0]], card[1]);
        // The lookups above have added published cards that were never drawn, with a count of 0. A
        // difference in size thus means that a pack gave a card that the page doesn't list.
        EXPECT_EQ(cards.size(), publishedPack->at("cards").size());
    }
}

}
