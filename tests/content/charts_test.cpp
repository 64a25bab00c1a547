#include "../../content/builder/builder.h"

#include <gtest/gtest.h>

#include <fstream>

namespace velmorine::content {

void PlanCharts(Plan& plan);

// A chart that somebody has written takes the place of ours, if the game can play it.
TEST(Charts, AreTakenAsTheyAreWritten) {
    const std::filesystem::path root = testing::TempDir() + "charts";
    const auto write = [&](const std::string& file, const std::string& text) {
        std::filesystem::create_directories((root / file).parent_path());
        std::ofstream(root / file, std::ios::binary) << text;
    };
    const std::string head("MThd\0\0\0\6\0\0\0\1\1\340MTrk\0\0\0", 21), end("\140\377\57\0", 4);
    const std::string silent = head + '\4' + end;
    const std::string chart = head + '\14' + std::string("\0\235\0\2\140\215\0\0", 8) + end;  // starts the music
    write("content/songs/group.json", R"({"songs": [{"file": "boat"}]})");
    write("content/songs/boat.score", "part melody lead 0\n");
    write("content/sync/sync.score", "part drum bell kick\n");
    write("content/songs/boat_4.seq", chart), write("content/songs/boat_7.seq", "notes");
    write("content/songs/boat_13.seq", silent);
    write("content/songs/boat_5.seq", chart);

    Plan plan(root);
    PlanCharts(plan);
    ASSERT_EQ(plan.jobs.size(), 4u);
    EXPECT_EQ(plan.jobs[0].make().at(0).path, "songs/boat_4.seq");
    EXPECT_EQ(plan.jobs[0].make().at(0).bytes, chart);
    for (const auto& [job, fault] : {std::pair(1, "boat_7.seq: "), {2, "boat_13.seq: nothing starts the music"}}) try {
            plan.jobs[size_t(job)].make();
            ADD_FAILURE() << fault;
        } catch (const std::exception& error) {
            EXPECT_EQ(std::string(error.what()).find(std::string("content/songs/") + fault), 0u) << error.what();
        }
    EXPECT_EQ(plan.faults, std::vector<std::string>{"content/songs/boat_5.seq: no song takes a chart of this name"});
    std::filesystem::remove_all(root);
}

}
