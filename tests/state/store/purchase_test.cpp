/*
 * Checks what buying does to a player's balances, to the requests the server receives and to the
 * items kept for display. The fixture gives the player a wallet through UserControl and opens
 * ProvideControl for granted items. The tests then buy through StoreControl or CashPurchase and
 * compare the outcome with the fake server's record.
 */
#include "basic/fresh_device.h"
#include "masterdata/player/user_control.h"
#include "network/game_server.h"
#include "records/read_rows.h"
#include "state/rewards/provide_control.h"
#include "state/store/cash_purchase.h"
#include "state/store/catalogues.h"
#include "state/store/recommended.h"
#include "state/store/store_control.h"

namespace velmorine {

// A player with 100 diamonds, rhythm points and rubies each, and a server that accepts all purchases by default.
struct PurchaseTest : GameServerTest {
    // A test fixture is abstract until TestBody() exists, so the empty override lets one be used
    // as a plain member.
    struct Device : FreshDevice {
        void TestBody() override {}
    } device;

    PurchaseTest() {
        Device::Open(*ReadRows<ProvidableItemData>("a test", R"([{"code":1,"category":1},{"code":4,"category":4},
            {"code":9,"category":9},{"code":5,"category":5}])"));
        network::Player player;
        player.objectId = 8;
        // Paid and free amounts are added up: 60 + 40 gives the 100 of each currency that
        // Balances() reports at the start.
        player.diamond = player.ruby = player.rhythmPoint = 60, player.freeDiamond = player.freeRuby = 40;
        player.freeRhythmPoint = 40;
        UserControl::Open(player), ProvideControl::Open();
    }
    ~PurchaseTest() override {
        ProvideControl::Close(), UserControl::Close();
        network::DisposeMap::DisposeAll();
    }
    static std::string Balances() {
        return fmt::format("{} {} {}", UserControl::Diamond(), UserControl::RhythmPoint(), UserControl::Ruby());
    }
};

TEST_F(PurchaseTest, ChargesProductsInTheirCurrency) {
    const struct {
        int payment;
        double price;
        int code;
        // Diamonds, rhythm points and rubies after the purchase. The cases share one player, so
        // each starts from the balances the previous one left. A price of 40.9 takes 40 rhythm
        // points, leaving 60, so 61 is then too much.
        const char* balances;
    } cases[] = {
        {1, 100, 1000, "0 100 100"},
        {1, 1, ResponseCode::NOT_ENOUGH_DIAMOND, "0 100 100"},
        {4, 40.9, 1000, "0 60 100"},
        {4, 61, ResponseCode::NOT_ENOUGH_RHYTHM_POINT, "0 60 100"},
        {9, 101, ResponseCode::NOT_ENOUGH_RUBY, "0 60 100"},
        {5, 1000, 1000, "0 60 100"},  // headphones, whose balance only the server checks
    };
    for (auto& testCase : cases) {
        RecommendStoreData row;
        row.code = 7, row.paymentType = testCase.payment, row.price = testCase.price;
        EXPECT_EQ(ValueOf(StoreControl::BuyRecommend(RecommendedProduct(row))).code, testCase.code);
        EXPECT_EQ(Balances(), testCase.balances);
        // A purchase the player can't afford is refused before any request is sent.
        EXPECT_EQ(TakeMethods(), testCase.code == 1000 ? "buyRecommendItem " : "");
    }
}

TEST_F(PurchaseTest, KeepsPurchasedItemsUntilShown) {
    RubyStoreData row;
    row.code = 3, row.price = 30;
    const RubyProduct product(row);
    // A refusal by the server must leave the balances as they were.
    Answer(ResponseCode::NOT_AVAILABLE_PRODUCT);
    EXPECT_EQ(ValueOf(StoreControl::BuyRuby(product)).code, ResponseCode::NOT_AVAILABLE_PRODUCT);
    EXPECT_EQ(Balances(), "100 100 100");

    Answer(1000, R"([{"tag":"all","item":2,"quantity":50}])");
    const Purchase purchase = ValueOf(StoreControl::BuyRuby(product));
    EXPECT_EQ(purchase.code, 1000);
    EXPECT_EQ(purchase.granted.size(), 1);
    EXPECT_EQ(Balances(), "100 100 70");
    EXPECT_EQ(ProvideControl::GetData("all")->GetAmount(ItemCategory::FreeDiamond).quantity, 50);

    // The amount is then 7, not 57: the 50 from the previous purchase no longer count.
    Answer(1000, R"([{"tag":"all","item":2,"quantity":7}])");
    EXPECT_EQ(ValueOf(CashPurchase::Buy(CashStore::Condition, 5)).granted.size(), 1);
    EXPECT_EQ(ProvideControl::GetData("all")->GetAmount(ItemCategory::FreeDiamond).quantity, 7);
}

}
