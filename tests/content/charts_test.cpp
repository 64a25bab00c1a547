/*
 * Checks how PlanCharts turns the files of a song into chart jobs, from chart files lying beside
 * the score or generated from the score itself. The fixture writes a small checkout with one song,
 * boat, and the tests add scores and charts to it. Planning only fills the jobs and errors of the
 * BuildContext; a chart's content is examined when createFiles runs, so a bad one shows up there
 * as an exception.
 */
#include "../../content/builder/builder.h"
#include "native/chart/chart.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <fstream>

namespace velmorine::content {

void PlanCharts(BuildContext& context);

struct ChartsTest : testing::Test {
    // Binary mode matters because the charts contain arbitrary bytes that must arrive unchanged.
    void Write(const std::string& file, const std::string& text) const {
        std::filesystem::create_directories((root / file).parent_path());
        std::ofstream(root / file, std::ios::binary) << text;
    }
    ChartsTest() {
        Write("content/songs/group.json", R"({"songs": [{"file": "boat"}]})");
        Write("content/sync/sync.score", "part drum bell kick\n");
    }
    ~ChartsTest() override { std::filesystem::remove_all(root); }

    const std::filesystem::path root = testing::TempDir() + "charts";
};

// A chart file in content/songs replaces the generated chart. If it is invalid, its job fails.
TEST_F(ChartsTest, PrefersChartFilesToGeneratedOnes) {
    // The lengths are given because the strings contain zero bytes, which would otherwise end them
    // early. The header stops before the last byte of the track length, which each chart adds:
    // '\4' for the 4 bytes of trackEnd alone, and octal '\14', which is 12, for 8 more bytes
    // before it.
    const std::string header("MThd\0\0\0\6\0\0\0\1\1\340MTrk\0\0\0", 21), trackEnd("\140\377\57\0", 4);
    const std::string silentChart = header + '\4' + trackEnd;
    // Unlike `silentChart`, this chart contains an event that starts the music.
    const std::string chart = header + '\14' + std::string("\0\235\0\2\140\215\0\0", 8) + trackEnd;
    Write("content/songs/boat.score", "part melody lead 0\n");
    Write("content/songs/boat_4.seq", chart), Write("content/songs/boat_7.seq", "notes");
    Write("content/songs/boat_13.seq", silentChart);
    Write("content/songs/boat_5.seq", chart);

    BuildContext context(root);
    PlanCharts(context);
    ASSERT_EQ(context.jobs.size(), 4u);
    // Jobs 0 to 2 belong to boat_4, boat_7 and boat_13. The chart boat_5 gets no job, only the
    // error checked at the end.
    EXPECT_EQ(context.jobs[0].createFiles().at(0).path, "songs/boat_4.seq");
    EXPECT_EQ(context.jobs[0].createFiles().at(0).bytes, chart);
    for (const auto& [job, fault] : {std::pair(1, "boat_7.seq: "), {2, "boat_13.seq: the music never starts"}}) try {
            context.jobs[size_t(job)].createFiles();
            ADD_FAILURE() << fault;
        } catch (const std::exception& error) {
            // The position 0 requires the message to begin with the file's path, so the reader
            // learns at once which chart is at fault.
            EXPECT_EQ(std::string(error.what()).find(std::string("content/songs/") + fault), 0u) << error.what();
        }
    EXPECT_EQ(context.errors, std::vector<std::string>{"content/songs/boat_5.seq: no song has a chart with this name"});
}

// A complete verse must be enough for playable charts, even if the rest of the score is unfinished.
TEST_F(ChartsTest, GeneratesChartsFromUnfinishedScores) {
    const std::string verse = "part melody lead 0\nsection verse 8\n taps lead\n lead ";
    std::string tune;
    for (int measure = 0; measure < 8; measure++) tune += "c5:4 e g e | ";
    // Each ending follows a complete verse of eight measures and breaks off differently, for
    // example in a chorus without notes or with a length of 0.
    for (const std::string ending :
         {"", "section chorus 4", "section chorus like verse\n taps", "section chorus like verse\n lead .",
          "section chorus 0\n taps lead", "section rest 4\nsection chorus like verse"}) {
        SCOPED_TRACE(ending);
        Write("content/songs/boat.score", verse + tune + "\n" + ending);
        BuildContext context(root);
        PlanCharts(context);
        for (auto& job : context.jobs) {
            if (job.name == "sync") continue;
            std::string fault;
            // The generated bytes must also be readable by Chart::Read, which explains a failure
            // in fault.
            const auto chart = Chart::Read(job.createFiles().at(0).bytes, job.name, fault);
            ASSERT_TRUE(chart) << fault;
            EXPECT_GE(std::ranges::count(chart->events, 0, &SEQEvent::property), 12) << job.name;
        }
    }
    // One note of length 64 fills all four measures, just as four notes of length 4 fill one
    // measure above. Planning accepts this score, and only creating the chart fails.
    Write("content/songs/boat.score", "part melody lead 0\nsection verse 4\n lead c5:64\n");
    BuildContext context(root);
    PlanCharts(context);
    EXPECT_THROW(context.jobs[0].createFiles(), std::runtime_error) << "the song has nothing to play";
}

}
