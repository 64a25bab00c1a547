/*
 * Checks the card book, which counts each member's unlocked benefits and marks cards that have one
 * to unlock, against a simulated server. Answer queues the responses, ValueOf gets the result of a
 * call, and TakeRequests or TakeMethods hands over what was sent. The inventory, the user's data,
 * the book and the tables are static, so the fixture's constructor opens what it needs and its
 * destructor closes it again. Tests that need the player's book call Load first.
 */
#include "cards_test.h"
#include "foundation/event/broadcast_tunnel.h"
#include "masterdata/player/user_control.h"
#include "network/game_server.h"
#include "state/cards/card_book_album.h"
#include "state/cards/card_book_control.h"
#include "state/cards/inventory_control.h"
#include "state/profile/friendships.h"

namespace velmorine {

using Book = CardBookControl;

// Player 8 has 30 emeralds. Member 1 has three cards with benefits. Card 11 has three benefits: one for 30 emeralds,
// one for 30 emeralds that also requires grade S, and one that all players have. Card 21 has one for 31 emeralds, and
// card 31 has one for diamonds. The player owns one copy of each, and a card of member 0.
struct CardBookTest : GameServerTest {
    // Borrows the tables of CardsTest. As a member, it opens them before the fixture's constructor
    // body and closes them after its destructor body. The empty TestBody only makes the class
    // concrete.
    struct Tables : CardsTest {
        void TestBody() override {}
    } tables;

    CardBookTest() {
        Tables::Read<ProvidableItemData>(R"({"code":35,"category":35},{"code":2,"category":2})");
        Tables::Read<CardBookChartData>(R"({"code":0},{"code":1,"artistID":1,"orderIndex":1})");
        // Benefit 3 is unlockable and asks for no grade, so it starts unlocked. Benefit 2 asks for
        // grade 3, which is S, and stays locked.
        Tables::Read<BenefitData>(R"({"code":1,"cardID":11,"paymentType":35,"price":30},
            {"code":2,"cardID":11,"paymentType":35,"price":30,"grade":3,"unlockable":1},
            {"code":3,"cardID":11,"paymentType":35,"price":30,"unlockable":1},
            {"code":4,"cardID":21,"paymentType":35,"price":31},{"code":5,"cardID":31,"paymentType":2,"price":1})");
        CardBookChartDataWrapper::Open(), BenefitDataWrapper::Open();
        network::Player player;
        player.objectId = 8, player.qx47_emerald = 30, player.diamond = 100;
        UserControl::Open(player);
        // Answers must be queued before the call that uses them. The requests made here are taken
        // at the end, so that tests see only their own.
        Answer(1000, R"([{"objectID":1,"cardID":11,"grade":2},{"objectID":2,"cardID":21},{"objectID":3,"cardID":31},
                   {"objectID":4,"cardID":10}])");
        Answer(1000, "[]");
        ValueOf(InventoryControl::GetCardList(8)), InventoryControl::Open();
        TakeRequests();
    }
    ~CardBookTest() override {
        InventoryControl::Close(), UserControl::Close(), Book::SignOut();
        CardBookChartDataWrapper::Close(), BenefitDataWrapper::Close();
        network::DisposeMap::DisposeAll();
    }

    // Queues an answer with 1 of 3 benefits unlocked for member 1, then fetches the book of
    // `user`. The book of player 8, who is signed in, also becomes Book::CardBook.
    Book::BookRef Load(int64_t user = 8) {
        Answer(1000, R"({"Benefit":[{"artistID":1,"unlockNum":1,"benefitNum":3},{"artistID":77,"benefitNum":3},
                              {"artistID":0,"unlockNum":0,"benefitNum":0}]})");
        const auto result = ValueOf(Book::GetList(user));
        EXPECT_EQ(result.code, 1000);
        TakeRequests();
        return result.book;
    }
    static const Card* OwnedCard(int64_t id) { return InventoryControl::GetCard(id).get(); }
    // Lists the codes of owned cards marked as unlockable, with "! " in front if the lobby has its
    // mark, as in "! 11 ".
    static std::string UnlockableCardIds() {
        std::string cards = Book::IsLobbyNewMark() ? "! " : "";
        for (const int card : {10, 11, 21, 31})
            if (Book::UnlockableCard(int16_t(card))) cards += std::to_string(card) + " ";
        return cards;
    }
};

TEST_F(CardBookTest, CountsUnlockedBenefitsOfMembers) {
    const auto book = Load();
    EXPECT_EQ(book, Book::CardBook);
    ASSERT_EQ(book->ChartList.size(), 2) << "member 77 doesn't exist";
    CardBookChart& chart = *book->GetChartFromArtistID(1);
    EXPECT_EQ(&chart, &book->ChartList[0]);
    EXPECT_EQ(fmt::format("{:.7g}", chart.Rate()), "33.33333");
    // With 0 benefits in total the rate is 0, not the result of a division by zero.
    EXPECT_EQ(book->ChartList[1].Rate(), 0);
    // Benefit 4 belongs to card 21 of member 1. The count starts at 1 and stops at the total of 3,
    // although five calls are made.
    for (int i = 0; i < 5; ++i) book->AddChartRate(4);
    EXPECT_EQ(chart.Value, 3);
    EXPECT_EQ(chart.Rate(), 100);

    EXPECT_NE(Load(9), Book::CardBook);
    EXPECT_EQ(Book::CardBook, book) << "another player's book must not replace it";
}

TEST_F(CardBookTest, RegistersOnlyNewCards) {
    EXPECT_FALSE(Book::IsFirstGet(nullptr));
    Load();
    EXPECT_TRUE(Book::IsFirstGet(nullptr));
    // Neither call brings a card to register, so both succeed without a request.
    EXPECT_EQ(ValueOf(Book::Regist(CardMap())), 1000);
    EXPECT_EQ(ValueOf(Book::Regist(std::vector<RecentProvide>{{.item = ItemCategory::FreeRuby, .quantity = 5}})), 1000);
    EXPECT_TRUE(TakeRequests().empty());
    EXPECT_FALSE(Book::IsNewMark());

    // Entries that don't fit are passed over: 99 exists in neither table, and card 10 belongs to
    // member 0, not to the requested member 1.
    Answer(1000,
           R"({"benefitID":[4,99],"cardHistory":[{"cardID":11,"max_grade":3,"level":7},{"cardID":10},{"cardID":99}]})");
    EXPECT_EQ(ValueOf(Book::GetDetail(8, 1)), 1000);
    EXPECT_TRUE(BenefitDataWrapper::GetData(4)->Unlock);
    const CardBookBenefit& entry = *Book::CardBook->GetArtist(1)->Find(11);
    EXPECT_EQ(entry.card->Grade(), CardGrade::S);
    EXPECT_EQ(entry.card->Level(), 7);
    EXPECT_TRUE(Book::IsFirstGet(OwnedCard(1)));
    EXPECT_FALSE(Book::IsFirstGet(OwnedCard(4))) << "only the history of another member was loaded";
    Answer(1000, "[]");
    EXPECT_EQ(ValueOf(Book::GetDetail(8, 0)), 1000);

    TakeRequests();
    // Ids 2, 3 and 4 are sent. Id 1 is a copy of card 11, which is in the history, whereas card 10
    // counts as missing once member 0's empty history has been loaded.
    EXPECT_EQ(ValueOf(Book::Regist(InventoryControl::CardMap)), 1000);
    EXPECT_NE(TakeRequests().at(0).text.find("[2,3,4]"), std::string::npos);
    EXPECT_TRUE(Book::IsNewMark());
}

TEST_F(CardBookTest, MarksCardsWithUnlockableBenefits) {
    Load();
    Answer(ResponseCode::NOT_EXIST_CARD);
    EXPECT_EQ(ValueOf(Book::Regist(InventoryControl::CardMap)), ResponseCode::NOT_EXIST_CARD);
    EXPECT_EQ(UnlockableCardIds(), "");
    EXPECT_EQ(ValueOf(Book::Regist(InventoryControl::CardMap)), 1000);
    EXPECT_EQ(UnlockableCardIds(), "! 11 ") << "31 emeralds are too many, and benefits for diamonds don't count";
    EXPECT_TRUE(Book::UnlockableArtist(1));
    EXPECT_FALSE(Book::UnlockableArtist(0));

    // This leaves benefit 2 as the only locked one of card 11. With 29 emeralds the recheck drops
    // the mark, and with 30 the copy's grade 2 still falls short of S.
    BenefitDataWrapper::GetData(1)->Unlock = true;
    UserControl::QX47_Emerald.Set(29);
    Book::CheckUnlockableList();
    EXPECT_EQ(UnlockableCardIds(), "");
    UserControl::QX47_Emerald.Set(30);
    EXPECT_EQ(ValueOf(Book::Regist(CardList{InventoryControl::GetCard(1)})), 1000);
    EXPECT_EQ(UnlockableCardIds(), "") << "the remaining benefit requires grade S";

    // The server's list replaces the marks without a local check: card 21 is still too dear, and
    // card 10 has no benefit in the table.
    Answer(1000, R"({"cardList":[21,10]})");
    EXPECT_EQ(ValueOf(Book::getUnlockableBenefitCardList()), 1000);
    EXPECT_EQ(UnlockableCardIds(), "! 10 21 ");
    // The first answer says that there are benefits, the second holds no list of cards, and this
    // clears the marks.
    Answer(1000, R"({"hasUnlockableBenefit":true})"), Answer(1000, "{}");
    EXPECT_EQ(ValueOf(Book::hasUnlockableBenefit()), 1000);
    EXPECT_EQ(UnlockableCardIds(), "");
}

TEST_F(CardBookTest, UnlocksBenefit) {
    Load();
    Answer(ResponseCode::NOT_ENOUGH_GRADE_BENEFIT);
    EXPECT_EQ(ValueOf(Book::Unlock(1)), ResponseCode::NOT_ENOUGH_GRADE_BENEFIT);
    EXPECT_FALSE(BenefitDataWrapper::GetData(1)->Unlock);
    // Drops the failed request, so that TakeMethods below lists the second attempt alone.
    TakeRequests();

    Answer(1000, R"({"cardList":[{"objectID":1,"cardID":11,"grade":2,"totalExtScore":20}]})");
    Answer(1000, R"({"friendshipList":[{"artistID":1,"level":2,"friendship":5}]})");
    EXPECT_EQ(ValueOf(Book::Unlock(1)), 1000);
    // The friendships and the unlockable cards are requested after the unlock itself, so these
    // requests need time to complete.
    Run();
    EXPECT_EQ(TakeMethods(), "unlockBenefit getFriendshipList getUnlockableBenefitCardList ");
    EXPECT_TRUE(BenefitDataWrapper::GetData(1)->Unlock);
    EXPECT_EQ(Book::CardBook->GetChart(1)->Value, 2);
    EXPECT_EQ(OwnedCard(1)->SumScore(), 20);
    EXPECT_EQ(Book::GetFriendship(1)->level, 2);
    EXPECT_EQ(Book::GetFriendship(0), nullptr);

    // A failed fetch also empties the friendships kept before.
    Answer(ResponseCode::NOT_ENOUGH_RUBY);
    EXPECT_EQ(ValueOf(Book::getFriendshipList()), ResponseCode::NOT_ENOUGH_RUBY);
    EXPECT_EQ(Book::GetFriendship(1), nullptr);
}

TEST_F(CardBookTest, ForgetsBenefitsOfPreviousPlayer) {
    Load();
    // The unlocked flags live in the benefit table, which isn't tied to a player, so signing out
    // has to reset them.
    Answer(1000, R"({"benefitID":[1,2],"cardHistory":[]})");
    EXPECT_EQ(ValueOf(Book::GetDetail(8, 1)), 1000);
    EXPECT_TRUE(BenefitDataWrapper::GetData(2)->Unlock);
    Book::SignOut();
    EXPECT_FALSE(BenefitDataWrapper::GetData(1)->Unlock || BenefitDataWrapper::GetData(2)->Unlock);
    EXPECT_TRUE(BenefitDataWrapper::GetData(3)->Unlock) << "unlocked for every player";
}

TEST_F(CardBookTest, StoresBadgesOfUnseenBenefits) {
    EXPECT_FALSE(BenefitDataWrapper::GetData(1)->Unlock);
    EXPECT_FALSE(BenefitDataWrapper::GetData(2)->Unlock) << "requires a grade";
    EXPECT_TRUE(BenefitDataWrapper::GetData(3)->Unlock);
    // Badges survive Close and are applied again by Open. Only 2 is left, as 4 is removed again
    // and adding 5 while the table is closed has no effect.
    BenefitDataWrapper::AddNewList(2), BenefitDataWrapper::AddNewList(4), BenefitDataWrapper::RemoveNewList(4);
    BenefitDataWrapper::Close();
    BenefitDataWrapper::AddNewList(5);
    BenefitDataWrapper::Open();
    for (const Benefit& benefit : BenefitDataWrapper::Map()) EXPECT_EQ(benefit.isNew, benefit.Code() == 2);
    EXPECT_TRUE(BenefitDataWrapper::IsNewMark);
    BenefitDataWrapper::RemoveNewList(2);
    BenefitDataWrapper::Open();
    EXPECT_FALSE(BenefitDataWrapper::IsNewMark);
}

TEST_F(CardBookTest, AlbumHasSlotForEachCard) {
    Load();
    CardBookAlbum album(*AlbumDataWrapper::GetData(1));
    // Slots are created out of order, so Sort has to put card 10 before 11 in theme 1. No card of
    // theme 3 gets a slot, so the album lacks that theme.
    for (const int16_t card : {21, 11, 10}) album.CreateSlot(*CardDataWrapper::GetData(card));
    album.Sort();
    EXPECT_EQ(album.GetMaxCount(), 3);
    EXPECT_EQ(album.GetTheme(1)->Slots[0].Data->Code(), 10);
    EXPECT_EQ(album.GetTheme(3), nullptr);

    CardBookChart& chart = Book::CardBook->ChartList[0];
    const CardBookSlot ownedSlot{CardDataWrapper::GetData(11), InventoryControl::GetCard(1), true};
    // A card counts once. A filled slot, or a card without a slot such as 31, adds 0, so the chart
    // goes from 1 to 2.
    EXPECT_EQ(album.AddSlot(chart, ownedSlot), 1);
    EXPECT_EQ(album.AddSlot(chart, ownedSlot), 0);
    EXPECT_EQ(album.AddSlot(chart, {CardDataWrapper::GetData(31)}), 0);
    EXPECT_EQ(chart.Value, 2);
    EXPECT_EQ(album.GetCount(), 1);

    std::vector<std::string> list;
    // SaveSync must come first, because HideNew clears the marks that it writes to the list.
    album.SaveSync(list), album.HideNew();
    EXPECT_FALSE(album.IsNew());
    EXPECT_TRUE(album.LoadSync(list));
    EXPECT_TRUE(album.GetTheme(1)->Slots[1].isNew);
}

TEST_F(CardBookTest, SortsFriendshipsByLevel) {
    // Member 1's levels are read in the order 3, 1, 2 and must be listed as 1, 2, 3. The fixture
    // doesn't close this table, so the test does.
    Tables::Read<FriendshipData>(R"({"code":1,"artistID":1,"level":3},{"code":2,"artistID":1,"level":1},
        {"code":3,"artistID":2,"level":1},{"code":4,"artistID":1,"level":2,"nextFriendship":9})");
    FriendshipWrapper::Open();
    std::string levels;
    for (auto* level : FriendshipWrapper::GetArtistList(1)) levels += std::to_string(level->Level());
    EXPECT_EQ(levels, "123");
    EXPECT_EQ(FriendshipWrapper::GetArtistLevel(1, 2)->NextFriendship(), 9);
    EXPECT_EQ(FriendshipWrapper::GetArtistLevel(2, 2), nullptr);
    FriendshipWrapper::Close();
}

}
