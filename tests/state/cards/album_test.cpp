/*
 * Checks how an album sums up its equipped cards as grade, theme, level and bonus, and how it
 * assigns cards to member slots. The tables and the `cards` map come from CardsTest. Team builds
 * an album from that map, so the cards have to be added before it is called.
 */
#include "state/cards/album.h"

#include "basic/tunables/inventory.h"
#include "cards_test.h"
#include "foundation/event/broadcast_tunnel.h"

namespace velmorine {

struct AlbumTest : CardsTest {
    Album Team() { return Album(*AlbumDataWrapper::GetData(1), cards, false); }
};

TEST_F(AlbumTest, BonusDependsOnGradeAndTheme) {
    using enum CardGrade;
    // The tens digit of a design is its theme, the units digit its member. Five cards of one theme
    // give level 3, four give level 2 and a tied pair level 1. With four cards, the grade stays N
    // even if all of them are S.
    const struct {
        std::vector<int16_t> designs;
        CardGrade grade, albumGrade;
        int theme, level, bonus;
    } cases[] = {
        {{}, S, N, 0, 0, 0},
        {{10, 11, 12, 13, 14}, S, S, 1, 3, 250'000},
        {{10, 11, 12, 13, 14}, C, C, 1, 3, 50'000},
        {{10, 11, 12, 13}, S, N, 1, 2, 15'000},
        // On a tie, the theme of the last card wins if it is one of the tied themes. Otherwise, the first theme wins.
        {{10, 11, 22, 23, 34}, C, C, 1, 1, 10'000},
        {{10, 11, 22, 33, 24}, C, C, 2, 1, 10'000},
        {{10}, C, N, 0, 0, 0},
    };
    for (auto& testCase : cases) {
        cards.Clear();
        for (const int16_t design : testCase.designs) AddCard(design, design, testCase.grade, true);
        const Album album = Team();
        EXPECT_EQ(album.Grade, testCase.albumGrade);
        EXPECT_EQ(album.ThemeData ? album.ThemeData->data.code : 0, testCase.theme);
        EXPECT_EQ(album.ThemeLevel, testCase.level);
        EXPECT_EQ(album.Bonus, testCase.bonus);
    }
    EXPECT_EQ(Team().Summary, (std::vector{PositionType::VOCAL, PositionType::DANCE, PositionType::RHYTHM}));
}

TEST_F(AlbumTest, HasOneSlotForEachMember) {
    std::string notifications;
    std::vector<Subscription> listeners;
    for (const char* key : {"equip", "unequip"})
        listeners.push_back(UpdateTunnel::Add(std::string("com.corvanthel.inventory.card.") + key,
                                              [&, key](auto&) { notifications += std::string(key) + " "; }));
    // Cards 12 and 22 both show member 2 and compete for slot 2, while 777 has no row.
    const CardRef firstCard = AddCard(1, 12, CardGrade::C, true), secondCard = AddCard(2, 22),
                  unknownCard = AddCard(3, 777);
    Album album = Team();
    // Putting the second card in the slot unequips the first without an "unequip" notification.
    // The unknown card and null change nothing.
    album.EquipCard(secondCard), album.EquipCard(unknownCard), album.EquipCard(nullptr);
    EXPECT_FALSE(firstCard->IsEquip() || unknownCard->IsEquip());
    EXPECT_TRUE(secondCard->IsEquip() && album.Cards[2] == secondCard);
    album.RemoveCard(*firstCard);  // no effect: this card is no longer in the album
    EXPECT_TRUE(album.Cards[2]);
    album.UnequipCard(firstCard);  // clears the member's slot, whichever card is in it
    EXPECT_FALSE(secondCard->IsEquip() || album.Cards[2]);
    album.UnequipCard(firstCard);
    EXPECT_EQ(notifications, "equip unequip ");
    album.EquipCard(secondCard), album.RemoveCard(*secondCard);
    EXPECT_FALSE(album.Cards[2]);
}

TEST_F(AlbumTest, ReadsBonusFromConfiguration) {
    // The tunable is static, so its old value is put back at the end for other tests. Five C cards
    // of one theme reach level 3, which selects this bonus.
    const int originalBonus = std::exchange(InventoryTunables::AlbumGradeThemeBonusC3, 7);
    for (int16_t design = 10; design < 15; ++design) AddCard(design, design, CardGrade::C, true);
    EXPECT_EQ(Team().Bonus, 7);
    InventoryTunables::AlbumGradeThemeBonusC3 = originalBonus;
}

TEST_F(AlbumTest, ShowsCoversInTurn) {
    AlbumInfo& album = *AlbumDataWrapper::GetData(1);
    // The album's row has a first and a third image but no second, which makes two to alternate
    // between.
    EXPECT_EQ(album.ImageLargePathMax(), 2);
    std::string fileNames;
    for (int i = 0; i < 3; ++i) {
        const std::string file = album.UpdateImageLargePathOfIndex().FilePath();
        fileNames += file.substr(file.rfind('/') + 1) + " ";
    }
    EXPECT_EQ(fileNames, "1_l3.i.bytes 1_l.i.bytes 1_l3.i.bytes ");
}

}
