/*
 * Levels up, upgrades and sells cards through the popups of the presenters, and compares the
 * outcome with values read beforehand. A presenter reports its end through a callback that sets
 * two shared flags, and the tests wait for these after the last button. CardChoice supplies the
 * cards: without a card it returns those the operation can start from, and with one it returns
 * those that can be used up for it. Points, experience and grade must be copied before the popup
 * is confirmed, because the operation changes the same card objects in place.
 */
#include "app/events/events_test.h"
#include "masterdata/player/user_control.h"
#include "native/sound/mina_audio.h"
#include "network/call.h"
#include "network/command/cards.h"
#include "shell/presenter/presenter_factory.h"
#include "state/cards/card_screens.h"

namespace velmorine {

using Inventory = InventoryControl;
using Presenter = PresenterFactory::Type;

// A player with many cards, on a day without level-up events.
struct GrowthTest : EventsTest {
    GrowthTest() : EventsTest(true) {}
    // Opens a presenter and waits for its popup, so it suits only presenters that show one. The
    // end flag is cleared first, which allows several calls in one test. The callback holds its
    // own shared pointers and can therefore run even after the fixture has been destroyed.
    void Open(Presenter type, Record param) {
        *isOver = false;
        PresenterFactory::Open(type, std::move(param),
                               [over = isOver, ok = isOk](auto& result) { *over = true, *ok = result.isOk; });
        ASSERT_TRUE(Until([] { return Popup::Focused(); }));
        player.Run(0.5);
    }
    void SaveScreenshot(const char* name, double delay) { player.Run(delay), player.SaveScreenshot(name); }
    // The pointers never change, only the values behind them, which start as false.
    const std::shared_ptr<bool> isOver = std::make_shared<bool>(), isOk = std::make_shared<bool>();
};

TEST_F(GrowthTest, LevelUpGivesAtLeastWhatPreviewShows) {
    const CardRef card = CardChoice::GetSelectableCards(InventoryState::Levelup, {}).front();
    CardList materials = CardChoice::GetSelectableCards(InventoryState::Levelup, card);
    // Needs at least four candidates, since resizing a shorter list would add empty references
    // instead.
    materials.resize(4);
    const LevelupPreview preview(*card, materials);
    const int exp = card->AccrueExp(), level = card->Level(), points = UserControl::RhythmPoint();
    const int cards = Inventory::CardCount();
    Open(Presenter::CardLevelup, CardLevelupParam{card, materials});
    player.SaveScreenshot("levelup_1_ask");
    ASSERT_TRUE(player.Press("btnOk"));
    // The count drops by four once the materials are used up. Waiting for this means that the
    // checks below read the card after the level-up, not before it.
    ASSERT_TRUE(Until([&] { return Inventory::CardCount() == cards - 4; }));
    // The delays add up, so the pictures show the animation about 0.5, 1.1 and 2.0 seconds after
    // the materials are gone.
    SaveScreenshot("levelup_2_combine", 0.5), SaveScreenshot("levelup_3_combine", 0.6),
        SaveScreenshot("levelup_4_combine", 0.9);
    // The gain may exceed the preview but not fall short of it: from 1,000 experience and a
    // preview of 200, the card must reach 1,200 or more. The price, in contrast, must match
    // exactly.
    EXPECT_GE(card->AccrueExp(), exp + preview.materialExp);
    EXPECT_GE(card->Level(), level + preview.levelGain);
    EXPECT_EQ(UserControl::RhythmPoint(), points - preview.price);
    ASSERT_TRUE(Until([&] { return IsVisible("skip"); }));
    player.Run(0.3);
    ASSERT_TRUE(player.Press("skip"));
    SaveScreenshot("levelup_5_result", 0.5);
    // Skipping ends the animation only. The presenter isn't over until the player confirms the
    // result.
    EXPECT_FALSE(*isOver);
    ASSERT_TRUE(player.Press("btnOk"));
    EXPECT_TRUE(Until([&] { return *isOver; }) && *isOk);
    EXPECT_EQ(LoggedErrors(), "");
}

TEST_F(GrowthTest, BackKeySkipsLevelUpScreenAtMaximumLevel) {
    CardRef card;
    for (const CardRef& candidate : CardChoice::GetSelectableCards(InventoryState::Levelup, {}))
        if (candidate->Grade() == CardGrade::C) card = candidate;
    ASSERT_TRUE(card);
    // Builds the history that normal navigation would have left, with the top view below the info
    // view, so the back key has somewhere to go.
    Inventory::SaveSceneState(card,
                              {{InventoryState::Top, {}, nullptr, {}}, {InventoryState::Info, card, nullptr, {}}});
    Inventory::SetInventoryStateType(InventoryState::Info);
    SceneControl::OpenScene(SCENE_TYPE::Inventory);
    // The press is part of the condition and is repeated until it succeeds or the level-up view is
    // already showing.
    ASSERT_TRUE(Until([&] { return player.Press("levelupButton") || IsVisible("recommendButton"); }));
    const auto press = [&](const char* button, double delay = 0.5) {
        ASSERT_TRUE(player.Press(button)) << button;
        player.Run(delay);
    };
    player.Run(1), press("recommendButton");
    // Discards the sounds of earlier touches, so that the next call counts only those of the touch
    // in between. That touch uses a delay of 0, as its sound has to be still playing when it is
    // counted.
    MinaAudio::StopOneshotPlayings();
    press("gradeToggleList[2]", 0);
    EXPECT_EQ(MinaAudio::StopOneshotPlayings(), 1) << "each touch plays one sound";
    press("levelToggleList[1]"), press("btnOk");
    player.SaveScreenshot("levelup_scene");
    press("executeButton");
    ASSERT_TRUE(Until([&] { return IsVisible("combine"); }));
    press("btnOk");
    ASSERT_TRUE(Until([&] { return IsVisible("max"); }));
    player.Run(0.5), player.SaveScreenshot("levelup_max");
    press("max"), press("btnOk", 1);
    EXPECT_TRUE(card->IsMaxLevel());
    // At maximum level the level-up view has no more use, so the scene is back at the card's info,
    // and one press of the back key leads from there to the top view.
    EXPECT_EQ(SceneControl::SceneInstance()->State(), int(InventoryState::Info));
    player.SaveScreenshot("levelup_scene_after");
    player.PressKey(host::Key::Escape), player.Run(0.5);
    EXPECT_EQ(SceneControl::SceneInstance()->State(), int(InventoryState::Top));
    EXPECT_EQ(LoggedErrors(), "");
}

TEST_F(GrowthTest, UpgradeCombinesTwoCardsIntoNextGrade) {
    Open(Presenter::CardUpgradeGuide, {});
    SaveScreenshot("guide_1", 0.5);
    ASSERT_TRUE(player.Press("btnTab[1]"));
    SaveScreenshot("guide_2", 0.5);
    player.Press("btnClose");
    ASSERT_TRUE(Until([&] { return *isOver; }) && *isOk);
    *isOver = false;
    // Calls the factory directly because the guide must now finish without a popup, and Open would
    // fail waiting for one.
    PresenterFactory::Open(Presenter::CardUpgradeGuide, {}, [over = isOver](auto&) { *over = true; });
    player.Run(1);
    EXPECT_TRUE(*isOver && !Popup::Focused());

    CardRef card, copy;
    // Looks for a card that has at least one partner for the upgrade. The loop doesn't stop at the
    // first match, so the last suitable card is used.
    for (const CardRef& candidate : CardChoice::GetSelectableCards(InventoryState::Upgrade, {}))
        if (const CardList copies = CardChoice::GetSelectableCards(InventoryState::Upgrade, candidate); !copies.empty())
            card = candidate, copy = copies[0];
    ASSERT_TRUE(card);
    const CardGrade previousGrade = card->Grade();
    Open(Presenter::CardUpgrade, CardUpgradeParam{card, copy});
    player.SaveScreenshot("upgrade_1_ask");
    ASSERT_TRUE(player.Press("btnOk"));
    ASSERT_TRUE(Until([&] { return card->Grade() != previousGrade; }));
    SaveScreenshot("upgrade_2_merge", 0.9), SaveScreenshot("upgrade_3_merge", 0.4),
        SaveScreenshot("upgrade_4_merge", 0.4);
    // The second card is used up by the upgrade. The local reference still provides its id for the
    // lookup.
    EXPECT_FALSE(Inventory::GetCard(copy->ObjectId()));
    ASSERT_TRUE(Until([&] { return IsVisible("btnOk"); }));
    SaveScreenshot("upgrade_5_result", 0.2);
    ASSERT_TRUE(player.Press("btnOk"));
    EXPECT_TRUE(Until([&] { return *isOver; }) && *isOk);
    EXPECT_EQ(LoggedErrors(), "");
}

TEST_F(GrowthTest, SellsCardsAfterConfirmation) {
    CardList cards = CardChoice::GetSelectableCards(InventoryState::Sell, {});
    cards.resize(3);
    int price = 0;
    for (const CardRef& card : cards) price += card->SellPrice();
    const int points = UserControl::RhythmPoint();
    // Cancelling comes first and must leave the cards and points alone, so the same three cards
    // can be sold in the second round. With 1,000 points and cards worth 300, the expected values
    // are 1,000 and then 1,300.
    for (const char* button : {"btnCancel", "btnOk"}) {
        Open(Presenter::CardSell, CardSellParam{cards});
        ASSERT_TRUE(player.Press(button));
        EXPECT_TRUE(Until([&] { return *isOver; }) && *isOk);
        // Converted to a string because comparing two character pointers would compare addresses,
        // not text.
        const bool isSold = button == std::string("btnOk");
        EXPECT_EQ(UserControl::RhythmPoint(), points + (isSold ? price : 0));
        for (const CardRef& card : cards) EXPECT_EQ(!Inventory::GetCard(card->ObjectId()), isSold);
    }
    EXPECT_EQ(LoggedErrors(), "");
}

TEST_F(GrowthTest, RejectedLevelUpCostsNothing) {
    const CardRef card = CardChoice::GetSelectableCards(InventoryState::Levelup, {}).front();
    CardList materials = CardChoice::GetSelectableCards(InventoryState::Levelup, card);
    materials.resize(3);
    // Sells one of the materials on the server only, so the game still lists it.
    CardInventoryCommand::sell(GetObjectIdList({materials[1]}));
    const int points = UserControl::RhythmPoint(), exp = card->AccrueExp();
    Open(Presenter::CardLevelup, CardLevelupParam{card, materials});
    ASSERT_TRUE(player.Press("btnOk"));
    // The second popup, on top of the question, tells the player that the level-up was refused.
    ASSERT_TRUE(Until([&] { return Popup::OpenCount() == 2; }));
    SaveScreenshot("levelup_6_gone", 0.5);
    ASSERT_TRUE(player.Press("btnOk"));
    EXPECT_TRUE(Until([&] { return *isOver; }));
    // The refusal also updates the game's list: the card that was sold on the server disappears,
    // while the other material stays.
    EXPECT_FALSE(Inventory::GetCard(materials[1]->ObjectId()));
    EXPECT_TRUE(Inventory::GetCard(materials[0]->ObjectId()));
    EXPECT_EQ(card->AccrueExp(), exp);
    EXPECT_EQ(UserControl::RhythmPoint(), points);

    Inventory::DiscountEventValue = 30;  // discount left over from an event that has ended
    // The leftover discount makes the game work with a different price than the server, so this
    // attempt is refused as well. This time the player ends up in the lobby and keeps the
    // material.
    Open(Presenter::CardLevelup, CardLevelupParam{card, {materials[0]}});
    ASSERT_TRUE(player.Press("btnOk"));
    ASSERT_TRUE(Until([&] { return Popup::OpenCount() == 2; }));
    player.Run(0.5);
    ASSERT_TRUE(player.Press("btnOk"));
    EXPECT_TRUE(Reaches(SCENE_TYPE::Lobby));
    EXPECT_TRUE(Inventory::GetCard(materials[0]->ObjectId()));
    // The value is static, so it is cleared for the tests that follow.
    Inventory::DiscountEventValue = 0;
}

}
