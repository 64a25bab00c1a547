/*
 * Drives the card inventory through its real scene and buttons and compares the result with the
 * state in InventoryControl. The fixture starts the game up to the title, and each test then
 * enters the inventory in a chosen state. Buttons are pressed by name, and time must run
 * afterwards, because the scene and the server need it to react. Requests sent directly with Ask
 * leave the game's own state outdated, as if another device had made the change.
 */
#include "app/game_test.h"
#include "host/canvas/list.h"
#include "masterdata/player/ask.h"
#include "network/client.h"
#include "network/command/cards.h"
#include "screens/lobby/lobby_scene.h"
#include "state/cards/card_choice.h"
#include "state/stage/direct_song_start.h"
#include "support/loopback_server.h"
#include "support/patient_client.h"

namespace velmorine {
namespace {

using State = InventoryState;
using Inventory = InventoryControl;

// A proxy between the game and its server. It forwards all requests, but always responds with an error.
struct LossyProxy : LoopbackServer {
    LossyProxy() {
        const size_t path = endpoint.find('/', endpoint.find("//") + 2);
        // The handler outlives this constructor, so it copies path, but it reads endpoint through
        // this.
        server.Post("/api", [=, this](const httplib::Request& request, httplib::Response& response) {
            httplib::Headers headers;
            // The forwarding client sets these three headers itself for the new request.
            for (auto& [name, value] : request.headers)
                if (name != "Host" && name != "Content-Length" && name != "Content-Type") headers.emplace(name, value);
            // The server's answer is dropped. The request may have been carried out, although the
            // game sees a 503.
            PatientClient(endpoint.substr(0, path)).Post(endpoint.substr(path), headers, request.body, "text/plain");
            response.status = 503;
        });
        Start();
        Client::endpoint = Url("/api");
    }
    // Restores the address and stops serving in the destructor's body, while the endpoint member
    // that the handler reads still exists.
    ~LossyProxy() { Client::endpoint = endpoint, Stop(); }
    // Initialized before the constructor's body runs, so it keeps the server's address from before
    // Client::endpoint is redirected to the proxy.
    const std::string endpoint = Client::endpoint;
};

// A player with many cards, who changes units and teams.
struct UnitsTest : GameTest {
    UnitsTest() {
        servers.reset(), servers.emplace(true);
        LobbyScene::opensPopups = false;
        Startup::Load();
        // An ASSERT would return from the function, which a constructor can't do.
        EXPECT_TRUE(ReachesTitle()) << log.lines;
    }
    // The flag is static and would otherwise stay off for later tests.
    ~UnitsTest() override { LobbyScene::opensPopups = true; }

    // State and card are set before the scene opens. The default empty card also clears one left
    // by an earlier call. Waiting until no scene instance exists keeps the previous scene from
    // being taken for the new one.
    bool Enters(State state, const CardRef& card = {}) {
        Inventory::SetInventoryStateType(state);
        Inventory::ForceSelectCard = card;
        SceneControl::OpenScene(SCENE_TYPE::Inventory);
        const bool isOpen = Until([] { return !SceneControl::SceneInstance(); }) && Reaches(SCENE_TYPE::Inventory);
        player.Run(1);
        return isOpen;
    }
    static State CurrentState() { return State(SceneControl::SceneInstance()->State()); }
    // With 0 seconds, the caller waits for the effect itself, usually with Until.
    void Press(const char* name, double seconds = 0.5) {
        EXPECT_TRUE(player.Press(name)) << name;
        player.Run(seconds);
    }
    host::SceneObject* FindCell(const char* view, int index) {
        return player.scene.root.Find(view)->Find("scroller")->Get<host::List>()->FindCell(index);
    }
    void Touch(host::SceneObject* cell, double seconds = 0) {
        ASSERT_TRUE(cell);
        // Buttons are pressed by name, so the cell gets a distinct name for the moment of the
        // press and its old one right afterwards.
        const std::string name = std::exchange(cell->name, "touched");
        EXPECT_TRUE(player.Press("touched", seconds));
        cell->name = name;
        player.Run(0.5);
    }
    void TouchCard(int index) { Touch(FindCell("collectView", index)); }
    // Slots are the children of the first child in the selected unit's cell. A long press, such as
    // 0.8 seconds, opens the card's info instead of the card selection.
    void TouchSlot(int slot, double seconds = 0) {
        const auto& row = FindCell("mainView", Inventory::SelectedUnitIndex())->children().at(0);
        Touch(row->children().at(size_t(slot)).get(), seconds);
    }
    void Back() { GoBack(), player.Run(0.5); }
    void SaveScreenshot(const char* name) { player.Run(0.5), player.SaveScreenshot(name); }
};

}

TEST_F(UnitsTest, UnitIsFilledManuallyAndAutomatically) {
    ASSERT_TRUE(Enters(State::Unit)) << log.lines;
    SaveScreenshot("unit_1_full");
    // Returns a fresh copy on each call, so every check sees the unit as it is then.
    const auto getUnit = [] { return *Inventory::SelectedUnit(); };
    Press("clearButton");
    EXPECT_TRUE(getUnit().IsEmpty());
    SaveScreenshot("unit_2_empty");
    TouchSlot(1);
    ASSERT_EQ(CurrentState(), State::CardSelect);
    // The list has the same order as the cells in collectView, so index 0 here is the card that
    // TouchCard(0) touches.
    const CardList offeredCards = CardChoice::GetSelectableCards(State::CardSelect, {}, 1);
    TouchCard(2), TouchCard(0);  // the second card replaces the first
    EXPECT_TRUE(offeredCards[0]->IsMaterial && !offeredCards[2]->IsMaterial);
    SaveScreenshot("unit_3_choice");
    Press("okButton");
    ASSERT_EQ(CurrentState(), State::Unit);
    EXPECT_EQ(getUnit().cards[1], offeredCards[0]);
    SaveScreenshot("unit_4_one");
    // With a card in slot 1, slot 0 must not offer any copy of that card.
    TouchSlot(0);
    for (const CardRef& card : CardChoice::GetSelectableCards(State::CardSelect, {}, 0))
        EXPECT_FALSE(card->IsSameCard(*offeredCards[0]));
    Back();
    TouchSlot(1, 0.8);
    EXPECT_EQ(CurrentState(), State::Info);
    Back();
    EXPECT_EQ(CurrentState(), State::Unit);

    Press("autoButton", 1), Press("attributesToggles[2]");
    SaveScreenshot("unit_5_ask");
    Press("btnOk", 1);
    EXPECT_EQ(std::ranges::count(getUnit().cards, nullptr), 0);
    EXPECT_EQ(getUnit().cards[0]->Attribute(), 1);
    // Unit 0 counts as changed until the server has accepted the save, which the wait below relies
    // on.
    EXPECT_TRUE(Inventory::IsUpdateUnit(0));
    Press("okButton", 0);
    ASSERT_TRUE(Until([] { return !Inventory::IsUpdateUnit(0); })) << log.lines;
    SaveScreenshot("unit_6_saved");

    // A unit can't be saved with a card that was sold on another device. The game removes the card.
    const CardRef soldCard = CardChoice::GetSelectableCards(State::Sell, {}).front();
    Inventory::SetUnitCard(1, 0, soldCard);
    Press("OnRight", 1);
    EXPECT_EQ(Inventory::SelectedUnitIndex(), 1);
    SaveScreenshot("unit_7_next");
    // Sells the card behind the game's back. The empty callback leaves the inventory unchanged, so
    // unit 1 still holds the card when it is saved.
    EXPECT_EQ(ValueOf(Ask(CardInventoryCommand::sell({soldCard->ObjectId()}), [] {})), ResponseCode::OK);
    Press("okButton", 0);
    ASSERT_TRUE(Until([&] { return IsVisible("btnOk"); })) << log.lines;
    SaveScreenshot("unit_8_lost");
    Press("btnOk", 0);
    EXPECT_TRUE(Until([&] { return getUnit().IsEmpty(); }));
    player.Run(0.5);
    // Drops what the failed save logged, so that the last check of this test covers the later
    // steps.
    log.lines.clear();

    Press("OnLeft", 1);
    EXPECT_EQ(Inventory::SelectedUnitIndex(), 0);
    Press("listButton", 1);
    EXPECT_EQ(Popup::Focused()->object().Find("themeName")->Get<host::Text>()->text, "First Stage");
    SaveScreenshot("unit_9_themes");
    Press("btnOk", 1);

    // Remembers the unit before the card list is loaded again, to check that the reload keeps the
    // card in this slot.
    const auto savedUnit = getUnit().ToEntity();
    EXPECT_EQ(ValueOf(Inventory::GetCardList(UserControl::ObjectId())), ResponseCode::OK);
    Inventory::Open();
    EXPECT_EQ(getUnit().ToEntity().cardID4, savedUnit.cardID4);
    DirectSongStart::Start(1, Difficult::EASY);
    ASSERT_TRUE(Reaches(SCENE_TYPE::Ingame)) << log.lines;
    EXPECT_EQ(LoggedErrors(), "");
}

TEST_F(UnitsTest, CardIsLockedAndAddedToTeam) {
    CardRef card, otherCopy;  // two copies of the same card
    // Takes the first pair that fits; once card is set, the remaining passes change nothing. The
    // card must start unlocked and outside the team, because the steps below switch both on and
    // off.
    for (const CardRef& first : Inventory::CardMap)
        for (const CardRef& second : Inventory::CardMap)
            if (!card && first != second && first->Code() == second->Code() && !first->IsLock() &&
                !Inventory::IsEquipAllUnit(*first) && !first->IsEquip() && !second->IsEquip())
                card = first, otherCopy = second;
    ASSERT_TRUE(card);
    ASSERT_TRUE(Enters(State::Info, card)) << log.lines;
    Press("lockButton", 0);
    ASSERT_TRUE(Until([&] { return card->IsLock(); })) << log.lines;
    SaveScreenshot("info_1_locked");
    Press("lockButton", 0);
    ASSERT_TRUE(Until([&] { return !card->IsLock(); }));
    player.Run(0.5);

    Press("equipButton", 0);
    ASSERT_TRUE(Until([&] { return card->IsEquip(); })) << log.lines;
    SaveScreenshot("info_2_team");
    Press("unequipButton", 0);
    ASSERT_TRUE(Until([&] { return !card->IsEquip(); }));
    player.Run(0.5);

    // The album team already has another card, and the server's response is lost. The game retries the request, but the
    // server carries it out only once.
    EXPECT_EQ(ValueOf(Inventory::Equip(otherCopy)), ResponseCode::OK);
    Press("equipButton", 1);
    SaveScreenshot("equip_1_ask");
    {
        // The proxy lives only in this block. The first request reaches the server through it but
        // gets a 503, and the retry after the block goes straight to the server.
        const LossyProxy proxy;
        Press("btnEquip", 0);
        ASSERT_TRUE(Until([&] { return IsVisible("btnOk"); })) << log.lines;
        SaveScreenshot("equip_2_no_answer");
    }
    Press("btnOk", 0);
    ASSERT_TRUE(Until([&] { return card->IsEquip(); })) << log.lines;
    player.Run(1);
    EXPECT_FALSE(otherCopy->IsEquip());
    EXPECT_EQ(Popup::OpenCount(), 0);

    // The server rejects the request, because the card joined the team on another device. Later, the card is also sold
    // there.
    Inventory::GetAlbum(card->AlbumCode())->EquipCard(otherCopy);
    // Two presses leave the lock as it was.
    Press("lockButton"), Press("lockButton");
    Press("equipButton", 1), Press("btnEquip", 0);
    ASSERT_TRUE(Until([&] { return IsVisible("btnOk"); })) << log.lines;
    SaveScreenshot("equip_3_refused");
    Press("btnOk", 1);
    EXPECT_EQ(Popup::OpenCount(), 0);
    EXPECT_FALSE(card->IsEquip());
    // The game still shows the card, so the next press asks the server to lock a card that no
    // longer exists there.
    EXPECT_EQ(ValueOf(Ask(CardInventoryCommand::sell({card->ObjectId()}), [] {})), ResponseCode::OK);
    Press("lockButton", 0);
    ASSERT_TRUE(Until([&] { return IsVisible("btnOk"); })) << log.lines;
    SaveScreenshot("info_3_gone");
    Press("btnOk", 0);
    EXPECT_TRUE(Until([&] { return !Inventory::GetCard(card->ObjectId()); }));
    SaveScreenshot("info_4_none");
    EXPECT_EQ(Popup::OpenCount(), 0);
}

}
