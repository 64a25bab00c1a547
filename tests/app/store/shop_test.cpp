/*
 * Buys products on the store's tabs the way a player would and compares balances, popup titles and
 * visible cells before and after. Purchases go through a confirmation, possibly some intermediate
 * popups and finally a result, which the fixture recognises by its localized title. Several tests
 * first change the local player data or the simulated clock to reach rare states, such as a full
 * inventory or an offer that ends. A listener registered by the fixture counts card pack purchases
 * for the missions, and it has to be removed together with the fixture.
 */
#include "app/game_test.h"
#include "masterdata/player/user_control.h"
#include "screens/store/shop/store_items_view.h"
#include "screens/store/shop/store_view.h"
#include "shared_ui/view_control.h"
#include "state/cards/inventory_control.h"
#include "state/lobby/membership_control.h"
#include "state/profile/mission_control.h"
#include "state/store/catalogues.h"
#include "state/store/recommended.h"
#include "state/store/store_control.h"
#include "wire/response_code.h"

namespace velmorine {
namespace {

constexpr int16_t livePack = 111, livePacks = 113, signedCard = 6;  // `livePacks` contains 20 cards

// Tests the store. The player owns many items.
struct ShopTest : GameTest {
    ShopTest() {
        servers.reset(), servers.emplace(true);
        Startup::Load();
        EXPECT_TRUE(ReachesTitle()) << log.lines;
        MembershipControl::IsValid(TimeControl::CurrentTime()), MembershipControl::IsReceipt = true;
        // The listener holds a pointer to this fixture, so the destructor takes it out again.
        // `pop_back` removes the newest entry, which means that no test may leave another listener
        // behind it.
        MissionControl::progressUpdaters.push_back(
            [this](MissionType type, auto&) { packPurchases += type == MissionType::CARDPACK_BUY; });
    }
    ~ShopTest() override { MissionControl::progressUpdaters.pop_back(); }

    bool Enters(StoreTab tab) {
        ViewControl::OpenStore(tab);
        // Evaluated from left to right, so the wait for a buy button starts only once the scene is
        // there. The comma operator makes the final pause count as true.
        return Reaches(SCENE_TYPE::Store) && Until([this] { return IsVisible("OnBuy"); }) && (player.Run(0.6), true);
    }
    void Press(const char* name, double seconds = 0.6) {
        EXPECT_TRUE(player.Press(name)) << name << "\n" << log.lines;
        player.Run(seconds);
    }
    // Searches by address, so the product must be the object from the table; a copy would not be
    // found. The list scrolls to the index first, because the cell is needed on screen to be
    // pressed.
    host::SceneObject* FindCell(const RecommendedProduct& product) {
        auto& list = *player.scene.root.Find("recommendView")->Find("scroller")->Get<host::List>();
        const int index = int(std::ranges::find(RecommendStoreDataWrapper::DisplayList(), &product) -
                              RecommendStoreDataWrapper::DisplayList().begin());
        list.JumpTo(index), player.Run(0.2);
        return list.FindCell(index);
    }
    std::string FindLitTabs() {  // the tabs whose light is on
        std::string tabNames;
        // Collects names in the order of the tabs, each followed by a space, so one lit tab gives
        // "TabRuby " and none gives an empty string. A test can thus also notice two lit tabs at
        // once.
        for (auto& tab : player.scene.root.Find("TabDiamond")->parent()->children())
            if (tab->Find("light")->isSelfActive()) tabNames += tab->name + " ";
        return tabNames;
    }
    std::string PopupTitle() { return Popup::Focused() ? Popup::Focused()->TitleString() : ""; }
    static std::string GetTitle(int textId) { return LocaleControl::GetString(textId, LocaleType::Title, 0); }
    // Polls, because popups may open only after the server has answered.
    bool ShowsTitle(int textId) {
        return Until([=, this] { return PopupTitle() == GetTitle(textId); });
    }

    // Closes all popups until one shows the result of the purchase. Returns that popup's title.
    std::string FinishPurchase() {
        const auto isResultShown = [this] {
            // Text ids of the titles that end a purchase, whether it succeeded or not. A new kind
            // of result must be added here, or the loop below would close its popup and search on.
            return std::ranges::any_of(std::array{6000, 6001, 6002, 6022, 6130},
                                       [this](int textId) { return PopupTitle() == GetTitle(textId); });
        };
        // Gives up after 100 rounds of 0.3 seconds, about 30 simulated seconds, so a popup that
        // can't be closed fails the test instead of hanging it.
        for (int i = 0; i < 100 && !isResultShown(); ++i) {
            if (!player.Press("btnOk")) player.PressKey(host::Key::Escape);  // Escape also opens card packs
            player.Run(0.3);
        }
        // Read before the last press, which closes the popup and takes the title with it.
        const std::string title = PopupTitle();
        if (!isResultShown()) player.SaveScreenshot("store_stuck");
        Press("btnOk");
        EXPECT_EQ(Popup::OpenCount(), 0);
        return title;
    }
    std::string Buy() {  // buys the tab's first product
        Press("OnBuy");
        EXPECT_TRUE(ShowsTitle(6025)) << log.lines;
        // Waits only briefly, as `FinishPurchase` itself deals with whatever appears next.
        Press("btnOk", 0.1);
        return FinishPurchase();
    }
    int packPurchases = 0;  // card pack purchases, as counted for missions
};

using Balances = std::vector<int>;
// The order matters: 0 is diamonds, 1 rhythm points, 2 rubies, 3 headphones and 4 the number of
// cards. The cases in `SellsProductsOnEveryTab` refer to these positions.
Balances CurrentBalances() {
    return {UserControl::Diamond(), UserControl::RhythmPoint(), UserControl::Ruby(), UserControl::Headphone(),
            InventoryControl::CardCount()};
}

}

TEST_F(ShopTest, SellsProductsOnEveryTab) {
    ASSERT_TRUE(Enters(StoreTab::Headphone)) << log.lines;
    struct Case {
        const char* tab;
        int gainedIndex, paidIndex;  // indices into CurrentBalances(); -1 for nothing
    };
    // For example, {"TabRuby", 4, 2} expects more cards and fewer rubies. The last two tabs have
    // -1, so only the gain in diamonds is checked there.
    for (const Case& testCase : {Case{"TabHeadphone", 3, 0},
                                 {"TabRhythmPoint", 1, 0},
                                 {"TabCardPack", 4, 0},
                                 {"TabRuby", 4, 2},
                                 {"TabDiamond", 0, -1},
                                 {"TabRecommend", 0, -1}}) {
        SCOPED_TRACE(testCase.tab);
        Press(testCase.tab);
        player.SaveScreenshot(std::string("store_") + testCase.tab);
        EXPECT_EQ(FindLitTabs(), std::string(testCase.tab) + " ");
        // Taken after switching tabs and right before buying, so that the difference comes from
        // this purchase alone.
        const Balances previousBalances = CurrentBalances();
        EXPECT_EQ(Buy(), GetTitle(6000));
        const Balances newBalances = CurrentBalances();
        EXPECT_GT(newBalances[testCase.gainedIndex], previousBalances[testCase.gainedIndex]);
        if (testCase.paidIndex >= 0) EXPECT_LT(newBalances[testCase.paidIndex], previousBalances[testCase.paidIndex]);
    }
    EXPECT_EQ(packPurchases, 2) << "one for diamonds and one for rubies";
    auto& shop = *player.scene.root.GetInChildren<StoreView>();
    shop.HideCanvases();
    EXPECT_EQ(FindLitTabs(), "") << "the store is covered";
    shop.ShowCanvases();
    EXPECT_EQ(FindLitTabs(), "TabRecommend ");
    // Remembers the balances that the game has calculated itself, since the update replaces them
    // with the server's.
    const Balances localBalances = CurrentBalances();
    EXPECT_TRUE(ValueOf(UserControl::UpdatePlayerInfo()));  // the server must have the same balances
    EXPECT_EQ(CurrentBalances(), localBalances);
    EXPECT_EQ(LoggedErrors(), "");
}

TEST_F(ShopTest, OffersDiamondsToPlayersWithTooFew) {
    ASSERT_TRUE(Enters(StoreTab::CardPack)) << log.lines;
    // Taking away the whole balance leaves exactly 0, too few for any pack that costs diamonds.
    UserControl::DecreaseDiamond(UserControl::Diamond());
    Press("OnBuy"), Press("btnOk");
    ASSERT_TRUE(ShowsTitle(1001)) << PopupTitle();
    Press("btnOk");
    EXPECT_EQ(StoreControl::TabType, StoreTab::Diamond);

    auto& list = *player.scene.root.Find("menus[1].ItemsBase")->Find("scroller")->Get<host::List>();
    // Cells contain equally named children, so the third cell gets a unique name by which it can
    // be pressed.
    list.FindCell(2)->name = "priced";
    Press("priced"), Press("btnOk", 0.1);
    EXPECT_EQ(FinishPurchase(), GetTitle(6130));
    // The purchase ended with a title other than the usual 6000, and no diamonds may be credited
    // for it.
    EXPECT_EQ(UserControl::Diamond(), 0);
}

TEST_F(ShopTest, SellsInventoryExpansionBeforeCards) {
    ASSERT_TRUE(Enters(StoreTab::CardPack)) << log.lines;
    const int cards = InventoryControl::CardCount();
    // Sets the limit to the current number of cards, so there is no room even for a single one.
    UserControl::CardInvenMaxCount.Set(cards);
    Press("OnBuy"), Press("btnOk", 1);
    // Doesn't wait after the press, because the next line polls until the new limit arrives.
    Press("buyEmerald", 0);
    EXPECT_TRUE(Until([=] { return UserControl::CardInvenMaxCount() > cards; })) << log.lines;
    player.Run(1), Press("btnOk", 1);
    ASSERT_TRUE(ShowsTitle(6025)) << PopupTitle();  // the game asks for confirmation again, because there is room now
    Press("btnOk", 0.1);
    EXPECT_EQ(FinishPurchase(), GetTitle(6000));
    // The expansion must not replace the purchase: the pack is still delivered, with its one card.
    EXPECT_EQ(InventoryControl::CardCount(), cards + 1);
}

TEST_F(ShopTest, OpensInventoryIfItCannotBeExpanded) {
    ASSERT_TRUE(Enters(StoreTab::CardPack)) << log.lines;
    // Full and not expandable: with both set, the confirmation can lead only to the message that
    // sends the player to the inventory.
    UserControl::CardInvenMaxCount.Set(InventoryControl::CardCount());
    UserControl::CardInvenExpandCount.Set(10'000);  // all expansions have been bought
    Press("OnBuy"), Press("btnOk", 1);
    ASSERT_TRUE(ShowsTitle(10100021)) << PopupTitle();
    player.SaveScreenshot("inventory_largest");
    Press("btnOk");
    EXPECT_TRUE(Reaches(SCENE_TYPE::Inventory)) << log.lines;
    player.Run(1);
    EXPECT_EQ(Popup::OpenCount(), 0);
}

TEST_F(ShopTest, ReportsCardsThatDoNotFit) {
    ASSERT_TRUE(Enters(StoreTab::Recommend)) << log.lines;
    // Ends only when the room is exactly 0, so a pack must not overshoot. With room for 45 cards,
    // two large packs leave 5, which single packs then fill. With exactly 20, one large pack is
    // enough.
    while (const int room = UserControl::CardInvenMaxCount() - InventoryControl::CardCount()) {
        const auto* pack = CardStoreDataWrapper::GetData(room < 20 ? livePack : livePacks);
        ASSERT_EQ(ValueOf(StoreControl::BuyCardPack(*pack)).code, ResponseCode::OK);
    }
    const int cards = InventoryControl::CardCount();
    FindCell(*RecommendStoreDataWrapper::GetData(signedCard))->name = "signed";
    Press("signed"), Press("btnOk", 0.1);
    // This notice comes before the result. The purchase itself still succeeds, although the number
    // of cards in the inventory stays the same.
    EXPECT_TRUE(ShowsTitle(5006)) << PopupTitle();
    EXPECT_EQ(FinishPurchase(), GetTitle(6000));
    EXPECT_EQ(InventoryControl::CardCount(), cards);
    EXPECT_EQ(packPurchases, 1);
}

TEST_F(ShopTest, ShowsThatProductHasSoldOut) {
    ASSERT_TRUE(Enters(StoreTab::Recommend)) << log.lines;
    const auto& products = RecommendStoreDataWrapper::DisplayList();
    // Looks for a product that isn't paid with real money, can be bought once and hasn't been
    // bought yet. A single purchase is then enough to sell it out.
    const auto offer = std::ranges::find_if(products, [](const RecommendedProduct* product) {
        return !product->IsPayCash() && product->BuyCount() == 1 && !StoreControl::FindCount(product->Code());
    });
    ASSERT_NE(offer, products.end());
    FindCell(**offer)->name = "last";
    // Simulates a purchase on another device.
    EXPECT_EQ(ValueOf(StoreControl::BuyRecommend(**offer)).code, ResponseCode::OK);

    // The view still shows the product as available, because the purchase above went past it. The
    // server's refusal is what has to correct the view.
    Press("last"), Press("btnOk", 0.1);
    EXPECT_EQ(FinishPurchase(), GetTitle(6022));
    player.Run(0.5), player.SaveScreenshot("store_sold_out");
    EXPECT_TRUE(FindCell(**offer)->Find("soldOutLayout")->isActive());
}

TEST_F(ShopTest, NextThemePackReplacesEndedOne) {
    ASSERT_TRUE(Enters(StoreTab::CardPack)) << log.lines;
    // Returns 0 if the first pack has no time limit, which the test reads as "no theme pack on
    // sale". `at` throws if the list is empty.
    const auto getThemeGroup = [] {  // theme packs come first in the list
        const CardPackProduct* pack = CardStoreDataWrapper::GetGroupIndexForList(0).at(0);
        return pack->IsTimeLimit() ? pack->GroupNumber() : 0;
    };
    const int previousGroup = getThemeGroup();
    ASSERT_TRUE(previousGroup);
    const auto endTime = CardStoreDataWrapper::GetGroupIndexForList(0)[0]->DisplayTerm().EndAt();
    // Dividing by one second turns the remaining time into a plain number, which moves the clock
    // to the end of the current pack.
    host::Clock::realTime += double((endTime - TimeControl::CurrentTime()) / std::chrono::seconds(1));
    // Looks twice into the gap between the packs: after 4 seconds none is listed, and 10 seconds
    // later a different group must have taken over.
    player.Run(4);
    EXPECT_EQ(getThemeGroup(), 0) << "the next pack isn't on sale yet";
    player.Run(10), player.SaveScreenshot("store_next_pack");
    EXPECT_TRUE(getThemeGroup() && getThemeGroup() != previousGroup);
}

TEST_F(ShopTest, ShowsNewGiftAtStartOfWeek) {
    ASSERT_TRUE(Enters(StoreTab::Diamond)) << log.lines;
    const auto readPrice = [this] {
        auto& list = *player.scene.root.Find("menus[1].ItemsBase")->Find("scroller")->Get<host::List>();
        return list.FindCell(0)->Find("textPrice")->Get<host::Text>()->text;
    };
    const std::string giftPrice = readPrice();
    // The first product is the gift. Once it is taken, the next product moves into the first cell,
    // so the price shown there changes.
    EXPECT_EQ(Buy(), GetTitle(6000));
    const std::string nextPrice = readPrice();
    EXPECT_NE(nextPrice, giftPrice);
    // Takes the coming midnight as the start of the week, so the simulated date must be a Sunday.
    const DateTime monday = TimeControl::CurrentTime().Date() + std::chrono::days(1);
    // Checks both sides of midnight: one second before, the cell still shows the later product,
    // and one second after, the gift is back.
    for (const auto& [seconds, text] : {std::pair(-1, nextPrice), {1, giftPrice}}) {
        // Calculated anew in each round, because the clock has moved since. The second step is
        // therefore only about two seconds long.
        const Ticks timeLeft = monday + std::chrono::seconds(seconds) - TimeControl::RealTime();
        host::Clock::realTime += std::chrono::duration<double>(timeLeft).count();
        player.Run(0.1);
        EXPECT_EQ(readPrice(), text) << seconds;
    }
    player.Run(1), player.SaveScreenshot("store_next_gift");
}

TEST_F(ShopTest, CanBeLeftWhileOfferEnds) {
    for (const StoreTab tab : {StoreTab::CardPack, StoreTab::Recommend}) {
        SCOPED_TRACE(int(tab));
        ASSERT_TRUE(Enters(tab)) << log.lines;
        SceneControl::OpenScene(SCENE_TYPE::Lobby);
        // Jumps while the change to the lobby is still under way, so the offers expire in a store
        // that is being closed.
        host::Clock::realTime += 100 * 24 * 3600;  // 100 days pass, so that the offers end
        EXPECT_TRUE(Reaches(SCENE_TYPE::Lobby)) << log.lines;
    }
}

TEST_F(ShopTest, HidesOfferwallEventAtItsEnd) {
    ASSERT_TRUE(Enters(StoreTab::Diamond)) << log.lines;
    auto& view = *player.scene.root.Find("recommendView")->GetInParents<StoreView>();
    const auto* event = player.scene.root.Find("offerwallEvent");
    EXPECT_FALSE(player.scene.root.Find("btnOfferwall")->isActive());
    const auto endTime = TimeControl::CurrentTime() + std::chrono::seconds(1);
    const CancellableSignal cancelledSignal;
    // Starts a task whose signal is already cancelled. It has to end without disturbing the second
    // task, which alone decides whether the event is visible.
    cancelledSignal.Cancel(), view.Start(view.CheckEventTask(cancelledSignal, DateTime())), player.Run(0.2);
    view.Start(view.CheckEventTask(CancellableSignal(), endTime)), player.Run(0.2);
    EXPECT_TRUE(event->isSelfActive());
    // Together with the 0.2 seconds above, 1.4 seconds have passed, more than the one second until
    // the end.
    player.Run(1.2);
    EXPECT_FALSE(event->isSelfActive());
}

TEST(StoreItemsView, ListsProductsFromLeftToRight) {
    for (int count = 1; count < 12; ++count) {
        std::vector<int> upper, lower;
        // Cells are numbered column by column, so even ones form the upper row and odd ones the
        // lower. With 5 products, cells 0, 2 and 4 must show products 0, 1 and 2, and cells 1 and
        // 3 show 3 and 4.
        for (int cell = 0; cell < count; ++cell)
            (cell % 2 ? lower : upper).push_back(StoreItemsView::GetProductIndex(cell, count, 2));
        // Joining the rows gives the reading order, which must be 0, 1, 2 and so on without gaps
        // or repeats, also when an odd count leaves the lower row shorter.
        upper.insert(upper.end(), lower.begin(), lower.end());
        for (int i = 0; i < count; ++i) EXPECT_EQ(upper[i], i) << count;
    }
}

}
