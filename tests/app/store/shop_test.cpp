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
        MissionControl::progressUpdaters.push_back(
            [this](MissionType type, auto&) { packs += type == MissionType::CARDPACK_BUY; });
    }
    ~ShopTest() override { MissionControl::progressUpdaters.pop_back(); }

    bool Enters(StoreTab tab) {
        ViewControl::OpenStore(tab);
        return Reaches(SCENE_TYPE::Store) && Until([this] { return IsSeen("OnBuy"); }) && (player.Run(0.6), true);
    }
    void Press(const char* name, double seconds = 0.6) {
        EXPECT_TRUE(player.Press(name)) << name << "\n" << log.lines;
        player.Run(seconds);
    }
    host::SceneObject* FindCell(const RecommendedProduct& product) {
        auto& list = *player.scene.root.Find("recommendView")->Find("scroller")->Get<host::List>();
        const int index = int(std::ranges::find(RecommendStoreDataWrapper::DisplayList(), &product) -
                              RecommendStoreDataWrapper::DisplayList().begin());
        list.JumpTo(index), player.Run(0.2);
        return list.FindCell(index);
    }
    std::string LitTabs() {  // the tabs whose light is on
        std::string lit;
        for (auto& tab : player.scene.root.Find("TabDiamond")->parent()->children())
            if (tab->Find("light")->activeSelf()) lit += tab->name + " ";
        return lit;
    }
    std::string Title() { return Popup::Focused() ? Popup::Focused()->TitleString() : ""; }
    static std::string TitleOf(int texts) { return LocaleControl::GetString(texts, LocaleType::Title, 0); }
    bool ShowsTitle(int texts) {
        return Until([=, this] { return Title() == TitleOf(texts); });
    }

    // Closes all popups until one shows the result of the purchase. Returns that popup's title.
    std::string Outcome() {
        const auto isTold = [this] {
            return std::ranges::any_of(std::array{6000, 6001, 6002, 6022, 6130},
                                       [this](int texts) { return Title() == TitleOf(texts); });
        };
        for (int i = 0; i < 100 && !isTold(); ++i) {
            if (!player.Press("btnOk")) player.Stroke(host::Key::Escape);  // Escape also opens card packs
            player.Run(0.3);
        }
        const std::string title = Title();
        if (!isTold()) player.SaveScreenshot("store_stuck");
        Press("btnOk");
        EXPECT_EQ(Popup::OpenCount(), 0);
        return title;
    }
    std::string Buy() {  // buys the tab's first product
        Press("OnBuy");
        EXPECT_TRUE(ShowsTitle(6025)) << log.lines;
        Press("btnOk", 0.1);
        return Outcome();
    }
    int packs = 0;  // card pack purchases, as counted for missions
};

using Balances = std::vector<int>;
Balances Owned() {
    return {UserControl::Diamond(), UserControl::RhythmPoint(), UserControl::Ruby(), UserControl::Headphone(),
            InventoryControl::CardCount()};
}

}

TEST_F(ShopTest, SellsProductsOnEveryTab) {
    ASSERT_TRUE(Enters(StoreTab::Headphone)) << log.lines;
    struct Case {
        const char* tab;
        int gained, paid;  // indices into Owned(); -1 for nothing
    };
    for (const Case& each : {Case{"TabHeadphone", 3, 0},
                             {"TabRhythmPoint", 1, 0},
                             {"TabCardPack", 4, 0},
                             {"TabRuby", 4, 2},
                             {"TabDiamond", 0, -1},
                             {"TabRecommend", 0, -1}}) {
        SCOPED_TRACE(each.tab);
        Press(each.tab);
        player.SaveScreenshot(std::string("store_") + each.tab);
        EXPECT_EQ(LitTabs(), std::string(each.tab) + " ");
        const Balances before = Owned();
        EXPECT_EQ(Buy(), TitleOf(6000));
        const Balances after = Owned();
        EXPECT_GT(after[each.gained], before[each.gained]);
        if (each.paid >= 0) EXPECT_LT(after[each.paid], before[each.paid]);
    }
    EXPECT_EQ(packs, 2) << "one for diamonds and one for rubies";
    auto& shop = *player.scene.root.GetInChildren<StoreView>();
    shop.HideCanvases();
    EXPECT_EQ(LitTabs(), "") << "the store is covered";
    shop.ShowCanvases();
    EXPECT_EQ(LitTabs(), "TabRecommend ");
    const Balances here = Owned();
    EXPECT_TRUE(ValueOf(UserControl::UpdatePlayerInfo()));  // the server must have the same balances
    EXPECT_EQ(Owned(), here);
    EXPECT_EQ(LoggedErrors(), "");
}

TEST_F(ShopTest, OffersDiamondsToPlayersWithTooFew) {
    ASSERT_TRUE(Enters(StoreTab::CardPack)) << log.lines;
    UserControl::DecreaseDiamond(UserControl::Diamond());
    Press("OnBuy"), Press("btnOk");
    ASSERT_TRUE(ShowsTitle(1001)) << Title();
    Press("btnOk");
    EXPECT_EQ(StoreControl::TabType, StoreTab::Diamond);

    auto& list = *player.scene.root.Find("menus[1].ItemsBase")->Find("scroller")->Get<host::List>();
    list.FindCell(2)->name = "priced";
    Press("priced"), Press("btnOk", 0.1);
    EXPECT_EQ(Outcome(), TitleOf(6130));
    EXPECT_EQ(UserControl::Diamond(), 0);
}

TEST_F(ShopTest, SellsInventoryExpansionBeforeCards) {
    ASSERT_TRUE(Enters(StoreTab::CardPack)) << log.lines;
    const int cards = InventoryControl::CardCount();
    UserControl::CardInvenMaxCount.Set(cards);
    Press("OnBuy"), Press("btnOk", 1);
    Press("buyEmerald", 0);
    EXPECT_TRUE(Until([=] { return UserControl::CardInvenMaxCount() > cards; })) << log.lines;
    player.Run(1), Press("btnOk", 1);
    ASSERT_TRUE(ShowsTitle(6025)) << Title();  // the game asks for confirmation again, because there is room now
    Press("btnOk", 0.1);
    EXPECT_EQ(Outcome(), TitleOf(6000));
    EXPECT_EQ(InventoryControl::CardCount(), cards + 1);
}

TEST_F(ShopTest, OpensInventoryIfItCannotBeExpanded) {
    ASSERT_TRUE(Enters(StoreTab::CardPack)) << log.lines;
    UserControl::CardInvenMaxCount.Set(InventoryControl::CardCount());
    UserControl::CardInvenExpandCount.Set(10'000);  // all expansions have been bought
    Press("OnBuy"), Press("btnOk", 1);
    ASSERT_TRUE(ShowsTitle(10100021)) << Title();
    player.SaveScreenshot("inventory_largest");
    Press("btnOk");
    EXPECT_TRUE(Reaches(SCENE_TYPE::Inventory)) << log.lines;
    player.Run(1);
    EXPECT_EQ(Popup::OpenCount(), 0);
}

TEST_F(ShopTest, ReportsCardsThatDoNotFit) {
    ASSERT_TRUE(Enters(StoreTab::Recommend)) << log.lines;
    while (const int room = UserControl::CardInvenMaxCount() - InventoryControl::CardCount()) {
        const auto* pack = CardStoreDataWrapper::GetData(room < 20 ? livePack : livePacks);
        ASSERT_EQ(ValueOf(StoreControl::BuyCardPack(*pack)).code, ResponseCode::OK);
    }
    const int cards = InventoryControl::CardCount();
    FindCell(*RecommendStoreDataWrapper::GetData(signedCard))->name = "signed";
    Press("signed"), Press("btnOk", 0.1);
    EXPECT_TRUE(ShowsTitle(5006)) << Title();
    EXPECT_EQ(Outcome(), TitleOf(6000));
    EXPECT_EQ(InventoryControl::CardCount(), cards);
    EXPECT_EQ(packs, 1);
}

TEST_F(ShopTest, ShowsThatProductHasSoldOut) {
    ASSERT_TRUE(Enters(StoreTab::Recommend)) << log.lines;
    const auto& goods = RecommendStoreDataWrapper::DisplayList();
    const auto place = std::ranges::find_if(goods, [](const RecommendedProduct* each) {
        return !each->IsPayCash() && each->BuyCount() == 1 && !StoreControl::FindCount(each->Code());
    });
    ASSERT_NE(place, goods.end());
    FindCell(**place)->name = "last";
    // Simulates a purchase on another device.
    EXPECT_EQ(ValueOf(StoreControl::BuyRecommend(**place)).code, ResponseCode::OK);

    Press("last"), Press("btnOk", 0.1);
    EXPECT_EQ(Outcome(), TitleOf(6022));
    player.Run(0.5), player.SaveScreenshot("store_sold_out");
    EXPECT_TRUE(FindCell(**place)->Find("soldOutLayout")->active());
}

TEST_F(ShopTest, NextThemePackReplacesEndedOne) {
    ASSERT_TRUE(Enters(StoreTab::CardPack)) << log.lines;
    const auto ofTheme = [] {  // theme packs come first in the list
        const CardPackProduct* pack = CardStoreDataWrapper::GetGroupIndexForList(0).at(0);
        return pack->IsTimeLimit() ? pack->GroupNumber() : 0;
    };
    const int before = ofTheme();
    ASSERT_TRUE(before);
    const auto end = CardStoreDataWrapper::GetGroupIndexForList(0)[0]->DisplayTerm().EndAt();
    host::Clock::realTime += double((end - TimeControl::CurrentTime()) / std::chrono::seconds(1));
    player.Run(4);
    EXPECT_EQ(ofTheme(), 0) << "the next pack isn't on sale yet";
    player.Run(10), player.SaveScreenshot("store_next_pack");
    EXPECT_TRUE(ofTheme() && ofTheme() != before);
}

TEST_F(ShopTest, ShowsNewGiftAtStartOfWeek) {
    ASSERT_TRUE(Enters(StoreTab::Diamond)) << log.lines;
    const auto price = [this] {
        auto& list = *player.scene.root.Find("menus[1].ItemsBase")->Find("scroller")->Get<host::List>();
        return list.FindCell(0)->Find("textPrice")->Get<host::Text>()->text;
    };
    const std::string nothing = price();
    EXPECT_EQ(Buy(), TitleOf(6000));
    const std::string taken = price();
    EXPECT_NE(taken, nothing);
    const DateTime monday = TimeControl::CurrentTime().Date() + std::chrono::days(1);
    for (const auto& [seconds, text] : {std::pair(-1, taken), {1, nothing}}) {
        const Ticks left = monday + std::chrono::seconds(seconds) - TimeControl::RealTime();
        host::Clock::realTime += std::chrono::duration<double>(left).count();
        player.Run(0.1);
        EXPECT_EQ(price(), text) << seconds;
    }
    player.Run(1), player.SaveScreenshot("store_next_gift");
}

TEST_F(ShopTest, CanBeLeftWhileOfferEnds) {
    for (const StoreTab tab : {StoreTab::CardPack, StoreTab::Recommend}) {
        SCOPED_TRACE(int(tab));
        ASSERT_TRUE(Enters(tab)) << log.lines;
        SceneControl::OpenScene(SCENE_TYPE::Lobby);
        host::Clock::realTime += 100 * 24 * 3600;  // 100 days pass, so that the offers end
        EXPECT_TRUE(Reaches(SCENE_TYPE::Lobby)) << log.lines;
    }
}

TEST_F(ShopTest, HidesOfferwallEventAtItsEnd) {
    ASSERT_TRUE(Enters(StoreTab::Diamond)) << log.lines;
    auto& view = *player.scene.root.Find("recommendView")->GetInParents<StoreView>();
    const auto* event = player.scene.root.Find("offerwallEvent");
    EXPECT_FALSE(player.scene.root.Find("btnOfferwall")->active());
    const auto end = TimeControl::CurrentTime() + std::chrono::seconds(1);
    const CancellableSignal cancelled;
    cancelled.Cancel(), view.Start(view.CheckEventTask(cancelled, DateTime())), player.Run(0.2);
    view.Start(view.CheckEventTask(CancellableSignal(), end)), player.Run(0.2);
    EXPECT_TRUE(event->activeSelf());
    player.Run(1.2);
    EXPECT_FALSE(event->activeSelf());
}

TEST(StoreItemsView, ListsProductsFromLeftToRight) {
    for (int count = 1; count < 12; ++count) {
        std::vector<int> upper, lower;
        for (int cell = 0; cell < count; ++cell)
            (cell % 2 ? lower : upper).push_back(StoreItemsView::GetProductIndex(cell, count, 2));
        upper.insert(upper.end(), lower.begin(), lower.end());
        for (int i = 0; i < count; ++i) EXPECT_EQ(upper[i], i) << count;
    }
}

}
