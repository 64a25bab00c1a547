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
        seq::seq_open(2, 2, 2);
        PlatformClock::now = [this] { return now; };
    }
    ~ChartTest() override {
        seq::seq_close();
        PlatformClock::now = realClock;
    }
    double now = 1000;
    decltype(PlatformClock::now) realClock = PlatformClock::now;
    SeqContext context;
    SeqSequencer sequencer;
    LogListener log;
};

// Two 4/4 measures at 120 bpm, then 3/4 at 60 bpm from tick 3840. Lasts 16 seconds.
static std::string TwoTempos() {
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
    ASSERT_TRUE(context.OpenFromMemory(TwoTempos())) << log.lines;
    const auto& info = *context.Info();
    EXPECT_EQ(info.type, 107);
    EXPECT_EQ(info.tickLength, 9600);
    EXPECT_DOUBLE_EQ(info.secLength, 16);
    EXPECT_EQ(info.eventCount, 5);
    EXPECT_STREQ(context.GetObject(1)->data, "song.a.bytes");
    EXPECT_EQ(context.GetObject(0), nullptr);

    const auto& start = *context.GetEvent(0);  // this event starts the music
    EXPECT_EQ(start.objectId, 1);
    EXPECT_FLOAT_EQ(start.sec, 0.1f);
    // Events at the same time are sorted by property.
    for (int i = 1; i <= 3; ++i) EXPECT_EQ(context.GetEvent(i)->property, 10 + i);
    const auto& last = *context.GetEvent(4);
    EXPECT_FLOAT_EQ(last.sec, 5);
    EXPECT_FLOAT_EQ(last.secEnd, 6);
    EXPECT_EQ(context.GetEventFromChannel(0, 0), &last);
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
    EXPECT_EQ(context.SecToTick(20), 11520);  // beyond the end of the chart
    EXPECT_EQ(context.SecToTick(-0.1f), -1);
    EXPECT_FLOAT_EQ(context.TickToSec(4320), 5);
}

TEST_F(ChartTest, CursorFollowsClock) {
    ASSERT_TRUE(context.OpenFromMemory(TwoTempos()));
    ASSERT_TRUE(sequencer.Open(context, 0, 256));
    sequencer.Play();
    now += 5.25;
    EXPECT_EQ(sequencer.Tick(), 0);  // playback only advances in Update()
    EXPECT_GE(sequencer.Update(), 1);
    EXPECT_EQ(sequencer.Tick(), 4440);
    EXPECT_FLOAT_EQ(sequencer.Sec(), 5.25);
    EXPECT_FLOAT_EQ(sequencer.Measure(), 2 + 1.25f / 3);
    EXPECT_FLOAT_EQ(sequencer.Beat01(), 0.25);
    EXPECT_FLOAT_EQ(sequencer.BeatInMeasure(), 1.25);
    EXPECT_EQ(sequencer.TickInTempo(), 600);
    EXPECT_EQ(sequencer.TempoId(), 1);

    sequencer.Pause();
    now += 100;
    sequencer.Update();
    EXPECT_EQ(sequencer.Tick(), 4440);
    sequencer.Play();
    now += 1;
    sequencer.Update();
    EXPECT_EQ(sequencer.Tick(), 4920);

    sequencer.SetSec(-1);
    EXPECT_EQ(sequencer.Tick(), 4920);
    sequencer.SetSec(1);
    now += 0.5;
    sequencer.Update();
    EXPECT_EQ(sequencer.Tick(), 1440);
    sequencer.SetNormalizedTime(0.5);
    EXPECT_EQ(sequencer.Tick(), 4800);
    EXPECT_FALSE(sequencer.IsEnd());

    now += 60;
    EXPECT_LT(sequencer.Update(), 1);
    EXPECT_TRUE(sequencer.IsEnd());
    sequencer.Stop();
    EXPECT_TRUE(sequencer.IsEnd());
    EXPECT_EQ(sequencer.Tick(), 9600);
}

TEST_F(ChartTest, FindsEventsInView) {
    ASSERT_TRUE(context.OpenFromMemory(TwoTempos()));
    ASSERT_TRUE(sequencer.Open(context, 0, 1));
    EXPECT_TRUE(sequencer.ViewEvent(0, 1920, false, 1));
    EXPECT_EQ(sequencer.ViewEventList, (std::vector{1, 2, 3}));
    EXPECT_TRUE(sequencer.ViewEvent(4000, 1000, true, 0));
    EXPECT_EQ(sequencer.ViewEventList, (std::vector{4}));
    EXPECT_FALSE(sequencer.ViewEvent(0, 1919, false, 1));
    EXPECT_TRUE(sequencer.ViewEventList.empty());
}

TEST_F(ChartTest, LimitsNumberOfOpenCharts) {
    SeqContext second, third;
    ASSERT_TRUE(context.OpenFromMemory(TwoTempos()));
    ASSERT_TRUE(context.OpenFromMemory(TwoTempos()));  // closes the previous chart first
    ASSERT_TRUE(second.OpenFromMemory(TwoTempos()));
    EXPECT_FALSE(third.OpenFromMemory(TwoTempos()));
    EXPECT_EQ(third.ContextId(), seq::SEQ_ERROR_CONTEXT_FULL);
    second.Close();
    EXPECT_TRUE(third.OpenFromMemory(TwoTempos()));
    EXPECT_FALSE(sequencer.Open(second, 0, 256));
}

TEST_F(ChartTest, RejectsAndLogsInvalidCharts) {
    const std::string good = TwoTempos();
    const auto with = [](auto change) {
        ChartBuilder builder;
        change(builder.Track(9600));
        return builder.Bytes();
    };
    const struct {
        std::string bytes, reason;
    } cases[] = {
        {"", "not a MIDI file"},
        {good.substr(0, 12), "cut off"},
        {good.substr(0, good.size() - 5), "cut off"},
        {with([](auto& chart) { chart.Tempo(0, 10); }), "tempo"},
        {with([](auto& chart) { chart.Tempo(480, 16'000'000); }), "tempo"},
        {with([](auto& chart) { chart.Signature(0, 0, 2); }), "signature"},
        {with([](auto& chart) { chart.Put(0, "\xF4"); }), "stray"},
        {with([](auto& chart) { chart.Text("layout 105"); }), "layout"},
        {with([](auto& chart) { chart.Text("object 127 x"); }), "object"},
        {ChartBuilder().Track(0).Bytes(), "empty"},
        {ChartBuilder().Track(200'000'000).Bytes(), "hour"},
        {ChartBuilder().Track(200'000).Signature(0, 1, 6).Bytes(1), "no length"},
        {ChartBuilder().Track(3'200'000).Signature(0, 1, 6).Bytes(), "too many measures"},
        {good.substr(0, 12) + '\xE7' + good.substr(13), "SMPTE"},
    };
    for (auto& [bytes, reason] : cases) {
        log.lines.clear();
        EXPECT_FALSE(context.OpenFromMemory(bytes));
        EXPECT_NE(log.lines.find(reason), std::string::npos) << "expected '" << reason << "', got " << log.lines;
    }
    log.lines.clear();
    EXPECT_FALSE(context.OpenFromUri("file:///no.seq"));
    EXPECT_TRUE(log.lines.starts_with("seq.seq_context_open_from_uri(15, file:///no.seq) = -308")) << log.lines;
    log.lines.clear();
    EXPECT_FALSE(context.Open("/no.seq"));
    EXPECT_TRUE(log.lines.starts_with("seq.seq_context_open_from_file(8, /no.seq) = -308")) << log.lines;
}

TEST_F(ChartTest, ReadsFiles) {
    const std::string path = testing::TempDir() + "two_tempos.seq";
    std::ofstream(path) << TwoTempos();
    ASSERT_TRUE(context.Open(path)) << log.lines;
    EXPECT_EQ(context.Info()->path, path);
    EXPECT_FALSE(seq::seq_is_warning(99'999));
    EXPECT_TRUE(seq::seq_is_warning(100'000));
}

}
