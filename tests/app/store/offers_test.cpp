#include "app/game_test.h"
#include "masterdata/player/user_control.h"
#include "screens/store/offers/offer_popup.h"
#include "shell/presenter/presenter_factory.h"
#include "state/store/condition_offers.h"
#include "state/store/store_control.h"

namespace velmorine {

// A new player in front of the store that opens by itself.
struct OffersTest : GameTest {
    OffersTest() {
        Startup::Load();
        EXPECT_TRUE(ReachesTitle());
    }
    static OfferPopup* Offers() { return dynamic_cast<OfferPopup*>(Popup::Focused()); }
    bool Opens() {  // false if there is nothing on offer
        isDone = false;
        PresenterFactory::Open(PresenterFactory::Type::ConditionStore, IPresenter::Param(),
                               [this](auto&) { isDone = true; });
        EXPECT_TRUE(Until([&] { return isDone || Offers(); }));
        player.Run(0.5);
        return !isDone;
    }
    void AgreesUntilTheOffers() {
        EXPECT_TRUE(Until([this] {
            if (Popup::Focused() && !Offers()) player.Press("btnOk");
            player.Run(0.2);
            return Offers();
        }));
    }
    bool isDone = false;
};

TEST_F(OffersTest, AreEarnedTakenOnceAndSeenOnceADay) {
    EXPECT_FALSE(Opens());
    for (int i = 0; i < 2; ++i) StoreControl::ConditionIncrease(PrintSight::Lobby, ActionType::Entry);
    ASSERT_TRUE(Opens());
    ASSERT_TRUE(Offers()->Offer(1));
    EXPECT_EQ(Offers()->Offer(0)->count, "0 / 1");

    const int headphones = UserControl::Headphone();
    EXPECT_TRUE(player.Press("OnBuy"));  // the first one, which costs nothing
    player.Run(0.5);
    AgreesUntilTheOffers();
    EXPECT_EQ(UserControl::Headphone(), headphones + 20);
    EXPECT_EQ(Offers()->Offer(0)->count, "1 / 1");
    EXPECT_TRUE(Offers()->Offer(0)->isSoldOut);
    player.TakePicture("offers_taken");
    const std::vector offers = StoreControl::GetConditionStoreItemList();
    EXPECT_EQ(ValueOf(StoreControl::IsAvailablePopupStore(offers)), 1000);
    EXPECT_FALSE(offers.at(0)->IsAvailable());
    EXPECT_TRUE(offers.at(1)->IsAvailable());

    Offers()->DoEvent(OfferPopup::EVENT::Buy, {.number = 1});  // nobody takes real money
    player.Run(0.5);
    AgreesUntilTheOffers();
    EXPECT_EQ(Offers()->Offer(1)->count, "0 / 1");

    EXPECT_TRUE(player.Press("btnClose"));
    EXPECT_TRUE(Until([] { return Popup::OpenCount() == 0; }));
    EXPECT_FALSE(Opens());
    const std::regex refused("Store.buyCash: code -6007, .*\n");
    EXPECT_EQ(std::regex_replace(Complaints(), refused, ""), "");
}

}
