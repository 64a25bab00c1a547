#include "native/chart/seq.h"
#include "native/chart/seq_context.h"
#include "native/chart/seq_sequencer.h"
#include "native/chart_builder.h"
#include "native/sound_test.h"

namespace velmorine {

// The song starts 0.1 s into the chart, and by default, each note is judged 0.1 s after its time in the chart. So each
// beat must be audible exactly when its note is judged, at any frame rate.
TEST_F(SoundTest, PlaysEachBeatWhenItsNoteIsJudged) {
    seq::seq_open(1, 1, 1);
    const auto song = MinaAudio::OpenOneshot(WriteTone(2, 1), false);
    for (const double frame : {1 / 60.0, 0.031}) {
        SeqContext chart;
        SeqSequencer cursor;
        ASSERT_TRUE(chart.OpenFromMemory(ChartBuilder().Track(3840).Note(96, 13, 0, 1).Note(960, 0, 0).Bytes()));
        ASSERT_TRUE(cursor.Open(chart, 0, 256));
        const SEQEvent start = *chart.GetEvent(0), note = *chart.GetEvent(1);
        ASSERT_EQ(start.objectId, 1);
        MinaAudio::StopAll();
        Run(0.1);
        playedFrames.clear();
        cursor.Play();
        const double begin = now;
        for (bool isStarted = false; now < begin + 1.5; now += frame) {
            cursor.Update();
            if (!isStarted && cursor.Sec() >= start.sec) {
                isStarted = true;
                song->Play(1, 0.5, cursor.Sec() - start.sec, false);
            }
            MinaAudio::Update();
        }
        const auto isLoud = [](Frame at) { return std::abs(at.left) > 3000; };
        const auto beat = std::find_if(playedFrames.begin(), playedFrames.end(), isLoud) - playedFrames.begin();
        EXPECT_NEAR(static_cast<double>(beat) / 44100, note.sec + 0.1, 0.005);
    }
    seq::seq_close();
}

}
