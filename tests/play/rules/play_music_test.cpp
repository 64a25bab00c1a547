/*
 * Tests that the music follows the chart's time. The fixture plays a generated tone on the
 * simulated clock of SoundTest, and the tests shift, pause or stop it and then compare its
 * position or loudness with what the chart's time demands.
 */
#include "play/rules/play_music.h"

#include "native/sound_test.h"

namespace velmorine {

// The music starts 2 s into the chart.
struct PlayMusicTest : SoundTest {
    PlayMusicTest() : music(MinaAudio::OpenOneshot(WriteTone(10), false)) {
        music.Start(2, Sec(), false);
        RunFrames(30);
    }
    float Sec() const { return static_cast<float>(now - startTime); }
    float MusicAheadSec() const { return MinaAudio::GetSecTime(music.PlayId()) - (Sec() - 2); }
    void SetMusicAheadSec(float sec) { MinaAudio::SetSecTime(music.PlayId(), Sec() - 2 + sec); }
    void RunFrames(int count) {
        for (int i = 0; i < count; ++i) Run(1 / 60.0), music.UpdateAudioSync(Sec());
    }

    // Chart time therefore begins at 2 s, exactly where the music starts.
    double startTime = now - 2;
    PlayMusic music;
};

TEST_F(PlayMusicTest, CorrectsOnlyLastingDrift) {
    EXPECT_NEAR(MusicAheadSec(), 0, 0.02);
    // A drift of 0.1 s is tolerated for 15 frames. One frame in sync makes the count start again,
    // so 15 more frames change nothing, but 21 in a row trigger the correction.
    SetMusicAheadSec(0.1f), RunFrames(15);
    EXPECT_NEAR(MusicAheadSec(), 0.1, 0.02);
    SetMusicAheadSec(0), RunFrames(1);
    SetMusicAheadSec(0.1f), RunFrames(15);
    EXPECT_NEAR(MusicAheadSec(), 0.1, 0.02);
    RunFrames(6);
    EXPECT_NEAR(MusicAheadSec(), 0, 0.02);
    // Music that lags is moved to about 0.05 s ahead, not to 0.
    SetMusicAheadSec(-0.1f), RunFrames(21);
    EXPECT_NEAR(MusicAheadSec(), 0.05, 0.02);
}

TEST(AudioSyncInfo, FormatsAllValues) {
    EXPECT_EQ((AudioSyncInfo{1, 2, 3, 4, 0.5f, 0.25f, 7}.ToString()),
              "sec:1, seqSec:2, real:3, sync:4, delta:0.5, off:0.25, seek:7, ");
}

TEST_F(PlayMusicTest, StaysInSyncAfterPause) {
    const float sec = Sec();
    music.Pause(sec);
    // The clock runs on for 5 s while `sec` stays, so Resume has to continue from the old
    // position.
    Run(5);
    EXPECT_LT(PeakLevel(4), 0.001);
    music.Resume(sec);
    Run(1);
    EXPECT_GT(PeakLevel(0.5), 0.4);
    EXPECT_NEAR(MinaAudio::GetSecTime(music.PlayId()), sec - 2 + 1, 0.02);

    music.Stop(), Run(0.1);
    Run(1);
    EXPECT_LT(PeakLevel(0.5), 0.001);
    music.Start(2, 4, true);  // the music starts paused
    Run(1);
    EXPECT_LT(PeakLevel(0.5), 0.001);
    music.Resume(4);
    Run(1);
    EXPECT_GT(PeakLevel(0.5), 0.4);
    music.Start(2, 13, false);  // at 13 s, the song is already over
    EXPECT_NO_THROW(music.UpdateAudioSync(13));
}

}
