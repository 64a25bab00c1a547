/*
 * Sets up master tables and a card map for tests about cards. The constructor builds rows as JSON,
 * reads them into the tables and then opens the wrappers that look them up. The destructor closes
 * these again, since they are static and would carry over into the next test. Derived tests fill
 * the map with AddCard and may read further tables with Read.
 */
#pragma once
#include "basic/fresh_device.h"
#include "records/read_rows.h"
#include "state/cards/card_map.h"

namespace velmorine {

// Five members, and an album with one slot per member. The first digit of a card's code is its theme, the second its
// member. The exception is 90, a prism card of member 0 in theme 1.
struct CardsTest : FreshDevice {
    CardsTest() {
        std::string artists, cards = R"({"code":90,"type":2,"albumID":1,"theme":1,"growthType":1})";
        // For example, theme 2 and member 3 give card 23. The positions of the members run 2, 1,
        // 0, 2, 1.
        for (int member = 0; member < 5; ++member) {
            artists += fmt::format(R"({}{{"code":{},"orderIndex":{},"position":{}}})", member ? "," : "", member,
                                   member, 2 - member % 3);
            for (int theme = 1; theme <= 3; ++theme)
                cards += fmt::format(R"(,{{"code":{},"albumID":1,"theme":{},"artistID":{},"growthType":1,"skillS":7}})",
                                     theme * 10 + member, theme, member);
        }
        Read<ArtistData>(artists), Read<CardData>(cards);
        Read<ThemeData>(R"({"code":1},{"code":2},{"code":3})");
        Read<AlbumData>(R"({"code":1,"equipableSlot":5,"imageLarge":"http://x/1?v=1","imageLarge3":"http://x/3?v=1"})");
        // Only three grades have rows. Code 0 is grade C with a maximum level of 2, so a single
        // level-up completes such a card.
        Read<CardGradeData>(R"({"code":5,"minGradeValue":-0.5,"maxGradeValue":0.5},
            {"code":0,"gradeValue":1,"minGradeValue":0.5,"maxGradeValue":1.5,"maxLevel":2},
            {"code":3,"gradeValue":4,"minGradeValue":1.5,"maxGradeValue":4.5,"rareRate":100})");
        // A card reaches level 2 at 100 accrued experience, and a card of level 1 gives 60 as
        // material.
        Read<CardBalanceData>(R"({"code":1,"growthType":1,"level":1,"cardExp":100,"materialExp":60,"score":5},
            {"code":2,"growthType":1,"level":2,"cardAccrueExp":100,"score":8,"energy":9})");
        ArtistDataWrapper::Open(), ThemeDataWrapper::Open(), AlbumDataWrapper::Open(), CardDataWrapper::Open();
        CardGradeDataWrapper::Open(), CardBalanceDataWrapper::Open();
    }
    ~CardsTest() override {
        ArtistDataWrapper::Close(), ThemeDataWrapper::Close(), AlbumDataWrapper::Close(), CardDataWrapper::Close();
        CardGradeDataWrapper::Close(), CardBalanceDataWrapper::Close();
    }

    // Takes the rows without the enclosing brackets. The wrapper of the table still has to be
    // opened afterwards.
    template <class T> static void Read(const std::string& rows) { Open(*ReadRows<T>("a test", "[" + rows + "]")); }

    // The returned reference and `cards` share one card, so later changes show in both. An id
    // already in use replaces the earlier card in the map. The growth type has to match that of
    // the balance rows.
    CardRef AddCard(int64_t id, int16_t card, CardGrade grade = CardGrade::C, bool isEquip = false, int score = 0) {
        auto newCard = std::make_shared<Card>(CardEntity{.objectId = id,
                                                         .card = card,
                                                         .grade = grade,
                                                         .level = 1,
                                                         .score = score,
                                                         .isEquip = isEquip,
                                                         .growthType = 1});
        cards.Put(newCard);
        return newCard;
    }
    CardMap cards;
};

}
