/*
 * Tests the card inventory against a scripted game server: a test queues replies with Answer,
 * calls an Inventory method, waits with ValueOf and then checks cards, units, points and the
 * requests that were sent. Replies are used in the order in which they were queued. LoadInventory
 * builds the starting state and throws away its own requests, so that later checks see just the
 * calls under test. Inventory, user and card book are static and outlive a test, so the fixture
 * closes them.
 */
#include "cards_test.h"
#include "foundation/event/broadcast_tunnel.h"
#include "masterdata/player/user_control.h"
#include "network/game_server.h"
#include "state/cards/card_book_control.h"
#include "state/cards/inventory_control.h"

#include <ranges>

namespace velmorine {

using Inventory = InventoryControl;

// A player with 5000 rhythm points. Each test chooses the cards and units that the server returns.
struct InventoryTest : GameServerTest {
    // CardsTest is a fixture too, and its test body is pure virtual. The empty override lets it be
    // a plain member beside GameServerTest.
    struct Tables : CardsTest {
        void TestBody() override {}
    } tables;

    InventoryTest() {
        Tables::Read<CardBalanceData>(R"({"code":1,"growthType":1,"level":1,"materialPrice":1000,"sellPrice":70},
            {"code":2,"growthType":1,"level":2,"materialPrice":1000,"sellPrice":90})");
        CardBalanceDataWrapper::Open();
        network::Player player;
        // 500 paid and 4500 free points make the 5000. Both parts are set because spending takes
        // the paid ones first.
        player.objectId = 8, player.rhythmPoint = 500, player.freeRhythmPoint = 4500;
        UserControl::Open(player);
    }
    ~InventoryTest() override {
        Inventory::Close(), UserControl::Close(), CardBookControl::Close();
        network::DisposeMap::DisposeAll();
    }

    // Converts a list of cards, written as "id:card" or "id:card:score", to JSON. A trailing E puts a card into its
    // album's team.
    static std::string Cards(std::string_view text) {
        std::string json;
        for (const auto word : text | std::views::split(' ')) {
            // The copy gives sscanf the terminating null that a split part lacks. Fields that are
            // missing keep their defaults, and reading stops at the E: "2:11E" gives id 2, card 11
            // and score 1.
            const std::string card(word.begin(), word.end());
            int id = 0, code = 0, score = 1;
            std::sscanf(card.c_str(), "%d:%d:%d", &id, &code, &score);
            json += fmt::format(
                R"({}{{"objectID":{},"cardID":{},"grade":0,"level":1,"score":{},"growthType":1,"isEquip":{}}})",
                json.empty() ? "" : ",", id, code, score, card.ends_with('E'));
        }
        return "[" + json + "]";
    }
    void LoadInventory(std::string_view cards, const std::string& units = "") {
        Answer(1000, Cards(cards)), Answer(1000, "[" + units + "]");
        EXPECT_EQ(ValueOf(Inventory::GetCardList(8)), 1000);
        Inventory::Open();
        TakeRequests();
    }
    static CardRef Card(int64_t id) { return Inventory::GetCard(id); }
    // Puts "! " before the ids if the inventory as a whole is marked, because that mark and those
    // of the cards are cleared separately.
    static std::string NewCardIds() {
        std::string ids = Inventory::IsNewMark() ? "! " : "";
        for (auto& card : Inventory::CardMap)
            if (card->IsNew) ids += std::to_string(card->ObjectId()) + " ";
        return ids;
    }
};

TEST_F(InventoryTest, MarksNewCards) {
    LoadInventory("1:10 2:11");
    EXPECT_EQ(NewCardIds(), "! 1 2 ");
    Inventory::CardSaveSync();
    EXPECT_EQ(NewCardIds(), "1 2 ") << "still marked on the inventory screen";
    Inventory::HideNewMark();
    std::string notifications;
    const auto subscription =
        UpdateTunnel::Add("com.corvanthel.inventory.card.get", [&](auto&) { notifications += "get "; });
    const auto updatedCard = std::make_shared<velmorine::Card>(CardEntity{.objectId = 2, .card = 11, .level = 2});
    // Held from before the update to show that AddCardList changes the existing object instead of
    // replacing it. Its level goes from 1 to 2, and the null entry in the list is skipped.
    const CardRef originalCard = Card(2);
    Inventory::AddCardList({std::make_shared<velmorine::Card>(CardEntity{.objectId = 3}), updatedCard, nullptr});
    EXPECT_EQ(notifications, "get ");
    EXPECT_EQ(NewCardIds(), "! 2 3 ");
    EXPECT_EQ(Card(2), originalCard) << "teams and units still refer to the same card";
    EXPECT_EQ(originalCard->Level(), 2);
    Inventory::HideNewMark(), Inventory::CheckNewMark();
    // Cards 1 and 2 were there when CardSaveSync ran and 3 came later, so CheckNewMark marks 3
    // alone.
    EXPECT_EQ(NewCardIds(), "! 3 ");
    EXPECT_EQ(Inventory::GetBestCard(), originalCard);
}

TEST_F(InventoryTest, LevelUpConsumesMaterialsAndPoints) {
    LoadInventory("1:10 2:11E 3:12E 4:13 5:14", R"({"objectID":50,"unitNo":0,"cardID0":1})");
    Album& team = *Inventory::GetAlbum(1);
    std::string cardCounts;
    // Counts the cards inside the handler, so "4 3 " proves that each material is already gone
    // when its notice is sent.
    const auto subscription = UpdateTunnel::Add("com.corvanthel.inventory.card.remove", [&](auto&) {
        cardCounts += std::to_string(Inventory::CardCount()) + " ";
    });
    Inventory::DiscountEventValue = 30;
    Answer(
        1000,
        R"({"intensifyResult":[0,2],"card":{"objectID":1,"cardID":10,"grade":0,"level":2,"score":9,"growthType":1}})");
    auto answer = Inventory::Intensify(Card(1), {Card(2), nullptr, Card(4)});
    while (!answer.await_ready()) Run(1);
    const auto reply = answer.await_resume();
    EXPECT_EQ(reply.code, 1000);
    EXPECT_EQ(reply.result, (std::vector{0, 2}));
    // The null material is left out, the ids travel as JSON text inside the list, and the discount
    // is sent along.
    EXPECT_NE(TakeRequests().at(0).text.find(R"([1,"[2,4]",0,30])"), std::string::npos);
    EXPECT_EQ(cardCounts, "4 3 ");
    EXPECT_FALSE(team.Cards[1]) << "the card was in the team";
    EXPECT_TRUE(team.Cards[2]);
    // At 30 percent off, a material costs 700 instead of 1000. The 500 paid points go first and
    // then 900 free ones, so 3600 free points remain.
    EXPECT_EQ(UserControl::RhythmPoint(), 5000 - 2 * 700);
    EXPECT_EQ(UserControl::PaidRhythmPoint(), 0);
    EXPECT_EQ(Card(1)->Level(), 2);
    EXPECT_EQ(Inventory::SelectedUnit()->Power, 9);
    EXPECT_NE(log.lines.find("04_inventory 01_levelup   Quantity=2"), std::string::npos) << log.lines;

    // The reply carries no points. The price comes from the table: two cards of level 1 add 2 * 70
    // to the 3600 free points.
    Answer(1000, "{}");
    EXPECT_EQ(ValueOf(Inventory::Sell({Card(3), Card(5)})), 1000);
    EXPECT_EQ(Inventory::CardCount(), 1);
    EXPECT_FALSE(team.Cards[2]);
    EXPECT_EQ(UserControl::FreeRhythmPoint(), 3600 + 2 * 70);
}

TEST_F(InventoryTest, KeepsAcceptedChangesIfNextRequestFails) {
    LoadInventory("1:777 2:777");  // the tables don't contain this card
    Answer(1000, R"({"card":{"objectID":1,"cardID":777,"grade":3,"level":1,"growthType":1}})");
    Answer(R"({"code":-7000})");  // the card can't be added to the card book
    EXPECT_EQ(ValueOf(Inventory::Upgrade(Card(1), Card(2))), 1000);
    EXPECT_EQ(Card(1)->Grade(), CardGrade::S);
    EXPECT_TRUE(Card(1)->IsNew);
    EXPECT_FALSE(Card(2));
    // Gives the card book request that follows the upgrade time to finish. Its failure doesn't
    // change the 1000 or undo the upgrade.
    Run();
    EXPECT_EQ(TakeMethods(), "upgrade regist ");
    Answer(1000, "{}");
    EXPECT_EQ(ValueOf(Inventory::Equip(Card(1))), 1000);
    EXPECT_TRUE(Card(1)->IsEquip());
}

TEST_F(InventoryTest, RejectedRequestsChangeNothing) {
    LoadInventory("1:10 2:11");
    const auto getRejectedResult = [&](velmorine::Answer<int> answer) {
        Answer(R"({"code":-7016})");
        return ValueOf(std::move(answer));
    };
    const CardRef card = Card(1), otherCard = Card(2);
    EXPECT_EQ(getRejectedResult(Inventory::Upgrade(card, otherCard)), -7016);
    EXPECT_EQ(getRejectedResult(Inventory::Sell({card})), -7016);
    EXPECT_EQ(getRejectedResult(Inventory::Equip(card)), -7016);
    EXPECT_EQ(getRejectedResult(Inventory::Lock(card)), -7016);
    EXPECT_EQ(Inventory::CardCount(), 2);
    EXPECT_EQ(UserControl::RhythmPoint(), 5000);
    EXPECT_FALSE(card->IsEquip() || card->IsLock());
    TakeRequests();
    // These calls have nothing to work on: no cards, a null card or no material. They fail with
    // -7000 themselves, and the empty request list below shows that the server isn't asked.
    for (auto answer : {Inventory::Sell({}), Inventory::MulitEquip({nullptr}), Inventory::Upgrade(card, nullptr)})
        EXPECT_EQ(ValueOf(answer), -7000);
    EXPECT_EQ(Inventory::Intensify(card, {}).await_resume().code, -7000);
    EXPECT_TRUE(TakeRequests().empty());

    // A failed load, unlike the refusals above, leaves the inventory closed and without a selected
    // unit or album.
    Answer(R"({"code":-7000})");
    EXPECT_EQ(ValueOf(Inventory::GetCardList(8)), -7000);
    EXPECT_FALSE(Inventory::IsOpened);
    EXPECT_FALSE(Inventory::SelectedUnit() || Inventory::SelectedAlbum());
}

TEST_F(InventoryTest, KeepsEditedUnitsUntilTheyAreSaved) {
    LoadInventory("1:10:1 2:20:9 3:11:5 4:21:5 5:12:0 6:90:7", R"({"objectID":51,"unitNo":1,"cardID0":1},
        {"objectID":50,"unitNo":0,"cardID1":2,"cardID2":99})");
    // Units are ordered by unitNo, not by arrival: 50 has number 0 and comes first.
    EXPECT_EQ(Inventory::SelectedUnit()->ObjectId(), 50);
    Inventory::SelectUnitIndex(1);
    EXPECT_EQ(Inventory::SelectedUnitCode(), 51);
    EXPECT_FALSE(Inventory::IsUpdateUnit(0) || Inventory::IsUpdateUnit(7));

    Inventory::AutoEquip(50, Inventory::AnyAttribute);  // the best card of each member, except cards without any stats
    const Unit& unit = Inventory::DisplayUnitList[0];
    // Card 2 beats 1 by 9 to 1, 3 is taken at a tie of 5 with 4, and 5 is left out for its score
    // of 0. The power is 9 + 5 = 14.
    EXPECT_EQ(GetObjectIdList({unit.cards.begin(), unit.cards.end()}), (std::vector<int64_t>{2, 3}));
    EXPECT_EQ(unit.Power, 14);
    EXPECT_TRUE(Inventory::IsUpdateUnit(0) && Inventory::IsEquipAllUnit(*Card(3)) && !Inventory::IsEquipCard(*Card(3)));

    Answer(R"({"code":-7000})");
    EXPECT_EQ(ValueOf(Inventory::SetCardList(50)), -7000);
    // The failed save keeps the edit, so that it can be sent again.
    EXPECT_TRUE(Inventory::IsUpdateUnit(0));
    TakeRequests(), Answer(1000, "{}");
    EXPECT_EQ(ValueOf(Inventory::SetCardList(50)), 1000);
    const std::string request = TakeRequests().at(0).text;
    // The request holds the unchanged unit 51 too, as JSON text inside JSON, hence the
    // backslashes. The empty place is sent as 0.
    for (const char* part : {R"(\"cardID0\":2,\"cardID1\":3,\"cardID2\":0)", R"(\"unitNo\":1,\"cardID0\":1)"})
        EXPECT_NE(request.find(part), std::string::npos) << request;
    Inventory::clearUnit(0);
    EXPECT_FALSE(Inventory::CanClearUnit(0));
    // Copies the saved units over the edited ones and so brings back the cleared unit.
    Inventory::UpdateDisplayUnitList();
    EXPECT_TRUE(Inventory::CanClearUnit(0) && !Inventory::IsUpdateUnit(0));
    // A stored selection that matches no unit falls back to the first.
    Preferences::SetText("inven_selected_unit", "gone");
    EXPECT_EQ(Inventory::SelectedUnitIndex(), 0);

    Inventory::CreateUnits();
    EXPECT_EQ(Inventory::UnitCount(), 2) << "the server has sent no other list";
    network::Storage<int64_t, UnitEntity>::Open({{.objectId = 60, .cardID0 = 3}}, "Account");
    Inventory::CreateUnits();
    EXPECT_EQ(Inventory::UnitCount(), 1);
    EXPECT_EQ(Inventory::SelectedUnit()->Power, 5);
}

}
