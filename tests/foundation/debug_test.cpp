/*
 * Checks the profiler's records and reports against a hand-driven clock, and logging against
 * captured output. The profiler test replaces the global `MiniProfiler::Clock` and must put it
 * back before the local counter behind it dies. The log tests read what a `LogListener` collects,
 * or point stderr elsewhere and restore it.
 */
#include "foundation/debug/debug.h"

#include "foundation/debug/mini_profiler.h"
#include "support/log_listener.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <thread>

namespace velmorine {

TEST(MiniProfiler, RecordsSlowSteps) {
    uint64_t now = 1000;
    const auto clock = std::exchange(MiniProfiler::Clock, [&] { return now; });
    // The fake clock is installed before the reset and the group, so recorded times count from
    // 1000: the `sort` call starts at 1060 and gets T:60.
    MiniProfiler::ResetEnvironment();
    MiniProfilerGroup group("load", {{"draw", 4}, {"sort", 4}, {"idle", 1}}, 5, DateTime(2019, 3, 15));
    const auto measureStep = [&](int section, int ms) { group.Ready(section), now += ms, group.Check(section); };
    measureStep(0, 3), now += 50, measureStep(0, 3), group.Next();  // the times of two calls in one step are added up
    measureStep(0, 4), group.Next();                                // this time is too short to be recorded
    group.Ready(0), group.Next();                                   // `Check` isn't called
    measureStep(1, 6), measureStep(0, 7), group.Next();
    // The clock still advances by 99, but a paused group records nothing, so `sort` keeps its
    // single entry of 6 ms.
    group.Pause = true, measureStep(1, 99), group.Next(), group.Pause = false;
    EXPECT_FALSE(group[0].IsChecked());
    measureStep(0, 9);
    EXPECT_TRUE(group[0].IsChecked());
    MiniProfiler::Clock = clock;

    EXPECT_EQ(group[0].ToString(), "TAG:draw, COUNT:2\r\nIDX:0, N:0, T:0, L:6, C:2\r\nIDX:1, N:3, T:66, L:7, C:1\r\n");
    // Steps 1 and 2 recorded nothing and give rows of empty cells. `idle` has no entries and gets
    // no columns.
    EXPECT_EQ(group.ToCsv(group.BuildTimeline(), true),
              "\"load_2019-03-15 00:00:00\",NO.0,\"draw\",2,NO.1,\"sort\",1\r\n"
              "0,0,6,2,,,\r\n1,,,,,,\r\n2,,,,,,\r\n3,66,7,1,60,6,1\r\n");
    EXPECT_EQ(group.ToLatencyReportText(group.BuildLatencyReport(5)),
              "LATENCY_REPORT\r\n"
              "RANK:0, TAG:draw, LATENCY:7, {P:0, I:1, N:3, T:66, L:7, C:1}\r\n"
              "RANK:1, TAG:draw, LATENCY:6, {P:0, I:0, N:0, T:0, L:6, C:2}\r\n"
              "RANK:2, TAG:sort, LATENCY:6, {P:1, I:0, N:3, T:60, L:6, C:1}\r\n");
    std::string text = ">";
    group.PrintHeader(text), group.PrintProfiler(text, 2), group.PrintTail(text), group[1].PrintLine(text, 0);
    EXPECT_EQ(text,
              ">GROUPTAG:load, DATE:2019-03-15 00:00:00\r\nPROFILER:2\r\nTAG:idle, COUNT:0\r\nEND\r\n"
              "IDX:0, N:3, T:60, L:6, C:1\r\n");
    EXPECT_TRUE(group.GroupTag() == "load" && group.StartDate() == DateTime(2019, 3, 15) && group.Count() == 3);
    EXPECT_EQ(group.FindIndex("sort"), 1);
    EXPECT_EQ(group.FindIndex("none"), -1);
}

TEST(Log, KeepsLinesFromAllThreadsIntact) {
    LogListener log;
    {
        std::vector<std::jthread> threads;
        for (int i = 0; i < 4; ++i)
            threads.emplace_back([] {
                for (int line = 0; line < 2000; ++line) Log("damaged");
            });
    }
    // Each line is 7 letters and a newline, so 8 bytes. The threads were joined at the end of the
    // inner scope, so nothing is still being written.
    EXPECT_EQ(log.lines.size(), 4 * 2000 * 8);
}

TEST(Log, DropsOnlyLinesThatCannotBeWritten) {
    int pipeEnds[2];
    ASSERT_EQ(pipe(pipeEnds), 0);
    const int fullDevice = open("/dev/full", O_WRONLY), originalStderr = dup(STDERR_FILENO);
    // Writes to /dev/full fail with ENOSPC, so this line is lost, but the next one must still get
    // through.
    dup2(fullDevice, STDERR_FILENO), Log("lost");
    dup2(pipeEnds[1], STDERR_FILENO), Log("kept");
    dup2(originalStderr, STDERR_FILENO);
    // No write end may stay open: reading an empty pipe then returns 0 bytes at once instead of
    // blocking the test.
    for (const int file : {fullDevice, originalStderr, pipeEnds[1]}) close(file);
    std::string lines(100, 0);
    lines.resize(read(pipeEnds[0], lines.data(), lines.size())), close(pipeEnds[0]);
    EXPECT_EQ(lines, "kept\n");
}

TEST(Debug, LogsMessagesAndThrowsOnFailedAssertions) {
    LogListener log;
    Zevra::Debug::Pause("x {}", 5);
    Zevra::DebugZU::Log([] { return "made"; });
    Zevra::DebugZ::LogErrorFormat("{}!", 1.5);
    EXPECT_EQ(log.lines, "[Debugging] Pause: x 5\nmade\nERROR: 1.5!\n");
    Zevra::Debug::Assert(true, "");
    EXPECT_THROW(Zevra::Debug::Assert(false, "x"), Zevra::QuibException);
}

}
