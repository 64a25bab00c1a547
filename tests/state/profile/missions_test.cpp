/*
 * Checks how much progress game events add to missions, and which condition scripts are accepted.
 * The fixture adds its own updater to MissionControl's list. CountProgress sets up one mission,
 * runs an action and returns the sum of the amounts that the updater received for that mission's
 * type. The last two tests need no fixture: one calls the friendship rule directly, the other
 * loads mission rows.
 */
#include "play/loading/game_control.h"
#include "state/profile/mission_control.h"
#include "support/log_listener.h"

#include <gtest/gtest.h>

namespace velmorine {

struct MissionsTest : testing::Test {
    // The updater captures `this`, so it must leave the list before the fixture is gone. pop_back
    // relies on it still being the last entry.
    ~MissionsTest() override {
        MissionControl::progressUpdaters.pop_back();
        GameControl::CloseResults();
    }

    // Returns how much progress `action` adds to a mission with this type and these conditions.
    int CountProgress(MissionType type, const std::string& conditions, const std::function<void()>& action) {
        MissionData data;
        data.type = type, data.conditionScript = conditions;
        mission.emplace(data), sum = 0;
        action();
        return sum;
    }

    std::optional<Mission> mission;
    int sum = 0;
    // Registers the updater while the fixture is being built. push_back returns nothing, so the
    // comma expression supplies the value of the field. `mission` and `sum` are declared earlier
    // and are thus initialized before the updater can use them.
    const bool isListening = (MissionControl::progressUpdaters.push_back([this](MissionType type, const auto& amount) {
        if (mission && mission->Type() == type) sum += amount(*mission);
    }),
                              true);
};

TEST_F(MissionsTest, CountsPlayedSongs) {
    using enum MissionType;
    GameControl::SelectedAlbumCode = 7, GameControl::SelectedMusicCode = 3;
    GameControl::SelectedDifficult = Difficult::NORMAL;
    GameControl::OpenResults() = {.MissCount = 1,
                                  .GoodCount = 20,
                                  .PerfectCount = 300,
                                  .SPerfectCount = 4000,
                                  .TotalScore = 50'000,
                                  .StarCount = 2,
                                  .SpecialNoteCount = {1, 0, 5}};
    const struct {
        MissionType type;
        const char* conditions;
        // Stars count from zero: with StarCount 2, "star":1 is met and "star":2 is not. A
        // condition that the type doesn't support blocks progress even if the results would meet
        // it, as "album":7 does for KLQ_NOTE_TAKE, and names are case-sensitive. Special notes add
        // up to 1 + 0 + 5 = 6, or to the entry at index 2 for "artist":2.
        int progress;
    } cases[] = {
        {MUSIC_CLEAR, "", 1},
        {MUSIC_CLEAR, R"({"album":7,"music":3,"level":1,"star":1})", 1},
        {MUSIC_CLEAR, R"({"star":2})", 0},
        {MUSIC_CLEAR, R"({"star":0})", 1},
        {MUSIC_CLEAR, R"({"music":4})", 0},
        {MUSIC_CLEAR, R"({"Music":3})", 0},
        {MUSIC_CLEAR, R"({"score":1})", 0},
        {KLQ_NOTE_TAKE, "", 6},
        {KLQ_NOTE_TAKE, R"({"artist":2})", 5},
        {KLQ_NOTE_TAKE, R"({"album":7})", 0},
        {JUDGMENT, "", 0},
        {JUDGMENT, R"({"judgment":0})", 4000},
        {JUDGMENT, R"({"judgment":3})", 1},
        {JUDGMENT, R"({"judgment":4})", 0},
        {TOTAL_SCORE, "", 50'000},
        {TOTAL_SCORE, R"({"album":7,"level":1})", 50'000},
        {TOTAL_SCORE, R"({"level":0})", 0},
        {TOTAL_SCORE, R"({"star":0})", 0},
        {SCORE_ACHIEVE, R"({"score":50000,"music":3})", 1},
        {SCORE_ACHIEVE, R"({"score":50001})", 0},
        {CARD_TAKE, "", 0},
    };
    for (auto& testCase : cases)
        EXPECT_EQ(CountProgress(testCase.type, testCase.conditions, &MissionControl::Record), testCase.progress)
            << int(testCase.type) << testCase.conditions;
    GameControl::CloseResults();
    // Without open results Record adds nothing, even for a mission without conditions that counted
    // 1 before.
    EXPECT_EQ(CountProgress(MUSIC_CLEAR, "", &MissionControl::Record), 0);
}

TEST_F(MissionsTest, CountsCardLevelUpsAndUpgrades) {
    using enum MissionType;
    const auto levelup = [] { MissionControl::CardLevelup(0, {0, 1, 2, 1}); };
    EXPECT_EQ(CountProgress(CARD_LEVELUP, "", levelup), 0);
    EXPECT_EQ(CountProgress(CARD_INTENSIFY_COUNT, "", levelup), 4);
    EXPECT_EQ(CountProgress(CARD_INTENSIFY_CHANCE, R"({"levelupchance":1})", levelup), 3);
    // Unlike CARD_INTENSIFY_COUNT, this type makes no progress unless the script names a chance.
    EXPECT_EQ(CountProgress(CARD_INTENSIFY_CHANCE, "", levelup), 0);
    const auto upgrade = [] { MissionControl::CardUpgrade(CardGrade::A); };
    EXPECT_EQ(CountProgress(CARD_UPGRADE, "", upgrade), 1);
    EXPECT_EQ(CountProgress(CARD_UPGRADE, R"({"upgrade":2})", upgrade), 1);
    EXPECT_EQ(CountProgress(CARD_UPGRADE, R"({"upgrade":3})", upgrade), 0);
    EXPECT_EQ(CountProgress(RYTHEMPOINT_SPEND, "", [] { MissionControl::UseRhythmPoint(250); }), 250);
    EXPECT_EQ(CountProgress(SCHEDULE_COMPLETE, "", [] { MissionControl::ScheduleComplete(1); }), 1);
}

TEST(MissionRules, FriendshipMissionsReachTheNewLevel) {
    const auto amount = [](int artist, int level) {
        // The increase is the new level minus the 3 passed here, so level 7 gives 4. The 5 is no
        // upper limit, as level 12 gives 9, and another artist than the mission's 4 gives 0.
        return missions::MakeFriendshipTriggers(artist, level).front().getIncrease({{"artist", 4}}, {3, 5});
    };
    EXPECT_EQ(amount(4, 4), 1);
    EXPECT_EQ(amount(4, 7), 4);
    EXPECT_EQ(amount(4, 12), 9);
    EXPECT_EQ(amount(5, 12), 0);
}

TEST(MissionDataTest, InvalidConditionSkipsRow) {
    using Rows = network::Storage<int16_t, MissionData>;
    std::vector<MissionData> rows(5);
    // Rows 0 and 4 are kept: an empty script means no conditions. Rows 1 to 3 fail in different
    // ways: JSON that breaks off, a text where a number is needed, and an array instead of an
    // object.
    const char* scripts[] = {"", "{\"music\":", R"({"music":"three"})", "[1]", R"({"music":3})"};
    for (int i = 0; i < 5; ++i) rows[i].code = int16_t(i), rows[i].conditionScript = scripts[i];
    Rows::Open(rows, "Asset");
    // Must exist before the wrapper is opened, since the rows are parsed and the three bad ones
    // logged there, one line for each.
    const LogListener log;
    MissionDataWrapper::Open();
    std::string codes;
    for (auto& mission : MissionDataWrapper::Map()) codes += std::to_string(mission.Code()) + " ";
    EXPECT_EQ(codes, "0 4 ");
    EXPECT_EQ(MissionDataWrapper::GetData(4)->Conditions.at("music"), 3);
    EXPECT_EQ(std::ranges::count(log.lines, '\n'), 3) << log.lines;
    MissionDataWrapper::Close();
    // The rows were opened under this tag, and disposing of them keeps them from reaching later
    // tests.
    network::DisposeMap::DisposeAllByTag("Asset");
}

}
