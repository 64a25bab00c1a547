/*
 * Plays charts frame by frame and checks how the renderer reacts: judgement texts, combo, rising
 * score, skill names, cut-ins and the clear effect. Notes and cards have to be set before `Start`,
 * which opens the chart and creates the session from `setup`. Objects are looked up by their names
 * in the layout.
 */
#include "play/drawing/ingame_renderer_test.h"

namespace velmorine {

TEST_F(IngameRendererTest, ShowsJudgementOfEachTouch) {
    AddNote(2, 5), AddNote(3, 5), AddNote(4, 5);
    Start();
    const auto isVisible = [&](const char* judgement) {
        auto* text = player.scene.root.Find(judgement)->Find("Text");
        return text->isActive();
    };
    RunTo(2), TouchDown(5), RunTo(2.05f), TouchUp();
    EXPECT_TRUE(isVisible("Judges[3]"));
    // A touch 0.08 s late is still a hit, but one grade lower than the punctual touch before, and
    // takes the combo to 2.
    RunTo(3.08f), TouchDown(5), RunTo(3.13f), TouchUp();
    EXPECT_TRUE(isVisible("Judges[2]"));
    EXPECT_FALSE(isVisible("Judges[3]"));
    EXPECT_EQ(player.scene.root.Find("Judges[2]")->Find("ComboNum")->Get<UINumber>()->Value(), 2);
    // Nobody touches the note at 4 s. By 4.2 s it counts as missed, which shows Judges[0] and
    // moves the shaken object away from 0.
    RunTo(4.2f);
    EXPECT_TRUE(isVisible("Judges[0]"));
    EXPECT_EQ(CountActive("sparks"), 0) << "missed notes have no hit effect";
    EXPECT_NE(player.scene.root.Find("MissShakeAnimTrans")->box.pos.x, 0);
    RunTo(5.2f);
    EXPECT_FALSE(isVisible("Judges[0]"));
    EXPECT_EQ(player.scene.root.Find("MissShakeAnimTrans")->box.pos.x, 0);

    renderer->PlayMissShake(), RunTo(5.3f);
    EXPECT_TRUE(renderer->IsMissShakeAnimPlaying());
    // Stopping in the middle must also bring the object back to 0, not just freeze it where it is.
    renderer->StopMissShake(), RunTo(5.4f);
    EXPECT_EQ(player.scene.root.Find("MissShakeAnimTrans")->box.pos.x, 0);
}

TEST_F(IngameRendererTest, ScoreCountsUpFromDisplayedValue) {
    Start();
    auto& score = Get<UINumber>("TopScore");
    renderer->RenderTopView(1000), RunTo(0.125f);
    // Half of the points at 0.125 s means that counting takes about 0.25 s. A frame of 1/60 s is
    // then worth some 67 points, which the tolerance covers.
    EXPECT_NEAR(score.Value(), 500, 70);
    const uint32_t displayedScore = score.Value();
    // Sets a new target once the first count is half done. The next frame must neither fall back
    // to 0 nor leap to the target.
    renderer->RenderTopView(10'000), RunTo(0.14f);
    EXPECT_GE(score.Value(), displayedScore);
    EXPECT_LT(score.Value(), 2000u);
    RunTo(0.5f);
    EXPECT_EQ(score.Value(), 10'000);
}

TEST_F(IngameRendererTest, ShowsSimultaneousSkillsOneByOne) {
    Start();
    // Both are set before a frame runs, so the second has to wait: index 0 is visible at 0.2 s,
    // index 2 at 1.2 s, and neither at 3.2 s.
    renderer->SetSkillNameEffect(SkillType::ScoreUp), renderer->SetSkillNameEffect(SkillType::DamageCut);
    player.Run(0.2);
    EXPECT_EQ(CountActive("skillText[0]"), 1);
    EXPECT_EQ(CountActive("skillText[2]"), 0);
    player.Run(1);
    EXPECT_EQ(CountActive("skillText[0]"), 0);
    EXPECT_EQ(CountActive("skillText[2]"), 1);
    player.Run(2);
    EXPECT_EQ(CountActive("SkillNameFxObj"), 0);
}

TEST_F(IngameRendererTest, ShowsDifferentLineForEachMember) {
    constexpr int members = 9;
    for (int slot = 0; slot < kCardsPerUnit; ++slot) setup.cards[slot] = IngameCard{.Score = 1000, .Energy = 100};
    Start();
    for (int artist = 0; artist < members; ++artist) {
        // The session was created from the old `setup`, so each artist needs a new session, loaded
        // into the renderer before its cut-in.
        setup.cards[0]->artist = static_cast<int16_t>(artist);
        session.emplace(setup, context, renderer->Field, *renderer);
        renderer->Load(*session);
        renderer->SetCutin(0);
        player.Run(0.5);
        EXPECT_EQ(CountActive("SpeechLines[" + std::to_string(artist) + "]"), 1);
    }
}

TEST_F(IngameRendererTest, PlaysSongAndShowsClearEffect) {
    for (int slot = 0; slot < kCardsPerUnit; ++slot) {
        SkillData row;
        // Repeats four skill types over the cards. The durations differ by slot, so skills that
        // start together don't end together.
        row.skillEffectType = static_cast<SkillType>(slot % 4);
        row.activatePeriod = 8, row.activatePercent = 99, row.activateDuration = static_cast<int16_t>(6 + slot);
        setup.cards[slot] = IngameCard{.Score = 2000, .Energy = 100, .skill = SkillDataWrapper::Data(row)};
        setup.cards[slot]->artist = static_cast<int16_t>(slot);
    }
    Start("neon_tide_13");
    autoPlayer.emplace(*session, 0.02f);
    RunTo(30);
    player.SaveScreenshot("play");
    EXPECT_GT(CountActive("face"), 0);  // at least one active skill must show its member's face
    renderer->RenderClearEffect(session->State());
    player.Run(1);
    player.SaveScreenshot("play_clear");
    EXPECT_EQ(CountActive("allCombo"), 1);
    renderer->Clear(*session);
    EXPECT_EQ(CountActive("clearEffect"), 0);
    EXPECT_EQ(CountActive("Gauge"), 6);  // all gauges are shown again
    PlayState stateWithEarlyRelease;
    // The two judgements at index 1 are made up for by a `LongExceptCount` of 2, so the play still
    // counts as all perfect.
    stateWithEarlyRelease.JudgementCount = {0, 2, 0, 400}, stateWithEarlyRelease.LongExceptCount = 2;
    renderer->RenderClearEffect(stateWithEarlyRelease);
    EXPECT_EQ(CountActive("allPerfect"), 1) << "the result screen does the same";
}

}
