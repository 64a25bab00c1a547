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
    const struct {
        std::vector<int16_t> designs;
        CardGrade grade, teams;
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
    for (auto& test : cases) {
        cards.Clear();
        for (const int16_t design : test.designs) Own(design, design, test.grade, true);
        const Album album = Team();
        EXPECT_EQ(album.Grade, test.teams);
        EXPECT_EQ(album.ThemeData ? album.ThemeData->data.code : 0, test.theme);
        EXPECT_EQ(album.ThemeLevel, test.level);
        EXPECT_EQ(album.Bonus, test.bonus);
    }
    EXPECT_EQ(Team().Summary, (std::vector{PositionType::VOCAL, PositionType::DANCE, PositionType::RHYTHM}));
}

TEST_F(AlbumTest, HasOneSlotForEachMember) {
    std::string told;
    std::vector<Subscription> listeners;
    for (const char* key : {"equip", "unequip"})
        listeners.push_back(UpdateTunnel::Add(std::string("com.corvanthel.inventory.card.") + key,
                                              [&, key](auto&) { told += std::string(key) + " "; }));
    const CardRef first = Own(1, 12, CardGrade::C, true), second = Own(2, 22), foreign = Own(3, 777);
    Album album = Team();
    album.EquipCard(second), album.EquipCard(foreign), album.EquipCard(nullptr);
    EXPECT_FALSE(first->IsEquip() || foreign->IsEquip());
    EXPECT_TRUE(second->IsEquip() && album.Cards[2] == second);
    album.RemoveCard(*first);  // no effect: this card is no longer in the album
    EXPECT_TRUE(album.Cards[2]);
    album.UnequipCard(first);  // clears the member's slot, whichever card is in it
    EXPECT_FALSE(second->IsEquip() || album.Cards[2]);
    album.UnequipCard(first);
    EXPECT_EQ(told, "equip unequip ");
    album.EquipCard(second), album.RemoveCard(*second);
    EXPECT_FALSE(album.Cards[2]);
}

TEST_F(AlbumTest, ReadsBonusFromConfiguration) {
    const int before = std::exchange(InventoryTunables::AlbumGradeThemeBonusC3, 7);
    for (int16_t design = 10; design < 15; ++design) Own(design, design, CardGrade::C, true);
    EXPECT_EQ(Team().Bonus, 7);
    InventoryTunables::AlbumGradeThemeBonusC3 = before;
}

TEST_F(AlbumTest, ShowsCoversInTurn) {
    AlbumInfo& album = *AlbumDataWrapper::GetData(1);
    EXPECT_EQ(album.ImageLargePathMax(), 2);
    std::string shown;
    for (int i = 0; i < 3; ++i) {
        const std::string file = album.UpdateImageLargePathOfIndex().FilePath();
        shown += file.substr(file.rfind('/') + 1) + " ";
    }
    EXPECT_EQ(shown, "1_l3.i.bytes 1_l.i.bytes 1_l3.i.bytes ");
}

}
