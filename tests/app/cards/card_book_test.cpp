#include "app/game_test.h"
#include "masterdata/player/user_control.h"
#include "state/cards/card_book_control.h"
#include "state/cards/inventory_control.h"

namespace velmorine {

TEST_F(GameTest, RevealsWhatACardOfTheBookHolds) {
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    ASSERT_TRUE(Until([] { return CardBookControl::IsNewMark(); })) << "signing in has registered all cards";
    using Book = CardBookControl;
    ASSERT_EQ(Book::CardBook->ArtistCardList.size(), 9);
    EXPECT_EQ(ValueOf(Book::GetDetail(UserControl::ObjectId(), 0)), 1000);
    const CardBookBenefit& card = Book::CardBook->ArtistCardList[0].cardList.at(0);
    ASSERT_TRUE(card.card && Book::UnlockableCard(card.data->Code()));
    const int unlocked = Book::CardBook->ChartList[0].Value;
    for (const Benefit* benefit : card.benefitDatas)
        if (!benefit->Unlock) EXPECT_EQ(ValueOf(Book::Unlock(benefit->Code())), 1000) << benefit->DisableText();
    EXPECT_EQ(Book::CardBook->ChartList[0].Value, unlocked + 1);
    EXPECT_EQ(Book::GetFriendship(0)->level, 2);
    for (auto& owned : InventoryControl::CardMap)
        if (owned->Code() == card.data->Code()) EXPECT_GT(owned->SumScore(), owned->Score());
    EXPECT_TRUE(Until([&] { return !Book::UnlockableCard(card.data->Code()); }));
}

}
