/*
 * Tests what judgements lead to: score, fever levels, life, skills and special notes. The fixture
 * records the session's callbacks, so the tests can check which effects were shown, how often and
 * when, next to the numbers in the play state. Several tests start new sessions in a loop. They
 * change the setup first, set the clock back if they play, and drop the old session before Start
 * loads the chart again.
 */
#include "play/rules/play_test.h"

namespace velmorine {

using enum JUDGEMENT;

struct ScoreTest : PlayTest {
    static SkillDataWrapper::Data MakeSkill(SkillType type, const char* value1, const char* value2 = "") {
        SkillData row;
        // At 100 percent every roll succeeds, so tests with this skill don't depend on chance.
        row.activatePeriod = 10, row.activatePercent = 100, row.activateDuration = 1;
        row.skillEffectType = type, row.effectValue1 = value1, row.effectValue2 = value2;
        return SkillDataWrapper::Data(row);
    }
    // A level is stored for each call, even if it hasn't changed, so the list can be compared with
    // the number of judged notes.
    void RenderFeverAndLifeGauge(FEVER level, float, bool) override { levels.push_back(level); }
    void PlaySfx(INGAME_SFX sfx) override { ++sounds[sfx]; }
    void OnGameOver() override { ++gameOverCount; }
    void SetCutin(int index) override { cutIns.emplace_back(index, now); }

    std::vector<FEVER> levels;
    std::map<INGAME_SFX, int> sounds;
    std::vector<std::pair<int, float>> cutIns;
    int gameOverCount = 0;
};

TEST_F(ScoreTest, CardsDetermineScoreOfNotes) {
    setup.song.attribute = 3;
    // Of the 60.6 points that 60% of 101 would add, 60 count. The other card doesn't match the
    // song's attribute and adds its plain 100, which makes 261.
    setup.cards[0] = IngameCard{.Score = 101, .Energy = 1, .attribute = 3, .SpecialEffectPower = 10};
    setup.cards[2] = IngameCard{.Score = 100, .Energy = 1, .attribute = 2};
    setup.difficulty = Difficult::HARD;
    AddNote(1, 0), AddNote(2, 0), AddNote(3, 0);
    Start();
    // The first card's score increases by 50% for matching the song's attribute and by 10% for its special effect.
    EXPECT_EQ(State().Score.noteScore, 101 + 60 + 100);
    // The taps are 0, 0.06 and 0.12 s late, so they earn Super Perfect, Perfect and Good, weighted
    // 0.7, 0.5 and 0.3 below.
    Tap(1, 0), Tap(2.06f, 0), Tap(3.12f, 0);
    RunTo(4);
    EXPECT_EQ(State().Score.CurrentPlainScore(), std::lround(0.1 * 261 * (0.7 + 0.5 + 0.3)));
}

TEST_F(ScoreTest, FeverRisesAndEndsWithMiss) {
    for (int i = 0; i < 500; ++i) AddNote(static_cast<float>(i + 10) / 10, i % 4 * 4);
    Start();
    // Note 400 is left out. Two fingers alternate, as the notes are only 0.1 s apart.
    for (int i = 0; i < 500; ++i)
        if (i != 399) Tap(static_cast<float>(i + 10) / 10, i % 4 * 4, i % 2);
    RunTo(60);
    ASSERT_EQ(levels.size(), 500u);
    std::vector<std::pair<int, FEVER>> changes;
    // The first level needs 20 / 0.7 = 28.6 notes, so it is complete at the 29th, and the second
    // takes 25 / 0.7 = 35.7, so 36 more, up to 65. The miss of note 400 is only noticed when its
    // window has passed and note 401 has been hit, so it is the 401st entry. After the restart at
    // 411 the same steps return: 411 + 29 = 440 and 440 + 36 = 476.
    for (int i = 1; i < 500; ++i)
        if (levels[i] != levels[i - 1]) changes.emplace_back(i + 1, levels[i]);
    // It takes 20, 25, 30 and 35 points to complete the first four fever levels. Each note gives 0.7 points.
    EXPECT_EQ(changes, (std::vector<std::pair<int, FEVER>>{{29, FEVER::Fever},
                                                           {65, FEVER::FeverEx},
                                                           {108, FEVER::FeverEx2},
                                                           {158, FEVER::FeverFinal},
                                                           {401, FEVER::LifeGauge},
                                                           {411, FEVER::Begin},
                                                           {440, FEVER::Fever},
                                                           {476, FEVER::FeverEx}}));
    EXPECT_EQ(sounds[INGAME_SFX::RAVE4], 1);
    EXPECT_EQ(State().oldPlayedNoteCount[0], 400 - 158);  // Super Perfects in the highest fever level
    const auto result = State().Score.CalcIngameScore();
    // 499 notes were hit, each worth 0.03 * 0.7 of the card's 1000 points.
    EXPECT_NEAR(result.cardScore, 499 * 0.03 * 0.7 * 1000, 1);
    EXPECT_GT(result.raveBonus, result.cardScore / 2);
}

TEST_F(ScoreTest, GameOverIsReportedOnce) {
    struct Case {
        const char* name;
        PlayFlags flags;
        int gameOverCount;
    };
    for (int i = 0; i < 15; ++i) AddNote(static_cast<float>(i + 1), 0);
    for (auto& [name, flags, expectedCount] :
         {Case{"a normal session", {.IsLogin = true}, 1},
          Case{"the tutorial", PlayFlags::ForMode(PLAYMODE_TYPE::Game, true, true), 0}, Case{"not signed in", {}, 0}}) {
        SCOPED_TRACE(name);
        // Without IsLogin, or in the tutorial, life still runs out but OnGameOver isn't called.
        // All 15 misses are counted in each case, so judging goes on after life reaches 0.
        setup.flags = flags, now = 0, gameOverCount = 0;
        session.reset(), Start();
        RunTo(20);
        EXPECT_EQ(gameOverCount, expectedCount);
        EXPECT_EQ(State().CurrentLifeGauge, 0);
        EXPECT_EQ(State().JudgementCount[0], 15);
    }
    // Continues the last session, whose life is used up, and expects full life and the first fever
    // level.
    session->Continue();
    EXPECT_TRUE(State().IsLifeMax());
    EXPECT_EQ(State().CurrentFeverState, FEVER::Begin);
}

TEST_F(ScoreTest, RandomFirstCardReducesMissPenalty) {
    // Each slot has its own energy, so the life lost reveals which card is in front.
    for (int slot = 0; slot < kCardsPerUnit; ++slot) setup.cards[slot] = IngameCard{.Energy = 1000 * (slot + 1)};
    AddNote(1, 0);
    std::array<int, kCardsPerUnit> frontCounts{};
    for (uint32_t seed = 0; seed < 30; ++seed) {
        setup.seed = seed, setup.TestCardSytemValue = seed == 0, now = 0;
        session.reset(), Start();
        const int front = session->CardFrontIndex();
        ++frontCounts[front];
        if (seed > 1) session->SetCardInfo();
        RunTo(2);
        // Seed 0 uses the test value, and seed 1 has no card info and gets no reduction. For the
        // others, a front card in slot 2 has 3000 energy and takes 0.5 * 3 = 1.5 off the penalty
        // of 10.
        const float reduction = seed == 0 ? 0.05f : seed == 1 ? 0 : 0.5f * static_cast<float>(front + 1);
        EXPECT_NEAR(State().LifeGaugeMax - State().CurrentLifeGauge, 10 - reduction, 0.01) << seed;
    }
    // Thirty seeds must bring each slot to the front at least once.
    for (int count : frontCounts) EXPECT_GT(count, 0);
}

TEST_F(ScoreTest, ActiveSkillsImproveScoreAndLife) {
    setup.cards[0]->skill = MakeSkill(SkillType::DamageCut, "40");
    setup.cards[2] = IngameCard{.skill = MakeSkill(SkillType::ScoreUp, "3, 2", "50")};
    setup.cards[4] = IngameCard{.skill = MakeSkill(SkillType::RecoveryHp, "100")};
    // The note at 0.8 s is missed before the skills start and costs the full 10. The one at 1.5 s
    // is missed while 40% of the damage is cut, so it costs 6, and the hit at 1.6 s restores 2.
    AddNote(0.8f, 0), AddNote(1.5f, 0), AddNote(1.6f, 4), AddNote(3, 0);
    Start();
    Tap(1.6f, 4), Tap(3, 0);
    RunTo(1.1f);
    // The bits stand for slots 0, 2 and 4, which hold the skills.
    EXPECT_EQ(session->Skills().GetActiveSkillIndexOfUnit(), 0b10101u);
    EXPECT_EQ(State().CurrentLifeGauge, 90);
    RunTo(1.75f);
    EXPECT_EQ(State().CurrentLifeGauge, 90 - 6 + 2);
    EXPECT_EQ(State().Score.CurrentPlainScore(), std::lround(0.03 * 0.7 * 1000 * 1.5));
    EXPECT_EQ(State().playedNoteCount[0b10101][4], 1);
    RunTo(3.1f);
    EXPECT_EQ(session->Skills().GetActiveSkillIndexOfUnit(), 0u);
    // The first hit counts 1.5 times because of ScoreUp. The skills are over by the second, which
    // counts once, hence 2.5.
    EXPECT_EQ(State().Score.CurrentPlainScore(), std::lround(0.03 * 0.7 * 1000 * 2.5));

    ASSERT_EQ(cutIns.size(), 3u);  // the skills start together, but are shown one after another
    for (int i = 0; i < 3; ++i) {
        EXPECT_EQ(cutIns[i].first, i);
        EXPECT_NEAR(cutIns[i].second, 1 + i, 0.1);
    }
}

TEST_F(ScoreTest, SkillNamesIncludeTheirValues) {
    std::vector<SkillData> rows(3);
    rows[0].code = 5, rows[0].localName = 100, rows[0].effectValue1 = "3", rows[0].effectValue2 = "50";
    rows[1].code = 6, rows[1].localName = 100, rows[1].effectValue1 = "7",
    rows[1].skillEffectType = SkillType::DamageCut;
    rows[2].code = 7, rows[2].localName = 100, rows[2].skillEffectType = SkillType::Non;
    // Text 100 is the template, and any other id yields its own number, so the expected strings
    // show which text was requested. The type decides which effect value fills the template: the
    // second for row 0, the first for DamageCut.
    SkillDataWrapper::Open(rows, [](TextId id) { return id == 100 ? "{0} %" : std::to_string(id); });
    EXPECT_EQ(SkillDataWrapper::GetData(5)->LocaleName(), "50 %");
    EXPECT_EQ(SkillDataWrapper::GetData(6)->LocaleName(), "7 %");
    EXPECT_EQ(SkillDataWrapper::GetData(7)->LocaleName(), "42000000");
    EXPECT_EQ(SkillDataWrapper::Data::GetJudgment(Good), "30210003");
    EXPECT_EQ(SkillDataWrapper::Data::GetJudgment(None), "");
    EXPECT_FALSE(SkillDataWrapper::GetData(8));
    SkillDataWrapper::Close();
    EXPECT_FALSE(SkillDataWrapper::GetData(5));
}

TEST_F(ScoreTest, SkillsActivateByChance) {
    int rollCount = 0;
    // The rolls are 0 to 98, and a skill starts if the roll is below its percentage: 50 accepts 0
    // to 49, while 99 and 100 both accept all 99 rolls.
    for (auto [percent, expectedCount] : {std::pair(0, 0), {1, 1}, {50, 50}, {99, 99}, {100, 99}}) {
        auto skill = MakeSkill(SkillType::RaveBonus, "1");
        // A duration of 0 lets the skill roll again at the next update, as each step of 11 exceeds
        // the period of 10.
        skill.data.activatePercent = static_cast<int16_t>(percent), skill.data.activateDuration = 0;
        SkillControll skills;
        skills.SetUnit({IngameCard{.skill = skill}});
        int activationCount = 0;
        rollCount = 0;
        while (rollCount < 99) {
            skills.Update(11, [&] { return rollCount++; });
            activationCount += skills.GetStart(0);
        }
        EXPECT_EQ(activationCount, expectedCount) << percent << " percent";
    }
}

TEST_F(ScoreTest, SpecialNotesBelongToFilledSlots) {
    // With the fixture's card in slot 0, slots 0 and 3 are filled, so special notes may only have
    // type 0 or 3.
    setup.cards[3] = IngameCard{};
    for (int i = 0; i < 40; ++i) AddNote(static_cast<float>(i + 1) / 2, i % 13);
    AddNote(21, 0, 11), AddNote(22, 0, 12);
    std::vector<int> firstTypes;
    // Equal seeds must choose the same notes, and a different seed must choose others.
    for (uint32_t seed : {1, 1, 2}) {
        setup.seed = seed;
        session.reset(), Start();
        std::vector<int> types;
        for (auto& note : session->Notes()) types.push_back(note.SpecialType);
        EXPECT_EQ(std::ranges::count(types, 0) + std::ranges::count(types, 3), 15);
        EXPECT_EQ(std::ranges::count(types, -1), 42 - 15);
        EXPECT_EQ(types[0], -1);
        if (firstTypes.empty()) firstTypes = types;
        EXPECT_EQ(types == firstTypes, seed == 1);
    }
}

}
