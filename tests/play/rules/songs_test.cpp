/*
 * Plays the real charts with simulated players: precise, imprecise, idle, careless and random
 * ones. Play loads a chart and creates a session, then PlayToEnd steps through the song and asks a
 * callback for the touches of each frame. Both return a reference to the state inside the session,
 * which the next Play destroys, so tests copy what they want to compare across runs. Each run also
 * checks that every note was judged exactly once.
 */
#include "basic/tunables/game.h"
#include "play/rules/auto_player.h"
#include "play/rules/play_test.h"

#include <filesystem>
#include <fstream>
#include <functional>
#include <numeric>
#include <random>
#include <set>
#include <sstream>

namespace velmorine {

// Plays the charts of all songs from start to end.
struct SongsTest : PlayTest {
    SongsTest() {
        for (auto& file : std::filesystem::directory_iterator(SOURCES "/build/assets/songs"))
            if (file.path().extension() == ".seq") charts.push_back(file.path().string());
        // The tests loop over the charts, so without this check they would pass with an empty
        // folder.
        EXPECT_GE(charts.size(), 3u);
    }

    using Fingers = std::function<std::span<const PlayTouch>(const PlayClock&)>;
    const PlayState& Play(const std::string& chart, const Fingers& fingers, float frame = 1 / 60.f) {
        // The session refers to the context, so it has to go before another chart is opened.
        session.reset();
        EXPECT_TRUE(context.OpenFromUri("file://" + chart));
        session.emplace(setup, context, PlayField(), *this);
        return PlayToEnd(fingers, frame);
    }
    // Starts at 0 s but doesn't reset the session, so a caller that plays the same session again
    // must do that first.
    const PlayState& PlayToEnd(const Fingers& fingers, float frame = 1 / 60.f) {
        for (float sec = 0; sec < static_cast<float>(context.Info()->secLength); sec += frame) {
            const auto clock = PlayClock::At(context, sec, frame);
            session->Update(clock, fingers(clock));
        }
        const auto& counts = State().JudgementCount;
        EXPECT_EQ(std::accumulate(counts.begin(), counts.end(), 0), State().PlayNoteCount);
        return State();
    }
    const PlayState& AutoPlay(const std::string& chart, float error, float frame = 1 / 60.f) {
        // The player needs the session, which Play creates after this function has built the
        // callback. It is therefore made in the first frame, and kept here so that it lasts for
        // the whole song.
        std::optional<AutoPlayer> player;
        return Play(
            chart,
            [&](const PlayClock& clock) {
                if (!player) player.emplace(*session, error);
                return player->Play(clock);
            },
            frame);
    }
    void OnGameOver() override { ++gameOverCount; }

    std::vector<std::string> charts;
    int gameOverCount = 0;
};

TEST_F(SongsTest, PerfectTouchesEarnSuperPerfects) {
    for (auto& chart : charts)
        for (float frame : {1 / 60.f, 1 / 25.f}) {
            SCOPED_TRACE(chart + " in frames of " + std::to_string(frame));
            // An earlier run leaves its start time here, which would satisfy the check below even
            // if the music never started.
            musicStart = -1;
            auto& state = AutoPlay(chart, 0, frame);
            EXPECT_EQ(state.JudgementCount[3], state.PlayNoteCount);
            // Holding long notes adds combo steps, so the combo can exceed the number of notes.
            EXPECT_GE(static_cast<int>(state.ComboCountMax), state.PlayNoteCount);
            EXPECT_EQ(state.CurrentFeverState, FEVER::FeverFinal);
            EXPECT_GE(musicStart, 0);
        }
}

TEST_F(SongsTest, ImpreciseTouchesScoreLess) {
    for (auto& chart : charts) {
        SCOPED_TRACE(chart);
        // The score is copied because the next AutoPlay replaces the session it comes from.
        const int bestScore = AutoPlay(chart, 0.02f).Score.CurrentScore();
        auto& state = AutoPlay(chart, 0.06f);
        EXPECT_LT(state.Score.CurrentScore(), bestScore);
        // An error of 0.06 s must scatter the touches widely enough for all four judgements to
        // occur.
        for (int count : state.JudgementCount) EXPECT_GT(count, 0);
    }
}

TEST_F(SongsTest, SongIsLostWithoutTouches) {
    for (auto& chart : charts) {
        SCOPED_TRACE(chart);
        gameOverCount = 0;
        auto& state = Play(chart, [](auto&) { return std::span<const PlayTouch>(); });
        EXPECT_EQ(state.JudgementCount[0], state.PlayNoteCount);
        EXPECT_EQ(state.Score.CurrentScore(), 0);
        EXPECT_EQ(gameOverCount, 1);
    }
}

// Reads a number from one of the game's content tables.
static float ReadContentNumber(const std::string& file, int code, int column) {
    std::ifstream rows(SOURCES "/content/" + file);
    // The cell is declared outside the body and overwritten by each getline, so it ends up holding
    // the requested column.
    for (std::string row, cell; std::getline(rows, row);) {
        std::istringstream cells(row);
        // The comma makes the code match as a whole: 110 doesn't find the row of 1101.
        if (!row.starts_with(std::to_string(code) + ",")) continue;
        // Columns count from 0, so column 3 takes four reads. Quotes aren't interpreted, so no
        // cell up to that column may contain a comma.
        for (int i = 0; i <= column; ++i) std::getline(cells, cell, ',');
        return std::stof(cell);
    }
    ADD_FAILURE() << file << " has no row " << code;
    return 0;
}

// With their first cards, players can miss about 55% of the notes on Easy, or 10% on Normal, and still earn a star.
TEST_F(SongsTest, FirstCardsForgiveMisses) {
    using Tunables = GameTunables;
    constexpr int valueColumn = 1, energyColumn = 3, oneStarColumn = 6;
    const struct {
        const char* fileSuffix;
        Difficult difficulty;
        // These point to global tunables. The content table has the penalty in row `code` and the
        // recovery in the row after it.
        float *penalty, *recovery;
        int code;
        unsigned survivablePercent, fatalPercent;  // percentages of missed notes that the player can and can't survive
    } levels[] = {
        {"_4.seq", Difficult::EASY, &Tunables::LifeGaugeEasyPenalty, &Tunables::LifeGaugeEasyRecover, 15601, 55, 90},
        {"_7.seq", Difficult::NORMAL, &Tunables::LifeGaugeNormalPenalty, &Tunables::LifeGaugeNormalRecover, 15611, 10,
         33}};
    for (int slot = 0; slot < 5; ++slot)  // alternates between two types of cards, which differ in energy
        setup.cards[slot] = IngameCard{
            .Score = 400,
            .Energy = int(ReadContentNumber("tables/group/cardbalancedata.csv", slot % 2 ? 2101 : 1101, energyColumn))};
    const float maxMissedPercent = ReadContentNumber("tables/music/musicdata.csv", 1, oneStarColumn);
    for (auto& [fileSuffix, difficulty, penalty, recovery, code, survivablePercent, fatalPercent] : levels) {
        // The tunables outlive this test, so their values are restored at the end of each level to
        // keep other tests independent.
        const float originalValues[] = {*penalty, *recovery};
        *penalty = ReadContentNumber("texts/config.csv", code, valueColumn);
        *recovery = ReadContentNumber("texts/config.csv", code + 1, valueColumn);
        setup.difficulty = difficulty;
        for (auto& chart : charts)
            for (const unsigned missedPercent : {survivablePercent, fatalPercent}) {
                // Each level is only tested with the charts made for it, recognized by their
                // suffix.
                if (!chart.ends_with(fileSuffix)) continue;
                SCOPED_TRACE(chart + ", missed of a hundred: " + std::to_string(missedPercent));
                // The fixed seed drops the same touches in each run, so the limits can't fail by
                // chance.
                std::mt19937 generator(5);
                std::optional<AutoPlayer> player;
                std::vector<PlayTouch> touches;
                // The player's touches are filtered by finger: if its start is dropped, its moves
                // and its end must be dropped too, or the session would see a finger that never
                // came down. An id stays in the set until the song ends.
                std::set<int64_t> missingFingers;
                gameOverCount = 0;
                const auto& state = Play(chart, [&](const PlayClock& clock) {
                    if (!player) player.emplace(*session, 0.04f);
                    touches.clear();
                    for (auto& touch : player->Play(clock)) {
                        // The generator is only asked when a finger comes down, so the percentage
                        // applies to touches and not to frames.
                        if (touch.phase == TouchPhase::Began && generator() % 100 < missedPercent)
                            missingFingers.insert(touch.fingerId);
                        if (!missingFingers.contains(touch.fingerId)) touches.push_back(touch);
                    }
                    // The vector lives outside the callback, so the span stays valid while the
                    // session reads it.
                    return std::span<const PlayTouch>(touches);
                });
                EXPECT_EQ(gameOverCount > 0, missedPercent == fatalPercent);
                // Surviving isn't enough: the share of misses must also stay within the limit for
                // one star.
                if (missedPercent == survivablePercent)
                    EXPECT_LE(100.f * state.JudgementCount[0] / state.PlayNoteCount, maxMissedPercent);
            }
        *penalty = originalValues[0], *recovery = originalValues[1];
    }
}

// Simulates random touches, including invalid ones: too many fingers, touches that never end, and moves without a
// start.
TEST_F(SongsTest, RandomTouchesAreReproducible) {
    setup.cards[1] = IngameCard{.Score = 10, .Energy = 1000};
    for (auto& chart : charts) {
        SCOPED_TRACE(chart);
        std::mt19937 generator(7);
        // The touches are recorded by frame, so the second run repeats them without using the
        // generator.
        std::vector<std::vector<PlayTouch>> recordedTouches;
        // This has to be a copy, since Reset below changes the state that Play refers to.
        const PlayState firstState = Play(chart, [&](auto&) -> std::span<const PlayTouch> {
            auto& touches = recordedTouches.emplace_back();
            // About one frame in 50 gets touches, at most 23 of them. With only 20 ids, a finger
            // can then occur twice in one frame.
            for (int count = generator() % 50 ? 0 : generator() % 24; count > 0; --count)
                touches.push_back(
                    {static_cast<int64_t>(generator() % 20),
                     static_cast<TouchPhase>(generator() % 5),
                     {static_cast<float>(generator() % 1200) - 600, static_cast<float>(generator() % 300) - 300},
                     static_cast<float>(generator() % 100) / 1000});
            return touches;
        });
        // Some random touches must hit and some notes must be missed, or equal results would prove
        // little.
        EXPECT_GT(firstState.JudgementCount[0], 0);
        EXPECT_GT(firstState.JudgementCount[3], 0);

        // The same session is reused, so this also checks that Reset leaves nothing behind from
        // the first run.
        session->Reset();
        size_t frame = 0;
        // Chart and frame length are the same as before, so `frame` stays within the recorded
        // list.
        const PlayState& secondState =
            PlayToEnd([&](auto&) { return std::span<const PlayTouch>(recordedTouches[frame++]); });
        EXPECT_EQ(secondState.JudgementCount, firstState.JudgementCount);
        EXPECT_EQ(secondState.Score.CurrentScore(), firstState.Score.CurrentScore());
        EXPECT_EQ(secondState.CurrentLifeGauge, firstState.CurrentLifeGauge);
        EXPECT_EQ(secondState.ComboCountMax, firstState.ComboCountMax);
    }
}

}
