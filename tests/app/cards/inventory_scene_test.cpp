/*
 * Walks through the views of the inventory by button, link and back key, and checks after each
 * step which view the scene is in. The scene's state number tells the current view, so it can be
 * read only while a scene instance exists; the helpers that change scenes therefore wait for the
 * new one. Views opened from one another form a history that the back key undoes step by step, and
 * several tests check when this history is kept and when it is dropped. Further tests change a
 * unit, buy space and filter the list, and compare the screen with the control classes.
 */
#include "app/events/events_test.h"
#include "masterdata/player/user_control.h"
#include "native/sound/mina_audio.h"
#include "screens/cards/inventory/inven_collect_view.h"
#include "shared_ui/links/uri_execute_control.h"
#include "state/cards/card_choice.h"
#include "state/store/inven_expansions.h"
#include "state/store/store_control.h"
#include "wire/response_code.h"

namespace velmorine {
namespace {

using State = InventoryState;
using Inventory = InventoryControl;

// A player with many cards, on a day without level-up events.
struct InventorySceneTest : EventsTest {
    InventorySceneTest() : EventsTest(true) {}

    // Waits until the old scene is gone before waiting for the new one. Otherwise a scene of the
    // same type that is about to close could be taken for the one just opened.
    bool Enters(SCENE_TYPE scene) {
        SceneControl::OpenScene(scene);
        return Until([] { return !SceneControl::SceneInstance(); }) && Reaches(scene);
    }
    static State CurrentState() { return State(SceneControl::SceneInstance()->State()); }
    // The delay lets the view settle. Tests pass 0 when the press changes the scene or when the
    // next step does its own waiting.
    void Press(const char* name, double seconds = 0.4) {
        EXPECT_TRUE(player.Press(name)) << name;
        player.Run(seconds);
    }
    void Back() { GoBack(), player.Run(0.4); }
    bool OpensLink(const std::string& link) {
        UriExecuteControl::OpenUri(link);
        return Until([] { return !SceneControl::SceneInstance(); }) && Reaches(SCENE_TYPE::Inventory);
    }

    host::List& List() { return *player.scene.root.Find("collectView")->Find("scroller")->Get<host::List>(); }
    // The cells of the list share their names, so a cell gets a unique name for the duration of
    // the press and its old one afterwards. If the list has no cell for the index, the helper
    // returns before renaming anything. A short touch selects a card, while the 0.7 seconds used
    // in the tests open its info.
    void Touch(int card, double seconds = 0) {  // `card` is a list index
        host::SceneObject* cell = List().FindCell(card);
        ASSERT_TRUE(cell) << card;
        const std::string name = std::exchange(cell->name, "touched");
        EXPECT_TRUE(player.Press("touched", seconds));
        cell->name = name;
        player.Run(0.4);
    }
    // The selection is a mark on the cards themselves, so it can be counted without looking at the
    // list on the screen.
    int CountSelected() {
        return int(std::ranges::count_if(Inventory::CardMap, [](const CardRef& card) { return card->IsMaterial; }));
    }
};

}

TEST_F(InventorySceneTest, BackKeyReturnsToPreviousView) {
    ASSERT_TRUE(Enters(SCENE_TYPE::Lobby)) << log.lines;
    player.Run(0.5);
    Press("btnInventory");
    ASSERT_TRUE(Reaches(SCENE_TYPE::Inventory)) << log.lines;
    player.Run(0.5);
    EXPECT_EQ(CurrentState(), State::Top);
    player.SaveScreenshot("inventory_top");
    // The views are opened one after another from the top view. Each round must end there with
    // nothing selected, or the next one would start with leftover marks.
    for (auto [button, state] : {std::pair("btnUnit", State::Unit),
                                 {"btnInfo", State::Info},
                                 {"btnLevelup", State::Levelup},
                                 {"btnUpgrade", State::Upgrade},
                                 {"btnSell", State::Sell}}) {
        SCOPED_TRACE(button);
        Press(button);
        EXPECT_EQ(CurrentState(), state);
        if (state != State::Unit) Touch(0);  // the back key must leave the view, not undo this selection
        // The count is read again after the first touch, so the second touch happens only if the
        // list still has a second card.
        if (state != State::Unit && List().count() > 1) Touch(1);
        EXPECT_EQ(CurrentState(), state);
        player.Run(0.5), player.SaveScreenshot("inventory_" + std::string(button));
        Back();
        EXPECT_EQ(CurrentState(), State::Top);
        EXPECT_EQ(CountSelected(), 0);
    }

    // Cards selected for sale are still selected after a visit to another card and its level-up screen.
    Press("btnSell"), Touch(0), Touch(2);
    EXPECT_EQ(CountSelected(), 2);
    // Holding the card opens its info instead of selecting it, so the number of selected cards
    // stays at two.
    Touch(3, 0.7);
    EXPECT_EQ(CurrentState(), State::Info);
    Press("levelupButton");
    EXPECT_EQ(CurrentState(), State::Levelup);
    // The history is now top, sale, info, level-up. Each step back removes one view, and the two
    // cards are still marked when the sale view returns.
    Back();
    EXPECT_EQ(CurrentState(), State::Info);
    Back();
    EXPECT_EQ(CurrentState(), State::Sell);
    EXPECT_EQ(CountSelected(), 2);
    Back();

    Back();
    EXPECT_TRUE(Reaches(SCENE_TYPE::Lobby));
    EXPECT_EQ(LoggedErrors(), "");
}

TEST_F(InventorySceneTest, ReturnsFromCardBookToSameCard) {
    ASSERT_TRUE(Enters(SCENE_TYPE::Lobby) && Enters(SCENE_TYPE::Inventory)) << log.lines;
    const auto openScene = [&](const char* button, SCENE_TYPE scene) {
        // Uses no delay, because the press leaves the scene and Reaches does the waiting.
        Press(button, 0);
        ASSERT_TRUE(Reaches(scene)) << log.lines;
        player.Run(0.5);
    };
    const auto goBack = [&](SCENE_TYPE scene) {
        player.PressKey(host::Key::Escape);
        ASSERT_TRUE(Reaches(scene)) << log.lines;
        player.Run(0.5);
    };
    openScene("btnAlbum", SCENE_TYPE::CardBook), goBack(SCENE_TYPE::Inventory);
    EXPECT_EQ(CurrentState(), State::Top);

    Press("btnSell"), Touch(1, 0.7);
    EXPECT_EQ(CurrentState(), State::Info);
    const auto readCardName = [&] {
        return player.scene.root.Find("infoView")->Find("firstText")->Get<host::Text>()->text;
    };
    // The lambda returns a copy of the text, so this name stays the same while the scenes change
    // and can be compared after the return.
    const std::string card = readCardName();
    EXPECT_NE(card, "");
    openScene("benefitButton", SCENE_TYPE::CardBook), goBack(SCENE_TYPE::Inventory);
    EXPECT_EQ(CurrentState(), State::Info);
    EXPECT_EQ(readCardName(), card);
    // The visit to the card book must also keep the views behind the info: first the sale, then
    // the top view.
    Back();
    EXPECT_EQ(CurrentState(), State::Sell);
    Back();
    EXPECT_EQ(CurrentState(), State::Top);

    // While choosing a card for the unit, the player can visit the card book and then continue.
    const CardRef previousCard = Inventory::SelectedUnit()->cards[0];
    Press("btnUnit"), Press("OnTap"), Touch(1, 0.7);
    openScene("benefitButton", SCENE_TYPE::CardBook), goBack(SCENE_TYPE::Inventory);
    // Leads from the info back to the choice of a card, where another card can still be picked and
    // confirmed for the unit.
    Back();
    EXPECT_EQ(CurrentState(), State::CardSelect);
    Touch(1), Press("okButton");
    EXPECT_EQ(CurrentState(), State::Unit);
    EXPECT_NE(Inventory::SelectedUnit()->cards[0], previousCard);

    // If the player opens another screen from the card book, the inventory forgets its earlier views, so the back key
    // leaves it.
    Press("OnTap"), Touch(1, 0.7);
    openScene("benefitButton", SCENE_TYPE::CardBook);
    ASSERT_TRUE(Enters(SCENE_TYPE::Lobby)) << log.lines;
    // Makes the inventory start at the unit view. If the card selection and info from before were
    // still in the history, the single step back below would not reach the lobby.
    Inventory::SetInventoryStateType(State::Unit);
    ASSERT_TRUE(Enters(SCENE_TYPE::Inventory)) << log.lines;
    player.Run(0.5);
    goBack(SCENE_TYPE::Lobby);
    EXPECT_EQ(LoggedErrors(), "");
}

TEST_F(InventorySceneTest, LinksOpenTheirView) {
    ASSERT_TRUE(Enters(SCENE_TYPE::Lobby)) << log.lines;
    Inventory::DiscountEventValue = 30;  // left over from an event that has ended; the level-up screen must reset it
    // The table pairs the link's type with the expected view, and an empty type stands for the top
    // view. The level-up link comes fourth, so the leftover discount is still set when the first
    // three views open.
    for (auto [type, state] : {std::pair("unit", State::Unit),
                               {"Info", State::Info},
                               {"sell", State::Sell},
                               {"levelup", State::Levelup},
                               {"upgrade", State::Upgrade},
                               {"", State::Top}}) {
        SCOPED_TRACE(type);
        ASSERT_TRUE(OpensLink(std::string("qv://inventory?type=") + type)) << log.lines;
        player.Run(0.3);
        EXPECT_EQ(CurrentState(), state);
        if (state == State::Levelup) EXPECT_EQ(Inventory::DiscountEventValue, 0);
        // A view opened by a link has no earlier view behind it, so one step back leaves the
        // inventory, whichever view it was.
        Back();
        ASSERT_TRUE(Reaches(SCENE_TYPE::Lobby));
        player.Run(0.3);
    }
    EXPECT_EQ(LoggedErrors(), "");
}

TEST_F(InventorySceneTest, ChangesUnitBeforeSong) {
    ASSERT_TRUE(Enters(SCENE_TYPE::Lobby) && Enters(SCENE_TYPE::SelectMusic)) << log.lines;
    player.Run(1);
    // Copied so that the end of the test can show that the chosen song survives the visit to the
    // inventory.
    const int16_t song = GameControl::SelectedMusicCode;
    Press("DecisionButton", 1), Press("OnClick", 0);
    ASSERT_TRUE(Reaches(SCENE_TYPE::Inventory)) << log.lines;
    player.Run(0.5);
    EXPECT_EQ(CurrentState(), State::Unit);
    const CardRef previousCard = Inventory::SelectedUnit()->cards[0];
    Press("OnTap");
    EXPECT_EQ(CurrentState(), State::CardSelect);
    // Only one card can be chosen for a slot, so the second touch moves the mark from one card to
    // the other instead of adding a second.
    Touch(1), Touch(0);
    EXPECT_EQ(CountSelected(), 1);
    player.SaveScreenshot("inventory_select");
    Press("okButton");
    EXPECT_EQ(CurrentState(), State::Unit);
    const CardRef newCard = Inventory::SelectedUnit()->cards[0];
    EXPECT_NE(newCard, previousCard);
    Press("okButton", 0);
    // Waits until the unit no longer counts as changed, so that the player doesn't leave the
    // screen while the change is still pending.
    EXPECT_TRUE(Until([] { return !Inventory::IsUpdateUnit(Inventory::SelectedUnit()->unitNo()); })) << log.lines;
    player.Run(0.5), player.SaveScreenshot("inventory_unit");
    Back();
    ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
    player.Run(1);
    EXPECT_EQ(GameControl::SelectedMusicCode, song);
    EXPECT_TRUE(IsVisible("selectMusicInfo"));
    EXPECT_EQ(Inventory::SelectedUnit()->cards[0], newCard);
    EXPECT_EQ(LoggedErrors(), "");
}

TEST_F(InventorySceneTest, SellsInventoryExpansion) {
    ASSERT_TRUE(Enters(SCENE_TYPE::Inventory)) << log.lines;
    const int capacity = UserControl::CardInvenMaxCount(), rubies = UserControl::Ruby();
    Press("btnInfo"), Press("OnNumber", 1);
    player.SaveScreenshot("inventory_expand");
    Press("buyEmerald", 0);
    // Waits for a change of the capacity, not for a certain value, so a wrong amount shows up in
    // the next check and not as a timeout.
    ASSERT_TRUE(Until([&] { return UserControl::CardInvenMaxCount() != capacity; })) << log.lines;
    EXPECT_EQ(UserControl::CardInvenMaxCount(), capacity + 10);
    EXPECT_LT(UserControl::Ruby(), rubies);
    player.Run(1);
    player.SaveScreenshot("inventory_expand_done");
    Press("btnOk", 1);
    EXPECT_EQ(Popup::OpenCount(), 0);
    // The label ends with the capacity. Starting from 100, it must end with " / 110" after the
    // purchase; the number of cards before the slash is left open.
    const std::string& number = player.scene.root.Find("OnNumber")->Find("number")->Get<host::Text>()->text;
    EXPECT_TRUE(number.ends_with(" / " + std::to_string(capacity + 10))) << number;

    // Each expansion is sold only once, so buying it again must fail.
    const InvenExpansion& soldExpansion = *CardInvenExpandStoreDataWrapper::GetDatas(0).at(1);
    EXPECT_EQ(ValueOf(StoreControl::BuyCardInvenExpand(soldExpansion)), ResponseCode::NOT_AVAILABLE_PRODUCT);
    // Read after the refused purchase and compared with the server's value below, which would
    // reveal a charge that only one side has made.
    const int remainingRubies = UserControl::Ruby();
    EXPECT_TRUE(ValueOf(UserControl::UpdatePlayerInfo()));  // the server must have the same values
    EXPECT_EQ(UserControl::CardInvenMaxCount(), capacity + 10);
    EXPECT_EQ(UserControl::Ruby(), remainingRubies);
}

TEST_F(InventorySceneTest, AppliesFiltersAndSorting) {
    ASSERT_TRUE(Enters(SCENE_TYPE::Inventory)) << log.lines;
    Press("btnInfo");
    // The unfiltered count is the reference: the filters must make the list shorter, and the reset
    // must bring back the same number.
    const int cardCount = List().count();
    Press("btnSortButtonObject", 1);
    // Clears the sounds of earlier touches so that the next call counts just one touch.
    MinaAudio::StopOneshotPlayings();
    Press("baseSortToggleList[1]", 0);
    EXPECT_EQ(MinaAudio::StopOneshotPlayings(), 1) << "each touch plays one sound";
    Press("attributeToggleList[2]"), Press("memberToggleList[3]");
    player.SaveScreenshot("inventory_sort");
    Press("btnOk", 1);
    EXPECT_EQ(CardChoice::BaseSortType(), CardChoice::SortType::E_LEVEL);
    // The index of the toggle becomes the filter value: attribute toggle 2 gives {2} and member
    // toggle 3 gives {3}. The skill was not touched and stays at {0}.
    EXPECT_EQ(CardChoice::FilterOf(CardChoice::FilterCriterion::Attribute), CardChoice::Filter{2});
    EXPECT_EQ(CardChoice::FilterOf(CardChoice::FilterCriterion::Member), CardChoice::Filter{3});
    EXPECT_EQ(CardChoice::FilterOf(CardChoice::FilterCriterion::Skill), CardChoice::Filter{0});
    EXPECT_LT(List().count(), cardCount);
    Press("btnSortButtonObject", 1);
    Press("attributeToggleList[2]"), Press("OnReset");
    Press("btnOk", 1);
    EXPECT_EQ(List().count(), cardCount);
    EXPECT_TRUE(CardChoice::IsGradeAscending());
    // Sends the event to the view directly, which must flip the order from ascending to
    // descending.
    player.scene.root.Find("collectView")->Get<InvenCollectView>()->DoEvent(InvenCollectView::EventType::Grade);
    EXPECT_FALSE(CardChoice::IsGradeAscending());
}

}
