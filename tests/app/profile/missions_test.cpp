/*
 * Plays the daily schedule, the beginner missions and the rank purchase as a player would, by
 * pressing named buttons, and compares the popups with the state kept in the control classes. A
 * test typically notes points, diamonds or a level first, acts, and then checks the difference.
 * The fixtures differ in the flag that they pass to EventsTest. The steps depend on each other, so
 * ASSERT ends a test where a later press would have nothing to act on.
 */
#include "app/events/events_test.h"
#include "screens/profile/missions/schedule_popup.h"
#include "screens/profile/missions/user_advancement_popup.h"
#include "shell/popup/money_popup.h"
#include "state/account/tutorial_control.h"
#include "state/cards/card_choice.h"
#include "state/profile/advancement_control.h"
#include "state/profile/beginner_mission_control.h"
#include "state/profile/schedule_control.h"

namespace velmorine {

struct MissionsTest : EventsTest {
    using EventsTest::EventsTest;
    bool ReachesLobby() {
        SceneControl::OpenScene(SCENE_TYPE::Lobby);
        return Reaches(SCENE_TYPE::Lobby) && Until([this] { return IsVisible("ways"); });
    }
    template <class T> bool SeesRewards() {  // closes reward popups until a popup of type T is on top
        // The comma drops the result of the press, so a moment without an OK button only leads to
        // another try, and the cast pointer alone decides when to stop.
        return Until([&] { return player.Press("btnOk"), dynamic_cast<T*>(Popup::Focused()); });
    }
};
struct WealthyMissionsTest : MissionsTest {
    WealthyMissionsTest() : MissionsTest(true) {}
};

TEST_F(MissionsTest, ScheduleOpensSongAndRewardsIt) {
    for (auto step : {TutorialStep::ProfileSetting, TutorialStep::AutoSync, TutorialStep::Reward})
        ASSERT_EQ(ValueOf(TutorialControl::TutorialStepComplete(step)), 1000);
    ASSERT_TRUE(ReachesLobby());
    ASSERT_TRUE(Press("btnSchedule"));
    ASSERT_TRUE(WaitForPopup<SchedulePopup>()) << log.lines;
    EXPECT_TRUE(IsVisible("extraExpView")) << "Fridays give extra experience";
    player.SaveScreenshot("missions_new_day");
    // One entry must be in progress here, since the result of the search is dereferenced at once.
    // Taking a copy keeps its fields for the checks after the song, even if Map changes in the
    // meantime.
    const Schedule song = *std::ranges::find(ScheduleControl::Map, ScheduleStatus::PROGRESS, &Schedule::Status);
    ASSERT_TRUE(Press("shortcut"));
    ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
    ASSERT_TRUE(Until([] { return !Popup::Focused(); }));
    EXPECT_EQ(song.Uri(), fmt::format("qv://selectmusic?music={}&difficult={}", GameControl::SelectedMusicCode.Get(),
                                      int(GameControl::SelectedDifficult.Get())));

    ASSERT_EQ(ValueOf(StageControl::StageStart(false)), 1000);
    // Fills in the results by hand instead of playing. This comes after the start of the stage and
    // before the Result scene opens, so that the scene finds these values.
    GameControl::OpenResults() = {.SPerfectCount = 400, .TotalScore = 200'000, .StarCount = 3};
    SceneControl::OpenScene(SCENE_TYPE::Result);
    ASSERT_TRUE(Reaches(SCENE_TYPE::Result));
    SeesPopupUntil<Popup>([this] { return IsVisible("ways"); });
    ASSERT_TRUE(ReachesLobby());
    player.Run(1);
    player.SaveScreenshot("missions_lobby");
    EXPECT_TRUE(ScheduleControl::IsNewMark());
    ASSERT_TRUE(Press("btnSchedule"));
    ASSERT_TRUE(WaitForPopup<SchedulePopup>());
    // Read after the popup has opened but before the reward is taken, so that experience from the
    // song itself doesn't enter the difference.
    const int points = UserControl::RhythmPoint(), exp = UserControl::AccrueExp();
    ASSERT_TRUE(Press("receive"));
    ASSERT_TRUE(SeesRewards<SchedulePopup>());
    player.Run(1);
    player.SaveScreenshot("missions_day_rewarded");
    EXPECT_EQ(UserControl::RhythmPoint(), points + song.Data->Quantity());
    // The day's extra doubles the experience: an entry with an Exp() of 30 must add 60. The points
    // above aren't doubled.
    EXPECT_EQ(UserControl::AccrueExp(), exp + 2 * song.Exp());
    EXPECT_EQ(ScheduleControl::DisplayList.back()->ObjectId, song.ObjectId);
    EXPECT_FALSE(IsVisible("receive")) << "each reward can be taken only once";
    ASSERT_TRUE(Press("btnClose"));
    EXPECT_FALSE(ScheduleControl::IsNewMark());

    ASSERT_EQ(ValueOf(BeginnerMissionControl::CheckStatus()), 1000);
    ASSERT_TRUE(Press("btnBeginnerMission"));
    ASSERT_TRUE(WaitForPopup<AchievementPopup>());
    ASSERT_TRUE(Press("receive"));
    ASSERT_TRUE(ReachesPopup<AchievementPopup>());
    EXPECT_EQ(BeginnerMissionControl::DisplayList.back()->Status, BeginnerMissionStatus::Complete);
    // Another mission requires levelling up cards. Whichever card the player chooses first, their other cards must be
    // enough to raise its level.
    for (const CardRef& card : CardChoice::GetSelectableCards(InventoryState::Levelup, {})) {
        CardList materials = CardChoice::GetSelectableCards(InventoryState::Levelup, card);
        // Taking the smaller number keeps resize from growing the list with empty references: 25
        // cards become 10, but 4 stay 4.
        materials.resize(std::min<size_t>(materials.size(), 10));
        EXPECT_GT(LevelupPreview(*card, materials).levelGain, 0) << int(card->Grade());
    }
    EXPECT_EQ(LoggedErrors(), "");
}

TEST_F(WealthyMissionsTest, BeginnerMissionOpensAchievements) {
    ASSERT_TRUE(ReachesLobby());
    PresenterFactory::Open(PresenterFactory::Type::BeginnerMission);
    ASSERT_TRUE(WaitForPopup<AchievementPopup>()) << log.lines;
    const auto& missions = BeginnerMissionControl::DisplayList;
    const int index = int(std::ranges::find(missions, "qv://achievement", &BeginnerMission::Uri) - missions.begin());
    auto& list = *Popup::Focused()->object().Find("list")->Get<host::List>();
    list.JumpTo(index), player.Run(0.2);
    host::SceneObject* cell = list.FindCell(index);
    ASSERT_TRUE(cell);
    // Other cells can have a child called "shortcut", too. A name of its own makes the press hit
    // this mission.
    cell->Find("shortcut")->name = "toAchievements";
    ASSERT_TRUE(Press("toAchievements"));
    ASSERT_TRUE(Reaches(SCENE_TYPE::MyRoom)) << log.lines;
    // Missions and achievements use the same popup class, so the scene change checked before is
    // what tells this popup from the first one.
    ASSERT_TRUE(WaitForPopup<AchievementPopup>());
    player.Run(1);
    player.SaveScreenshot("missions_achievements_by_link");
    ASSERT_TRUE(Press("receive"));
    ASSERT_TRUE(SeesRewards<AchievementPopup>());
    ASSERT_TRUE(Press("btnClose"));
    ASSERT_TRUE(Until([] { return !Popup::Focused(); })) << "the list of missions closes, too";
    player.Run(1);
    ASSERT_TRUE(Press("btnAchievement"));
    ASSERT_TRUE(WaitForPopup<AchievementPopup>());
    EXPECT_EQ(LoggedErrors(), "");
}

TEST_F(WealthyMissionsTest, OpenScheduleShowsThatDayIsOver) {
    PresenterFactory::Open(PresenterFactory::Type::Schedule);
    auto* popup = WaitForPopup<SchedulePopup>();
    ASSERT_TRUE(popup) << log.lines;
    // A reference, not a copy, so that the comparisons below read the text as the popup updates
    // it.
    const auto& remainingTime = popup->object().Find("remainingTime")->Get<host::Text>()->text;
    const DateTime endTime = ScheduleControl::ExpiredTime;
    ScheduleControl::ExpiredTime = TimeControl::CurrentTime();
    popup->SetExpiredTime(ScheduleControl::ExpiredTime);
    player.Run(2);
    EXPECT_EQ(remainingTime, "00d 00:00:00");
    ASSERT_TRUE(Press("receive"));
    ASSERT_TRUE(WaitForPopup<MessagePopup>());
    ASSERT_TRUE(Press("btnOk"));
    // Comparing pointers ensures that the same popup is on top again rather than a new one, and
    // the saved end time shows that the schedule was restored.
    ASSERT_TRUE(Until([&] { return Popup::Focused() == popup && ScheduleControl::ExpiredTime == endTime; }));
    player.Run(0.5);
    EXPECT_NE(remainingTime, "00d 00:00:00");
    EXPECT_TRUE(IsVisible("receive")) << "no reward was taken";
}

TEST_F(WealthyMissionsTest, PlayerBuysNextRankWithDiamonds) {
    ASSERT_TRUE(ReachesLobby());
    ASSERT_TRUE(Press("btnAdvancement"));
    ASSERT_TRUE(WaitForPopup<UserAdvancementPopup>()) << log.lines;
    EXPECT_FALSE(IsVisible("btnOk")) << "not all missions are complete";
    const UserLevel& rank = *UserControl::LevelData();
    const int level = rank.Level();
    // Worked out before the purchase, while the rank still describes the old level. With 500
    // diamonds, a price of 300 and a Quantity() of 20, the player must end up with 220.
    const int diamonds = UserControl::Diamond() - rank.data.missionPrice + rank.Quantity();
    ASSERT_TRUE(Press("btnImmediately"));
    ASSERT_TRUE(WaitForPopup<MoneyPopup>());
    player.SaveScreenshot("missions_rank_price");
    ASSERT_TRUE(Press("btnCancel"));
    ASSERT_TRUE(WaitForPopup<UserAdvancementPopup>());
    ASSERT_TRUE(Press("btnImmediately"));
    ASSERT_TRUE(Press("btnOk"));
    SeesPopupUntil<Popup>([&] { return UserControl::Level() > level; });
    EXPECT_EQ(UserControl::Diamond(), diamonds);
    // The same numbers are checked again after refreshing the player's data, so a change that was
    // made only locally would show up.
    ASSERT_TRUE(ValueOf(UserControl::UpdatePlayerInfo()));
    EXPECT_EQ(UserControl::Level(), level + 1);
    EXPECT_EQ(UserControl::Diamond(), diamonds);
    EXPECT_FALSE(UserControl::CanAdvancement() || IsVisible("btnAdvancement"));
    EXPECT_EQ(LoggedErrors(), "");
}

}
