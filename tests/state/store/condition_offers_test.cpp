/*
 * Checks when an offer with conditions is shown to a player. StoreControl counts actions and
 * purchases and decides whether an offer's conditions are met, while ConditionStoreDataWrapper
 * sorts the offers into shown and hidden ones. Each test creates a single offer, with code 5, from
 * a few columns and then changes the clock, the counts or the player's progress. The lists change
 * only when they are updated, so a test has to do that before reading them.
 */
#include "state/store/condition_offers.h"

#include "state/store/store_control.h"
#include "store_test.h"

#include <fmt/format.h>

namespace velmorine {

struct ConditionOffersTest : StoreTest {
    ~ConditionOffersTest() override {
        ConditionStoreDataWrapper::Close();
        StoreControl::Close();
    }
    // The columns are appended to the row, so they start with a comma. They may repeat isLimited,
    // and the cases below rely on the later value winning.
    static ConditionOffer& CreateOffer(const std::string& columns) {
        Sell<ConditionStoreDataWrapper>(R"([{"code":5,"sku":"a","isLimited":true)" + columns + "}]");
        return *ConditionStoreDataWrapper::GetData(5);
    }
    // Updates the lists first, because reading them alone would return the state of the last
    // update.
    static std::string ShownOffers() {
        ConditionStoreDataWrapper::UpdateDisplayList();
        return Codes(ConditionStoreDataWrapper::DisplayList());
    }
};

TEST_F(ConditionOffersTest, CountsActionsOfOneDay) {
    ConditionOffer& offer = CreateOffer(R"(,"printSight":0,"actionType":0,"actionValue":2,"dayCount":1)");
    const auto enter = [] { StoreControl::ConditionIncrease(PrintSight::Lobby, ActionType::Entry); };
    // Neither of these actions counts: the first happens at another place and the second is of
    // another type. That is why the count below is 1 after a single entry.
    StoreControl::ConditionIncrease(PrintSight::Result, ActionType::Entry);
    StoreControl::ConditionIncrease(PrintSight::None, ActionType::GameClear);
    // Reading the open time fixes it, so an hour later it is still twelve o'clock.
    EXPECT_EQ(offer.OpenTime(), DateTime(2026, 3, 5, 12));
    SetClock({2026, 3, 5, 13});
    enter();
    EXPECT_EQ(offer.ActionCount(), 1);
    EXPECT_EQ(offer.OpenTime(), DateTime(2026, 3, 5, 12)) << "the time when it was first requested";
    EXPECT_FALSE(StoreControl::CheckConditionStoreItem(offer));
    enter();
    EXPECT_TRUE(StoreControl::CheckConditionStoreItem(offer));
    // The offer may be shown once a day, as its dayCount is 1, so one showing hides it even though
    // its two actions are complete.
    offer.SetDayCount(1);
    EXPECT_FALSE(StoreControl::CheckConditionStoreItem(offer)) << "already shown today";

    // A month later the day number is the same. The count has to restart at 1 instead of going on
    // to 3, so comparing the day of the month alone wouldn't do.
    SetClock({2026, 4, 5});
    enter();
    EXPECT_EQ(offer.ActionCount(), 1) << "another day, though also the fifth";
    EXPECT_EQ(offer.DayCount(), 0);
}

TEST_F(ConditionOffersTest, OffersDependOnPlayer) {
    const struct {
        const char* columns;
        int purchaseCount;
        bool isOffered;
    } cases[] = {
        {"", 4, true},
        {R"(,"actionType":4,"actionValue":19)", 0, true},  // requires player level 19
        {R"(,"actionType":4,"actionValue":20)", 0, false},
        {R"(,"actionType":3,"actionValue":30)", 0, true},  // requires a card at level 30
        {R"(,"actionType":3,"actionValue":31)", 0, false},
        {R"(,"limitedDay":4)", 0, true},
        {R"(,"limitedDay":3)", 0, false},
        {R"(,"limitedDay":-1)", 0, false},
        {R"(,"limitedCount":2)", 1, true},
        {R"(,"limitedCount":2)", 2, false},
        {R"(,"isLimited":false)", 0, true},
        {R"(,"isLimited":false)", 1, false},
    };
    for (auto& testCase : cases) {
        const ConditionOffer& offer = CreateOffer(testCase.columns);
        // Purchases are counted by offer code. With a limitedCount of 2 the offer stays after one
        // purchase and goes after the second.
        StoreControl::ConditionCountMap[5] = testCase.purchaseCount;
        // The highest level counts, so the card at level 7 must not replace the one at level 30.
        StoreControl::SetCardLevelConditionItem(30), StoreControl::SetCardLevelConditionItem(7);
        EXPECT_EQ(StoreControl::CheckConditionStoreItem(offer), testCase.isOffered)
            << testCase.columns << testCase.purchaseCount;
    }
    const ConditionOffer& offer = CreateOffer(R"(,"limitedCount":1)");
    // The count from the last case, 1, already reaches the limit of 1. The entry in this map keeps
    // the offer visible all the same.
    StoreControl::BuyConditionItemMap = {5};
    EXPECT_TRUE(StoreControl::CheckConditionStoreItem(offer)) << "stays visible after the purchase";
}

TEST_F(ConditionOffersTest, OffersEndWithFirstDaysOrTheirPeriod) {
    const DateTime fourthDay(2026, 3, 5, 12);
    // Combines the limit on the player's first days with an end of sale, to see which of the two
    // hides the offer first.
    const auto endAt = [](DateTime end) { return fmt::format(R"(,"limitedDay":4,"sellEndAt":{})", Ms(end)); };
    const struct {
        std::string columns;
        int seconds;  // time of the visit, relative to `fourthDay`
        const char* shownOffers;
    } cases[] = {
        {R"(,"limitedDay":4)", -1, "5 "},
        {R"(,"limitedDay":4)", 0, ""},
        {endAt({2026, 4, 1}), 0, ""},
        // Both periods end at this moment, because sales end 5 s early. The offer is still shown.
        {endAt({2026, 3, 5, 12, 0, 5}), 0, "5 "},
        {endAt({2026, 3, 5, 12, 0, 5}), 1, ""},
        {endAt({2026, 3, 5, 12, 0, 0}), -4, ""},
    };
    for (auto& testCase : cases) {
        // The clock is set before the offer is created, so that loading already sees the time of
        // the visit.
        SetClock(fourthDay + std::chrono::seconds(testCase.seconds));
        CreateOffer(testCase.columns);
        EXPECT_EQ(ShownOffers(), testCase.shownOffers) << testCase.columns << " " << testCase.seconds;
    }
    CreateOffer(fmt::format(R"(,"sellStartAt":{})", Ms({2026, 4, 1})));
    // The offer isn't on sale yet and nothing has changed since loading, so no update is due.
    EXPECT_FALSE(ConditionStoreDataWrapper::IsUpdateDisplayList());
    SetClock({2026, 4, 1, 0, 0, 5});
    // This only reports that an update is due. The offer stays in the hidden list until
    // ShownOffers updates both lists.
    EXPECT_TRUE(ConditionStoreDataWrapper::IsUpdateDisplayList());
    EXPECT_EQ(Codes(ConditionStoreDataWrapper::HideList()), "5 ") << "not updated yet";
    EXPECT_EQ(ShownOffers(), "5 ");
    EXPECT_EQ(Codes(ConditionStoreDataWrapper::HideList()), "");
}

}
