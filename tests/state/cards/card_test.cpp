/*
 * Checks single cards, card maps, units and timed events, mostly against the small tables of
 * CardsTest. The events have a fixture of their own, because they depend on the server's time,
 * which SetTime replaces with a chosen second.
 */
#include "cards_test.h"
#include "native/platform_clock.h"
#include "state/cards/unit.h"

namespace velmorine {

TEST_F(CardsTest, PreviewDoesNotChangeCard) {
    const CardRef card = AddCard(1, 12), preview = card->Copy();
    // Material of level 1 is worth 60, PERFECT adds half of it, and the shared member adds 10%.
    // The sum of 96 stays just below the 100 needed for level 2.
    preview->AddExp(*AddCard(2, 22), CardIntensifyType::PERFECT);  // a card of the same member
    EXPECT_EQ(preview->AccrueExp(), 60 + 30 + 6);
    EXPECT_EQ(preview->Level(), 1);
    // A card of another member adds the plain 60: 96 + 60 = 156, which is level 2 with 56 left
    // over. MaxExp is 0 since no level follows.
    preview->AddExp(*AddCard(3, 13), CardIntensifyType::GOOD);
    EXPECT_EQ(preview->Level(), 2);
    EXPECT_TRUE(preview->IsMaxLevel());
    EXPECT_EQ(preview->Exp(), 56);
    EXPECT_EQ(preview->MaxExp(), 0);
    EXPECT_EQ(preview->Score(), 8);
    EXPECT_EQ(card->Level(), 1);
    EXPECT_EQ(card->AccrueExp(), 0);
}

TEST_F(CardsTest, ToleratesMissingTableRows) {
    // 777 has no row in the card table. Lookups then yield 0, false or empty text, and the card
    // can't gain a level.
    const CardRef card = AddCard(1, 777, CardGrade::B), knownCard = AddCard(2, 12);
    EXPECT_EQ(card->MaxLevel() + card->MaterialExp() + card->SellPrice() + card->Exp(), 0);
    EXPECT_FALSE(card->IsMaxLevel() || card->IsSign() || card->IsSameCard(*knownCard) || knownCard->IsSameCard(*card));
    EXPECT_EQ(card->AlbumName() + card->ArtistName() + card->CardName(), "");
    card->AddExp(*knownCard, CardIntensifyType::GOOD);
    card->SetSpecialEffectEnable(true), card->Preload("", true);
    EXPECT_EQ(card->Level(), 1);
}

TEST_F(CardsTest, EffectsDependOnGrade) {
    Read<SpecialEffect>(
        R"({"code":1,"type":0,"s":5,"c":2},{"code":2,"type":1,"s":9,"item":" 5 , 7"},{"code":3,"s":6})");
    SpecialEffectWrapper::Open();
    Read<CardData>(R"({"code":1,"specialEffectID0":1,"specialEffectID2":2},
                      {"code":2,"specialEffectID0":1,"specialEffectID1":3,"specialEffectID2":8})");
    CardDataWrapper::Open();
    EXPECT_EQ(CardDataWrapper::GetData(1)->SpecialEffect().size(), 2);
    EXPECT_EQ(SpecialEffectWrapper::GetData(2)->Item(), (std::vector{ItemCategory(5), ItemCategory(7)}));
    // The power depends on the grade, and effects aren't added up: card 2 at S yields 6, not 5 +
    // 6. The 9 of card 1's second effect, which has another type, isn't used.
    const std::tuple<int, CardGrade, float> cases[] = {
        {1, CardGrade::C, 2}, {1, CardGrade::S, 5}, {2, CardGrade::S, 6}, {2, CardGrade::N, 0}};
    for (auto& [code, grade, power] : cases) {
        const CardRef card = AddCard(1, code, grade);
        card->SetSpecialEffectEnable(true);
        EXPECT_EQ(card->Entity.specialEffectPower, power) << code;
        card->SetSpecialEffectEnable(false);
        EXPECT_EQ(card->Entity.specialEffectPower, 0);
    }
    SpecialEffectWrapper::Close();
}

TEST_F(CardsTest, PremiumPackCanFirstShowLowerGrade) {
    // The row of S has a rareRate of 100, so the step down to A is certain, while the row of C has
    // no rate.
    EXPECT_EQ(CardGradeDataWrapper::CheckRare(CardGrade::S), CardGrade::A);
    EXPECT_EQ(CardGradeDataWrapper::CheckRare(CardGrade::C), CardGrade::C);
    EXPECT_EQ(CardGradeDataWrapper::CheckRare(CardGrade::R), CardGrade::R) << "this grade has no row";
}

TEST_F(CardsTest, CardMapKeepsOrder) {
    for (int id = 1; id <= 4; ++id) AddCard(id, 12);
    cards.Remove(2), cards.Remove(9);
    // Id 1 is still present, so its card is replaced in place. Id 2 was removed and goes to the
    // end.
    AddCard(1, 13), AddCard(2, 14);
    std::string text;
    for (auto& card : cards) text += fmt::format("{}:{} ", card->ObjectId(), card->Code());
    EXPECT_EQ(text, "1:13 3:12 4:12 2:14 ");
    // Lookups must still match after removals and replacements.
    for (int id = 1; id <= 4; ++id) EXPECT_EQ(cards.Find(id)->ObjectId(), id);
}

TEST_F(CardsTest, UnitsAddUpScoresOfCards) {
    AddCard(1, 12)->Entity.totalExtScore = 3;
    AddCard(2, 13, CardGrade::C, false, 10);
    // Card 2 is named twice and 77 isn't owned, so slots 1 and 3 stay empty and the power is 10 +
    // 3 = 13.
    Unit unit({.objectId = 4, .cardID0 = 2, .cardID1 = 77, .cardID3 = 2, .cardID4 = 1}, cards);
    EXPECT_EQ(unit.Power, 13);
    EXPECT_FALSE(unit.cards[1] || unit.cards[3]);
    Unit editedUnit = unit;
    // UpdateStatus brings Power up to date after a slot is changed directly. The unit that was
    // copied keeps its own slots.
    editedUnit.cards[0] = nullptr, editedUnit.UpdateStatus();
    EXPECT_EQ(editedUnit.Power, 3);
    EXPECT_EQ(editedUnit.ToEntity().cardID0, 0);
    EXPECT_EQ(unit.ToEntity().cardID0, 2);
    EXPECT_EQ(unit.ToEntity().cardID1, 0);
}

// Events that enable the special effects of certain cards. `SetTime` sets the server's clock, in seconds.
struct EventsTest : FreshDevice {
    EventsTest() {
        // A fixed device clock keeps time from passing between SetTime and the checks.
        PlatformClock::now = [] { return 0; };
        Open(*ReadRows<SpecialEffectEventData>("a test", R"([
            {"code":1,"startAt":10000,"endAt":20000,"musicID":"1, 2","cardID":"5"},{"code":2,"endAt":15000,"cardID":"6"}])"));
        Events::Open();
    }
    ~EventsTest() override {
        Events::Close();
        TimeControl::Close(), TimeControl::RequestServerTime = nullptr;
        PlatformClock::now = realClock;
    }
    static void SetTime(int seconds) {
        // The stub replies at once and in milliseconds, the unit of startAt and endAt, so 11
        // becomes 11000.
        TimeControl::RequestServerTime = [=](bool, TimeControl::Reply reply) { reply(seconds * 1000); };
        TimeControl::Refresh({}, false), TimeControl::Update();
    }
    using Events = SpecialEffectEventDataWrapper;
    // Initialized before the constructor's body replaces the clock, so the destructor can restore
    // it.
    const std::function<double()> realClock = PlatformClock::now;
};

TEST_F(EventsTest, StrengthenCardsForLimitedTime) {
    EXPECT_TRUE(Events::IsInventoryEventCard(6)) << "the server's time isn't known yet";
    EXPECT_FALSE(Events::IsEventMusic(1));
    // Both limits are exclusive: the first event runs after 10 s and before 20 s. The second has
    // no start and is over at 15 s.
    const std::tuple<int, bool, bool> cases[] = {
        {10, false, true}, {11, true, true}, {15, true, false}, {19, true, false}, {20, false, false}};
    for (auto& [seconds, isFirst, isSecond] : cases) {
        SetTime(seconds);
        EXPECT_EQ(Events::IsEventMusic(2), isFirst) << seconds;
        EXPECT_EQ(Events::IsEventCard(2, 5), isFirst) << seconds;
        EXPECT_EQ(Events::IsInventoryEventCard(6), isSecond) << seconds;
        EXPECT_FALSE(Events::IsEventCard(2, 6)) << "this card belongs to another event";
    }
    // The list is updated at 9 s, with event 1 waiting and event 2 open. By 16 s, event 1 has
    // opened and event 2 has ended, so both checks report a change.
    SetTime(9), Events::UpdateEventList();
    EXPECT_FALSE(Events::IsUpdateOpenEventList() || Events::IsUpdateWaitingEventList());
    SetTime(16);
    EXPECT_TRUE(Events::IsUpdateOpenEventList() && Events::IsUpdateWaitingEventList());
}

}
