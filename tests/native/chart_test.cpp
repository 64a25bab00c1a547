/*
 * Reads charts that ChartBuilder makes in memory, and checks the parsed events, tempos and
 * measures, the playback cursor, and the errors for invalid files. A context holds an opened
 * chart, and a sequencer is opened on a context to move through it. The fixture opens the native
 * library for each test and replaces the clock with a variable, so playback time passes only when
 * a test changes it.
 */
#include "native/chart/seq.h"
#include "native/chart/seq_context.h"
#include "native/chart/seq_sequencer.h"
#include "native/chart_builder.h"
#include "native/platform_clock.h"
#include "support/log_listener.h"

#include <gtest/gtest.h>

#include <fstream>

namespace velmorine {

struct ChartTest : testing::Test {
    ChartTest() {
        // The library gets room for only two open charts, which LimitsNumberOfOpenCharts relies
        // on.
        seq::seq_open(2, 2, 2);
        PlatformClock::now = [this] { return now; };
    }
    ~ChartTest() override {
        seq::seq_close();
        PlatformClock::now = realClock;
    }
    double now = 1000;
    // Members are initialized before the constructor's body runs, so this still saves the real
    // clock. The destructor puts it back, because the replacement refers to this fixture.
    decltype(PlatformClock::now) realClock = PlatformClock::now;
    SeqContext context;
    SeqSequencer sequencer;
    LogListener log;
};

// Two 4/4 measures at 120 bpm, then 3/4 at 60 bpm from tick 3840. Lasts 16 seconds.
static std::string MakeTwoTempoChart() {
    // At 480 ticks per beat, 120 bpm is 960 ticks per second, so tick 3840 is at 4 s. The other
    // 5760 ticks pass at 480 per second and take 12 s. The three notes at tick 1920 are added in
    // descending order of their kind, so that the reader has something to sort.
    return ChartBuilder()
        .Track(9600)
        .Text("a remark")
        .Text("layout 107")
        .Text("object 1 song.a.bytes")
        .Tempo(3840, 1'000'000)
        .Signature(3840, 3, 2)
        .Track(5000)
        .Note(1920, 8, 13)
        .Note(1920, 6, 12)
        .Note(1920, 10, 11)
        .Note(96, 13, 0, 1)
        .Track(5000)
        .Note(4320, 0, 0, 0, 480)
        .Bytes();
}

TEST_F(ChartTest, ReadsEventsTemposAndMeasures) {
    ASSERT_TRUE(context.OpenFromMemory(MakeTwoTempoChart())) << log.lines;
    const auto& info = *context.Info();
    EXPECT_EQ(info.type, 107);
    EXPECT_EQ(info.tickLength, 9600);
    EXPECT_DOUBLE_EQ(info.secLength, 16);
    // Only the notes count as events. Texts, tempos and signatures don't.
    EXPECT_EQ(info.eventCount, 5);
    EXPECT_STREQ(context.GetObject(1)->data, "song.a.bytes");
    EXPECT_EQ(context.GetObject(0), nullptr);

    const auto& startEvent = *context.GetEvent(0);  // this event starts the music
    EXPECT_EQ(startEvent.objectId, 1);
    EXPECT_FLOAT_EQ(startEvent.sec, 0.1f);
    // Events at the same time are sorted by property.
    for (int i = 1; i <= 3; ++i) EXPECT_EQ(context.GetEvent(i)->property, 10 + i);
    const auto& lastEvent = *context.GetEvent(4);
    // The note starts at tick 4320, which is 480 ticks after the tempo change: 4 s + 1 s. It lasts
    // 480 ticks, so it ends one second later.
    EXPECT_FLOAT_EQ(lastEvent.sec, 5);
    EXPECT_FLOAT_EQ(lastEvent.secEnd, 6);
    EXPECT_EQ(context.GetEventFromChannel(0, 0), &lastEvent);
    EXPECT_EQ(context.GetEventFromChannel(0, 1), nullptr);
    EXPECT_EQ(context.GetEventFromChannel(0, -1), nullptr);
    EXPECT_EQ(context.GetEvent(5), nullptr);

    EXPECT_EQ(info.tempoCount, 2);
    EXPECT_EQ(context.GetTempo(1)->beatPerMeasure, 3);
    EXPECT_DOUBLE_EQ(context.GetTempo(1)->tickPerSec, 480);
    EXPECT_EQ(info.measureCount, 6);  // two with four beats, four with three
    EXPECT_EQ(context.GetMeasure(1)->eventStartId, 1);
    EXPECT_EQ(context.GetMeasure(1)->eventCount, 3);
    EXPECT_EQ(context.SecToTick(5), 4320);
    // The last tempo simply continues: 3840 + 16 s * 480 = 11520.
    EXPECT_EQ(context.SecToTick(20), 11520);  // beyond the end of the chart
    EXPECT_EQ(context.SecToTick(-0.1f), -1);
    EXPECT_FLOAT_EQ(context.TickToSec(4320), 5);
}

TEST_F(ChartTest, CursorFollowsClock) {
    ASSERT_TRUE(context.OpenFromMemory(MakeTwoTempoChart()));
    ASSERT_TRUE(sequencer.Open(context, 0, 256));
    sequencer.Play();
    now += 5.25;
    EXPECT_EQ(sequencer.Tick(), 0);  // playback only advances in Update()
    EXPECT_GE(sequencer.Update(), 1);
    // 5.25 s is 1.25 s after the tempo change, so the tick is 3840 + 1.25 * 480 = 4440.
    EXPECT_EQ(sequencer.Tick(), 4440);
    EXPECT_FLOAT_EQ(sequencer.Sec(), 5.25);
    // Two whole measures have passed, and 1.25 of the three beats in the next one.
    EXPECT_FLOAT_EQ(sequencer.Measure(), 2 + 1.25f / 3);
    EXPECT_FLOAT_EQ(sequencer.Beat01(), 0.25);
    EXPECT_FLOAT_EQ(sequencer.BeatInMeasure(), 1.25);
    EXPECT_EQ(sequencer.TickInTempo(), 600);
    EXPECT_EQ(sequencer.TempoId(), 1);

    sequencer.Pause();
    // Time that passes during a pause must not be made up later. After Play(), one second adds
    // just 480 ticks.
    now += 100;
    sequencer.Update();
    EXPECT_EQ(sequencer.Tick(), 4440);
    sequencer.Play();
    now += 1;
    sequencer.Update();
    EXPECT_EQ(sequencer.Tick(), 4920);

    // A negative time is ignored, and the cursor stays where it is.
    sequencer.SetSec(-1);
    EXPECT_EQ(sequencer.Tick(), 4920);
    sequencer.SetSec(1);
    now += 0.5;
    sequencer.Update();
    // The cursor is back in the first tempo: 1.5 s * 960 = 1440.
    EXPECT_EQ(sequencer.Tick(), 1440);
    sequencer.SetNormalizedTime(0.5);
    // The normalized time is a share of the ticks, not of the seconds. Half of the 16 seconds
    // would be tick 5760.
    EXPECT_EQ(sequencer.Tick(), 4800);
    EXPECT_FALSE(sequencer.IsEnd());

    now += 60;
    EXPECT_LT(sequencer.Update(), 1);
    EXPECT_TRUE(sequencer.IsEnd());
    sequencer.Stop();
    EXPECT_TRUE(sequencer.IsEnd());
    // The cursor stops at the last tick of the chart, and Stop() doesn't move it back to the
    // start.
    EXPECT_EQ(sequencer.Tick(), 9600);
}

TEST_F(ChartTest, FindsEventsInView) {
    ASSERT_TRUE(context.OpenFromMemory(MakeTwoTempoChart()));
    ASSERT_TRUE(sequencer.Open(context, 0, 1));
    // The end of the range is included: the notes at tick 1920 are found here, but not with a
    // length of 1919 below.
    EXPECT_TRUE(sequencer.ViewEvent(0, 1920, false, 1));
    EXPECT_EQ(sequencer.ViewEventList, (std::vector{1, 2, 3}));
    // The second argument is a length, not an end. The range goes from 4000 to 5000 and contains
    // the note at 4320. The list is replaced by each search, also by one that finds nothing.
    EXPECT_TRUE(sequencer.ViewEvent(4000, 1000, true, 0));
    EXPECT_EQ(sequencer.ViewEventList, (std::vector{4}));
    EXPECT_FALSE(sequencer.ViewEvent(0, 1919, false, 1));
    EXPECT_TRUE(sequencer.ViewEventList.empty());
}

TEST_F(ChartTest, LimitsNumberOfOpenCharts) {
    SeqContext secondContext, thirdContext;
    ASSERT_TRUE(context.OpenFromMemory(MakeTwoTempoChart()));
    ASSERT_TRUE(context.OpenFromMemory(MakeTwoTempoChart()));  // closes the previous chart first
    ASSERT_TRUE(secondContext.OpenFromMemory(MakeTwoTempoChart()));
    EXPECT_FALSE(thirdContext.OpenFromMemory(MakeTwoTempoChart()));
    // After a failure, the id holds the error code instead of a context.
    EXPECT_EQ(thirdContext.ContextId(), seq::SEQ_ERROR_CONTEXT_FULL);
    secondContext.Close();
    EXPECT_TRUE(thirdContext.OpenFromMemory(MakeTwoTempoChart()));
    EXPECT_FALSE(sequencer.Open(secondContext, 0, 256));
}

TEST_F(ChartTest, RejectsAndLogsInvalidCharts) {
    const std::string validChart = MakeTwoTempoChart();
    // Applies one change to an otherwise empty chart of 9600 ticks, so that this change is the
    // reason for the error.
    const auto buildChart = [](auto change) {
        ChartBuilder builder;
        change(builder.Track(9600));
        return builder.Bytes();
    };
    // The header has 14 bytes, so 12 bytes end inside it, and byte 12 starts the ticks per beat,
    // where a set high bit means SMPTE time. Dropping 5 bytes removes the end of the last track. A
    // signature of 1 and 6 makes measures of 1/64: at 1 tick per beat they are shorter than a
    // tick, and at 480 they have 30 ticks, which gives over 100,000 measures in less than an hour.
    const struct {
        std::string bytes, reason;
    } cases[] = {
        {"", "not a MIDI file"},
        {validChart.substr(0, 12), "cut off"},
        {validChart.substr(0, validChart.size() - 5), "cut off"},
        {buildChart([](auto& chart) { chart.Tempo(0, 10); }), "tempo"},
        {buildChart([](auto& chart) { chart.Tempo(480, 16'000'000); }), "tempo"},
        {buildChart([](auto& chart) { chart.Signature(0, 0, 2); }), "signature"},
        {buildChart([](auto& chart) { chart.Put(0, "\xF4"); }), "stray"},
        {buildChart([](auto& chart) { chart.Text("layout 105"); }), "layout"},
        {buildChart([](auto& chart) { chart.Text("object 127 x"); }), "object"},
        {ChartBuilder().Track(0).Bytes(), "empty"},
        {ChartBuilder().Track(200'000'000).Bytes(), "hour"},
        {ChartBuilder().Track(200'000).Signature(0, 1, 6).Bytes(1), "no length"},
        {ChartBuilder().Track(3'200'000).Signature(0, 1, 6).Bytes(), "too many measures"},
        {validChart.substr(0, 12) + '\xE7' + validChart.substr(13), "SMPTE"},
    };
    for (auto& [bytes, reason] : cases) {
        // Without this, the reason could be found in the message of an earlier case.
        log.lines.clear();
        EXPECT_FALSE(context.OpenFromMemory(bytes));
        EXPECT_NE(log.lines.find(reason), std::string::npos) << "expected '" << reason << "', got " << log.lines;
    }
    log.lines.clear();
    EXPECT_FALSE(context.OpenFromUri("file:///no.seq"));
    // The number before the path is its length plus one: 14 + 1 here, and 7 + 1 for the file
    // below.
    EXPECT_TRUE(log.lines.starts_with("seq.seq_context_open_from_uri(15, file:///no.seq) = -308")) << log.lines;
    log.lines.clear();
    EXPECT_FALSE(context.Open("/no.seq"));
    EXPECT_TRUE(log.lines.starts_with("seq.seq_context_open_from_file(8, /no.seq) = -308")) << log.lines;
}

TEST_F(ChartTest, ReadsFiles) {
    const std::string path = testing::TempDir() + "two_tempos.seq";
    // The temporary stream is destroyed at the end of this statement, so the file is complete and
    // closed before it's read.
    std::ofstream(path) << MakeTwoTempoChart();
    ASSERT_TRUE(context.Open(path)) << log.lines;
    EXPECT_EQ(context.Info()->path, path);
    EXPECT_FALSE(seq::seq_is_warning(99'999));
    EXPECT_TRUE(seq::seq_is_warning(100'000));
}

}
