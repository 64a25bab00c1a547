#include "../../content/builder/builder.h"

#include <gtest/gtest.h>

#include <fstream>
#include <sstream>

namespace velmorine::content {

namespace fs = std::filesystem;

static std::string Read(const fs::path& path) {
    std::ifstream file(path);
    return {std::istreambuf_iterator<char>(file), {}};
}

static int made = 0, planned = 0;
static bool isTorn = false;

// Makes a file of each text, and needs one more.
static void PlanTexts(Plan& plan) {
    planned++;
    if (isTorn) return plan.faults.push_back("torn");
    for (auto& text : plan.Find("texts", ".txt"))
        plan.jobs.push_back({.name = fs::path(text).stem(), .inputs = {text}, .make = [text]() -> std::vector<File> {
                                 made++;
                                 const std::string words = Read(fs::path(testing::TempDir()) / "checkout" / text);
                                 if (words == "bad") throw std::runtime_error("cannot be made");
                                 return {{"out/" + fs::path(text).stem().string(), words + "!"}};
                             }});
    plan.references.emplace_back("out/a", "the test");
}

const std::vector<Step> steps = {{"texts", {"code.cpp"}, PlanTexts}};

TEST(Builder, MakesWhatChanged) {
    const fs::path checkout = testing::TempDir() + "checkout", assets = testing::TempDir() + "assets";
    fs::create_directories(checkout / "texts");
    const auto write = [&](const char* file, const char* words) { std::ofstream(checkout / file) << words; };
    const auto build = [&] {
        made = 0;
        std::string faults;
        for (auto& fault : Build(checkout, assets)) faults += fault + "\n";
        return faults;
    };
    write("code.cpp", "one");
    fs::last_write_time(checkout / "code.cpp", fs::file_time_type::min());  // as old as it gets: built into the program
    write("texts/a.txt", "A"), write("texts/b.txt", "B");
    EXPECT_EQ(build(), "");
    EXPECT_EQ(made, 2);
    EXPECT_EQ(Read(assets / "out/a"), "A!");
    planned = 0;
    EXPECT_EQ(build(), "");
    EXPECT_EQ(planned, 0);  // not even looked at
    ++thisYear;
    EXPECT_EQ(build(), "");
    EXPECT_EQ(planned, 1) << "calendars go on";

    write("texts/a.txt", "AA");  // a changed source, a lost file, changed code
    EXPECT_EQ(build(), "");
    EXPECT_EQ(made, 1);
    EXPECT_EQ(Read(assets / "out/a"), "AA!");
    fs::remove(assets / "out/b");
    EXPECT_EQ(build(), "");
    EXPECT_EQ(made, 1);
    std::ofstream(assets / "out/b");  // as a power cut leaves it
    EXPECT_EQ(build(), "");
    EXPECT_EQ(made, 1);
    fs::create_directories(assets / "out/a.half");  // stands in the way, as a full disk does
    write("texts/a.txt", "AAA");
    EXPECT_NE(build(), "");
    EXPECT_EQ(build(), "");
    EXPECT_EQ(Read(assets / "out/a"), "AAA!");
    write("code.cpp", "two");
    EXPECT_EQ(build(), "");
    EXPECT_EQ(made, 2);

    write("texts/a.txt", "A"), isTorn = true;  // what it had made stays, since it may be asked for again
    EXPECT_EQ(build(), "texts: torn\n");
    isTorn = false;
    EXPECT_EQ(build(), "");
    EXPECT_EQ(made, 1);
    write("texts/b.txt", "bad");  // the old one stays until it can be made again
    for (int i = 0; i < 2; i++) EXPECT_EQ(build(), "texts/b: cannot be made\n");
    EXPECT_EQ(Read(assets / "out/b"), "B!");
    fs::remove(checkout / "texts/a.txt"), fs::remove(checkout / "texts/b.txt");
    EXPECT_EQ(build(), "out/a is missing, but used in the test\n");
    EXPECT_FALSE(fs::exists(assets / "out/b"));
}

}
