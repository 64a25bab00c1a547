/*
 * Plays through eight days in a row with one account, then transfers the account to a new device
 * and checks that cards and experience are kept. Each day after the first begins with a restart.
 * The test then checks which popups appeared in the lobby, carries out the day's activity, if
 * there is one, and compares the state with the server. The helpers start in the lobby and return
 * there, so they can be chained.
 */
#include "app/journey/journey.h"
#include "host/canvas/list.h"
#include "shell/popup/input_popup.h"
#include "state/events/league_weekly_control.h"
#include "state/lobby/attendance_control.h"

namespace velmorine {
namespace {

struct WeekTest : Journey {
    bool BuysCardPack() {
        const int cards = InventoryControl::CardCount();
        return Press("btnGocha") && Reaches(SCENE_TYPE::Store) && ClosesAllPopups() && Press("OnBuy") &&
               Press("btnOk") && Until([=] { return InventoryControl::CardCount() > cards; }) && ClosesAllPopups() &&
               ReturnsToLobby();
    }
    // Success shows in a smaller number of cards, because the materials are used up.
    bool LevelsUpCard() {
        const auto previousCards = Cards();
        if (!Press("btnInventory") || !Reaches(SCENE_TYPE::Inventory) || !ClosesAllPopups() || !Press("btnLevelup"))
            return Fails("can't open the level-up screen");
        player.Run(0.5);
        auto* list = player.scene.root.Find("collectView")->Find("scroller")->Get<host::List>();
        // Press() finds objects by name, so the first cell gets a name of its own.
        list->FindCell(0)->name = "first";
        if (!Press("first") || !Press("recommendButton") || !Press("gradeToggleList[2]") ||  // cards up to grade A
            !Press("levelToggleList[1]") || !Press("btnOk"))
            return Fails("can't select materials");
        return Press("executeButton") && Press("btnOk") &&
               Until([&] { return Cards().size() < previousCards.size(); }) && ClosesAllPopups() && ReturnsToLobby();
    }
    bool ReturnsToLobby() {  // returns to the lobby with the back key
        for (int i = 0; i < 6 && !SceneControl::IsCurrentScene(SCENE_TYPE::Lobby); ++i)
            player.PressKey(host::Key::Escape), player.Run(1);
        return Reaches(SCENE_TYPE::Lobby) && ClosesAllPopups();
    }
    bool MovesToAnotherDevice() {
        // Renames the input field after its index, so that Press() can select it and the two
        // fields of one popup stay distinct. The comma expression makes the result true once the
        // text is typed.
        const auto typeInto = [this](int field, const std::string& text) {
            auto* popup = WaitForPopup<InputPopup>();
            if (!popup) return false;
            popup->GetInputField(field)->object().name = "typed" + std::to_string(field);
            return Press(("typed" + std::to_string(field)).c_str()) && (player.Type(text), player.Run(0.3), true);
        };
        const char* password = "Journey1";
        if (!Press("OnSelect") || !Press("OnSetting") || !Press("OnTransfer") || !typeInto(1, password) ||
            !Press("btnOk") || !Until([] { return !LoginControl::TransferCode.Get().empty(); }))
            return Fails("can't create a transfer code");
        // Must be read before SwitchToNewDevice(), which deletes the local data and restarts the
        // game.
        const std::string code = LoginControl::TransferCode;
        player.Run(0.5);

        SwitchToNewDevice();
        newcomer.GoUntil("title");
        // A successful transfer ends in a restart, so the lobby has to be entered anew afterwards.
        if (!Press("transferButton") || !typeInto(0, code) || !typeInto(1, password) || !Press("btnOk") ||
            !Until([this] { return IsVisible("Popup_Notice_1Btn"); }) || !Press("btnOk") ||
            !Until([] { return Restart::IsRestarting; }))
            return Fails("can't transfer the account");
        return ReachesLobby();
    }
};

}

TEST_F(WeekTest, KeepsProgressOnAnotherDevice) {
    ASSERT_TRUE(ReachesLobby());
    const int64_t account = UserControl::ObjectId();
    const auto league = LeagueWeeklyControl::League->LeagueClass;
    for (int today = 1; today <= 8; ++today) {
        SCOPED_TRACE("day " + std::to_string(today));
        if (today > 1) {
            // Leaves only today's popups for the checks below; on day 1 they come from the
            // ReachesLobby() call before the loop.
            now += day, closedPopups.clear();
            Restart::Open(), player.Run(0.5);
            ASSERT_TRUE(ReachesLobby());
        }
        EXPECT_TRUE(closedPopups.contains("Popup_Attendance"));
        EXPECT_EQ(AttendanceControl::ConsecutiveCount, today);
        // Day 1 is a Monday, so day 4 is the Thursday on which the ranking event ends, and day 8
        // is the next Monday, when the result of the weekly league appears.
        EXPECT_EQ(closedPopups.contains("Popup_Ranking_Event_Result"), today == 4);
        EXPECT_EQ(closedPopups.contains("Popup_League_Weekly_Result"), today == 8);
        // On days 4, 6 and 8 the player only visits the lobby.
        switch (today) {
            case 1: ASSERT_TRUE(BuysCardPack() && PlaysSong()); break;
            case 2: ASSERT_TRUE(PlaysSong(false)); break;
            case 3: ASSERT_TRUE(LevelsUpCard() && PlaysSong()); break;
            case 5:
            case 7: ASSERT_TRUE(PlaysSong()); break;
        }
        // A failed ASSERT inside ExpectServerAgrees() leaves only that method, so this macro is
        // needed to end the test as well.
        ASSERT_NO_FATAL_FAILURE(ExpectServerAgrees());
    }
    EXPECT_GT(LeagueWeeklyControl::League->LeagueClass, league) << "the best players are promoted";

    const auto cards = Cards();
    const network::Player playerBefore = *UserControl::Me;
    ASSERT_TRUE(MovesToAnotherDevice());
    EXPECT_EQ(UserControl::ObjectId(), account);
    EXPECT_EQ(Cards(), cards);
    EXPECT_EQ(UserControl::AccrueExp(), playerBefore.exp);
    ASSERT_NO_FATAL_FAILURE(ExpectServerAgrees());
}

}
