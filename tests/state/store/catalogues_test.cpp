/*
 * Checks the store catalogues: which products are listed at a given time, how they are grouped and
 * ordered, and when they are marked as new. Each test loads rows with Sell, moves the clock where
 * time matters, and reads the lists back as product codes. Loading a catalogue again stands for a
 * later visit, so anything remembered between visits has to come from the saved prices.
 */
#include "state/store/catalogues.h"

#include "foundation/file/file_control.h"
#include "state/store/inven_expansions.h"
#include "state/store/recommended.h"
#include "state/store/store_control.h"
#include "store_test.h"

#include <fmt/format.h>

namespace velmorine {

struct CataloguesTest : StoreTest {
    ~CataloguesTest() override {
        RecommendStoreDataWrapper::Close(), CardStoreDataWrapper::Close();
        DiamondStoreDataWrapper::Close(), DiamondStoreEventDataWrapper::Close();
        CardInvenExpandStoreDataWrapper::Close();
    }
};

TEST_F(CataloguesTest, PacksOfSameGroupShareCell) {
    // Pack 4 went off sale long ago, so group 1 gets no cell. In group 3, pack 3 comes before pack
    // 2 because its orderIndex is lower.
    Sell<CardStoreDataWrapper>(R"([{"code":1,"group":7},{"code":2,"group":3,"orderIndex":9},
        {"code":3,"group":3,"orderIndex":4},{"code":4,"group":1,"sellEndAt":1}])");
    EXPECT_EQ(CardStoreDataWrapper::GroupItemList().size(), 2);
    EXPECT_EQ(Codes(CardStoreDataWrapper::GetGroupIndexForList(0)), "3 2 ");
    EXPECT_EQ(Codes(CardStoreDataWrapper::GetGroupIndexForList(1)), "1 ");
    // An index past the last cell gives an empty list.
    EXPECT_EQ(Codes(CardStoreDataWrapper::GetGroupIndexForList(2)), "");
}

TEST_F(CataloguesTest, DiamondEventEndsByTimeOrCount) {
    const DateTime end(2026, 3, 6);
    Sell<DiamondStoreEventDataWrapper>(
        fmt::format(R"([{{"code":5,"diamondStoreCode":1,"buyCount":2,"endAt":{}}}])", Ms(end)));
    Sell<DiamondStoreDataWrapper>(R"([{"code":1,"price":4.99},{"code":2}])");
    const auto isEventRunning = [](int16_t code, DateTime now) {
        return DiamondStoreDataWrapper::GetData(code)->IsEvent(now);
    };
    // The event stops one minute before its stated end: at exactly 60 s before it still runs, at
    // 59 s it doesn't.
    EXPECT_TRUE(isEventRunning(1, end + std::chrono::seconds(-60)));
    EXPECT_FALSE(isEventRunning(1, end + std::chrono::seconds(-59)));
    EXPECT_FALSE(isEventRunning(2, {2026, 3, 5}));
    // Two purchases reach the buyCount of 2 and end the event, although its time isn't over.
    DiamondStoreEventDataWrapper::GetData(5)->PaymentCount = 2;
    EXPECT_FALSE(isEventRunning(1, {2026, 3, 5}));
}

// The store offers one gift per week. This test has gifts for two weeks.
TEST_F(CataloguesTest, GiftIsReplacedAtEndOfWeek) {
    // The first gift ends at the moment the second one starts, so a single product changes from
    // event 1 to event 3.
    const DateTime end(2026, 3, 9);
    Sell<DiamondStoreEventDataWrapper>(fmt::format(
        R"([{{"code":1,"diamondStoreCode":7,"buyCount":1,"endAt":{0}}},
            {{"code":3,"diamondStoreCode":7,"buyCount":1,"startAt":{0}}}])",
        Ms(end)));
    Sell<DiamondStoreDataWrapper>(R"([{"code":7}])");
    const DiamondProduct& gift = *DiamondStoreDataWrapper::GetData(7);
    // Updates the list only if it is out of date, and then returns true through the comma
    // operator. A second call at the same time therefore returns false.
    const auto isRenewed = [] {
        return DiamondStoreDataWrapper::IsUpdateDisplayList() && (DiamondStoreDataWrapper::UpdateDisplayList(), true);
    };
    SetClock(end + std::chrono::seconds(-1));
    EXPECT_FALSE(isRenewed() || gift.IsClaimed(TimeControl::CurrentTime()));
    SetClock(end + std::chrono::seconds(1));
    EXPECT_TRUE(isRenewed()) << "the list also changes while it is open";
    EXPECT_FALSE(isRenewed() || gift.IsClaimed(TimeControl::CurrentTime()));
    // Event 3 is now the active one, so its payment count decides whether the gift is claimed.
    DiamondStoreEventDataWrapper::GetData(3)->PaymentCount = 1;
    EXPECT_TRUE(gift.IsClaimed(TimeControl::CurrentTime()));
}

TEST_F(CataloguesTest, InventoryExpansionsIgnoreSalePeriod) {
    Sell<CardInvenExpandStoreDataWrapper>(R"([{"code":1,"currentExpandCount":2,"sellEndAt":1},{"code":2}])");
    // The offers are looked up by currentExpandCount alone. Offer 1 is found even though its sale
    // is over and IsDisplayed rejects it.
    const auto offers = CardInvenExpandStoreDataWrapper::GetDatas(2);
    EXPECT_EQ(Codes(offers), "1 ");
    EXPECT_FALSE(offers.at(0)->IsDisplayed({2026, 3, 5}));
    EXPECT_TRUE(CardInvenExpandStoreDataWrapper::GetData(2)->IsDisplayed({2026, 3, 5}));
    // The item number -5 is reported as -1, and the quantity is the sum of 100 and the bonus of
    // 20.
    EXPECT_EQ(PackageItem({.item = -5, .quantity = 100, .bonus = 20}).ToString(),
              "[PackageItem: ItemType=-1, BasicQuantity=100, BonusQuantity=20, Quantity=120]");
}

TEST_F(CataloguesTest, ProductsAreNewUntilSeenAtTheirPrice) {
    using Store = RecommendStoreDataWrapper;
    const auto sell = [](int price) {  // product 3 is for other devices, and 4 goes on sale tomorrow
        Sell<Store>(fmt::format(R"([{{"code":1,"price":{},"orderIndex":2}},{{"code":2,"price":4.99,"orderIndex":1}},
            {{"code":3,"isPayCash":true,"targetDevice":1}},{{"code":4,"sellStartAt":{}}}])",
                                price, Ms({2026, 3, 6})));
    };
    const auto listNewProducts = [] {
        // Collects the marked products in display order, where product 2 precedes product 1
        // because of its orderIndex.
        std::vector<RecommendedProduct*> newProducts;
        for (RecommendedProduct* product : Store::DisplayList())
            if (product->IsNewMark) newProducts.push_back(product);
        return Codes(newProducts);
    };
    sell(1200);
    EXPECT_EQ(listNewProducts(), "2 1 ");
    EXPECT_EQ(Store::GetData(3), nullptr);
    // Hiding clears the marks of this visit, and saving the prices keeps them cleared after the
    // catalogue is loaded again.
    Store::HideNewMark(), Store::SaveSeenPrices();
    EXPECT_FALSE(StoreControl::IsNewMark());
    sell(1200);
    EXPECT_EQ(listNewProducts(), "");
    EXPECT_FALSE(StoreControl::IsNewMark());
    // Product 1 is new again because its price differs from the saved 1200. Product 2 still has
    // its saved price and stays unmarked.
    sell(1000);
    EXPECT_EQ(listNewProducts(), "1 ");
    EXPECT_TRUE(StoreControl::IsNewMark());

    Store::HideNewMark(), Store::SaveSeenPrices();
    EXPECT_FALSE(Store::IsUpdateDisplayList());
    // Product 4 goes on sale at this very moment, so the list is out of date. It has no saved
    // price yet and gets the mark.
    SetClock({2026, 3, 6});
    EXPECT_TRUE(Store::IsUpdateDisplayList());
    Store::CheckNewMark();
    EXPECT_EQ(listNewProducts(), "4 ");

    // Cuts the saved prices off in the middle of the JSON. Reading them must not fail, and every
    // listed product counts as unseen, including product 4, which is now on sale.
    FileControl::WriteAllText(AssetPathControl::STORE_CACHE_PATH, "{\"1\":");
    sell(1000);
    EXPECT_EQ(listNewProducts(), "4 2 1 ") << "a damaged file counts as missing";
}

}
