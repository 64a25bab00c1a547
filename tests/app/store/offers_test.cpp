/*
 * Drives the popup stores through a real start of the game and checks when they open, what they
 * hand out and how they close. Tests raise the counters for lobby entries and cleared songs
 * directly, then ask the presenter to open a store. The presenter either shows an offer popup or
 * reports at once that it is done, and a shared flag records that report. The flag is reset on
 * each opening, so a test must finish with one store before it opens the next.
 */
#include "app/game_test.h"
#include "masterdata/player/user_control.h"
#include "native/sound/mina_audio.h"
#include "screens/store/offers/offer_popup.h"
#include "shared_ui/rewards/reward_popup.h"
#include "shell/presenter/presenter_factory.h"
#include "state/cards/inventory_control.h"
#include "state/lobby/attendance_control.h"
#include "state/store/catalogues.h"
#include "state/store/condition_offers.h"
#include "state/store/inven_expansions.h"
#include "state/store/store_control.h"

namespace velmorine {

// Tests the store popups that open automatically.
struct OffersTest : GameTest {
    // Uses `EXPECT_TRUE`, because the `ASSERT` macros return from the function and so can't be
    // used in a constructor.
    OffersTest() {
        Startup::Load();
        EXPECT_TRUE(ReachesTitle());
    }
    // Gives null both when no popup is open and when another kind, such as a reward, is in front.
    // Tests use this to see whether the store has the focus.
    static OfferPopup* Offers() { return dynamic_cast<OfferPopup*>(Popup::Focused()); }
    using Store = PresenterFactory::Type;
    bool Opens(Store store = Store::ConditionStore) {  // whether the store opens; it doesn't without a free offer
        // Must be cleared before the call, since the callback may run at once when there is
        // nothing to offer. A value left from the previous store would end the wait below too
        // early.
        isDone = false;
        PresenterFactory::Open(store, IPresenter::Param(), [](auto&) { isDone = true; });
        EXPECT_TRUE(Until([] { return isDone || Offers(); }));
        player.Run(0.5);
        return !isDone;
    }
    // Only raises the counter that unlocks offers; the scene doesn't change. The same goes for
    // `ClearSongs`.
    static void EnterLobby(int times) {
        while (times-- > 0) StoreControl::ConditionIncrease(PrintSight::Lobby, ActionType::Entry);
    }
    static void ClearSongs(int times) {
        while (times-- > 0) StoreControl::ConditionIncrease(PrintSight::None, ActionType::GameClear);
    }
    // Leaves the reward popup open, so that a test can examine how it closes. A failed `ASSERT`
    // leaves only this helper, not the test that called it.
    void TakeGift() {
        EXPECT_TRUE(player.Press("OnBuy"));
        ASSERT_TRUE(Until([] { return dynamic_cast<RewardPopup*>(Popup::Focused()); }));
        player.Run(0.5);
    }
    void TakeGiftAndCloseReward() {
        TakeGift();
        EXPECT_TRUE(player.Press("btnOk"));
        player.Run(0.5);
    }
    // Confirms whatever popups lie above the store. It presses nothing while the store itself is
    // in front, because that could trigger one of its own buttons.
    void ConfirmUntilOffersReturn() {
        EXPECT_TRUE(Until([this] {
            if (Popup::Focused() && !Offers()) player.Press("btnOk");
            player.Run(0.2);
            return Offers();
        }));
    }
    static inline bool isDone = false;  // static, because the callback may run after the test has ended
};

TEST_F(OffersTest, OffersAppearDailyAndCanBeTakenOnce) {
    EXPECT_FALSE(Opens());
    ClearSongs(1);
    ASSERT_TRUE(Opens());
    player.SaveScreenshot("offers_gift");
    // Starts and ends at the same point, which makes it a plain touch.
    player.Drag({480, 80}, {480, 80});
    ASSERT_TRUE(Offers()) << "a touch next to the text must not hide the store for today";
    const int diamonds = UserControl::Diamond();
    TakeGiftAndCloseReward();
    EXPECT_TRUE(Until([&] { return isDone && Popup::OpenCount() == 0; })) << "no offers are left";
    EXPECT_EQ(UserControl::Diamond(), diamonds + 40);

    // Together with the first clear, this makes three cleared songs.
    ClearSongs(2);
    EXPECT_FALSE(Opens()) << "the remaining offers cost real money";
    EnterLobby(3);
    ASSERT_TRUE(Opens());
    // A second offer must exist, because the checks below expect the store to stay open after the
    // gift in the first one is taken.
    ASSERT_TRUE(Offers()->GetOffer(1));
    EXPECT_EQ(Offers()->GetOffer(0)->countText, "0 / 1");

    const int headphones = UserControl::Headphone();
    TakeGiftAndCloseReward();
    ASSERT_TRUE(Offers());
    EXPECT_EQ(UserControl::Headphone(), headphones + 20);
    EXPECT_EQ(Offers()->GetOffer(0)->countText, "1 / 1");
    EXPECT_TRUE(Offers()->GetOffer(0)->isSoldOut);
    player.SaveScreenshot("offers_taken");
    const std::vector offers = StoreControl::GetConditionStoreItemList();
    EXPECT_EQ(ValueOf(StoreControl::IsAvailablePopupStore(offers)), 1000);
    EXPECT_FALSE(offers.at(0)->IsAvailable());
    EXPECT_TRUE(offers.at(1)->IsAvailable());

    // Index 1 is the paid offer. Its count must still be "0 / 1" afterwards, as the refused
    // purchase may not use it up.
    Offers()->DoEvent(OfferPopup::EVENT::Buy, {.number = 1});  // the store doesn't accept real money
    player.Run(0.5);
    ConfirmUntilOffersReturn();
    EXPECT_EQ(Offers()->GetOffer(1)->countText, "0 / 1");

    EXPECT_TRUE(player.Press("btnClose"));
    EXPECT_TRUE(Until([] { return Popup::OpenCount() == 0; }));
    EXPECT_FALSE(Opens());
    // A dot doesn't match a line break, so each match covers one refused purchase. Any other
    // logged error remains in the text and fails the comparison.
    const std::regex refused("Store.buyCash: code -6007, .*\n");
    EXPECT_EQ(std::regex_replace(LoggedErrors(), refused, ""), "");
}

TEST_F(OffersTest, OfferMissedAtResultAppearsInLobby) {
    constexpr int16_t encore = 4, onceMore = 3;
    const auto isOffered = [](int16_t code) {
        return std::ranges::count(StoreControl::GetConditionStoreItemList(), code, &ConditionOffer::Code) > 0;
    };
    // The fifth clear is the one that counts: after four the offer is absent, after 4 + 1 it is
    // listed, and after a sixth it is gone again.
    ClearSongs(4);
    EXPECT_FALSE(isOffered(encore));
    ClearSongs(1);
    EXPECT_TRUE(isOffered(encore));
    EXPECT_FALSE(isOffered(onceMore));
    ASSERT_TRUE(Opens());
    EXPECT_TRUE(player.Press("btnClose"));
    EXPECT_TRUE(Until([&] { return isDone; }));
    ClearSongs(1);
    EXPECT_FALSE(isOffered(encore)) << "the offer appears only once";
}

TEST_F(OffersTest, ReturningPlayerIsWelcomedUntilGiftIsTaken) {
    constexpr int16_t gift = 1;
    EXPECT_FALSE(Opens(Store::ComebackUserStore));
    AttendanceControl::SetComebackAttendanceInfo({.comebackDay = 1});
    ASSERT_TRUE(Opens(Store::ComebackUserStore));
    EXPECT_TRUE(player.Press("btnClose"));
    EXPECT_TRUE(Until([&] { return isDone; }));
    // Records the gift as bought once, so only paid offers remain and the store has no reason to
    // open.
    StoreControl::SetComebackUserData({{.code = gift, .buyCount = 1}});
    EXPECT_FALSE(Opens(Store::ComebackUserStore)) << "the remaining offers cost real money";
}

TEST_F(OffersTest, StoresCloseWithOneSound) {
    const auto countSounds = [this](std::string button) {
        // Throws away sounds that were already playing, so that only those caused by the closing
        // are counted.
        MinaAudio::StopOneshotPlayings();
        if (button == "the key") player.PressKey(host::Key::Escape);
        else EXPECT_TRUE(player.Press(button));
        int sounds = 0;
        // The comma operator adds up the stopped sounds on each poll and then tests whether all
        // popups are gone. Sounds from every step of the closing are thus included.
        EXPECT_TRUE(Until([&] { return sounds += MinaAudio::StopOneshotPlayings(), Popup::OpenCount() == 0; }));
        return sounds;
    };
    AttendanceControl::SetComebackAttendanceInfo({.comebackDay = 1});
    for (const char* button : {"btnClose", "the key", "todayToggle"}) {
        ASSERT_TRUE(Opens(Store::ComebackUserStore));
        EXPECT_EQ(countSounds(button), 1) << button;
    }
    // After one clear the gift is the only offer, so confirming its reward closes the reward and
    // the store at once.
    ClearSongs(1);
    ASSERT_TRUE(Opens());
    TakeGift();
    EXPECT_EQ(countSounds("btnOk"), 1) << "the store closes together with its last reward";
}

TEST_F(OffersTest, InventoryExpandsForOfferedCards) {
    ClearSongs(3);
    ASSERT_TRUE(Opens());
    ASSERT_EQ(Offers()->GetOffer(0)->cardCount, 10);
    const auto getExpansion = [] {  // the next inventory expansion, for diamonds
        return CardInvenExpandStoreDataWrapper::GetDatas(UserControl::CardInvenExpandCount()).at(0);
    };
    // Buys expansions until the next one costs more than the diamonds left. Without this,
    // "buyDiamond" and the message about too few diamonds would not come up below.
    while (getExpansion()->data.price <= UserControl::Diamond())
        ASSERT_EQ(ValueOf(StoreControl::BuyCardInvenExpand(*getExpansion())), 1000);
    // Leaves room for 9 cards, one fewer than the 10 on offer. This comes after the loop, because
    // the expansions bought there raise the limit.
    UserControl::CardInvenMaxCount.Set(InventoryControl::CardCount() + 9);
    EXPECT_TRUE(player.Press("OnBuy"));
    constexpr int purchase = 6025, room = 6050, fewDiamonds = 1001;
    // Walks through the popups in order: confirm, decline to make room, confirm again, choose
    // diamonds, and accept the way to the store.
    for (auto [texts, button] : {std::pair(purchase, "btnOk"),
                                 {room, "btnCancel"},
                                 {purchase, "btnOk"},  // the game asks for confirmation again
                                 {room, "buyDiamond"},
                                 {fewDiamonds, "btnOk"}}) {
        const std::string title = LocaleControl::GetString(texts, LocaleType::Title, 0);
        ASSERT_TRUE(Until([&] { return Popup::Focused() && Popup::Focused()->TitleString() == title; })) << title;
        player.Run(0.6);
        EXPECT_TRUE(player.Press(button)) << title;
    }
    EXPECT_TRUE(Reaches(SCENE_TYPE::Store));
    EXPECT_EQ(StoreControl::TabType, StoreTab::Diamond);
    EXPECT_TRUE(Until([] { return Popup::OpenCount() == 0; }));
}

}
