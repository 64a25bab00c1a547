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

static int jobCount = 0, planCount = 0;
static bool hasError = false;

// Plans one output file for each text file. Also declares that out/a is required.
static void PlanTexts(BuildContext& context) {
    planCount++;
    if (hasError) return context.errors.push_back("torn");
    for (auto& text : context.FindFiles("texts", ".txt"))
        context.jobs.push_back(
            {.name = fs::path(text).stem(), .inputs = {text}, .createFiles = [text]() -> std::vector<File> {
                 jobCount++;
                 const std::string content = Read(fs::path(testing::TempDir()) / "checkout" / text);
                 if (content == "bad") throw std::runtime_error("cannot be made");
                 return {{"out/" + fs::path(text).stem().string(), content + "!"}};
             }});
    context.requiredFiles.emplace_back("out/a", "the test");
}

const std::vector<Step> steps = {{"texts", {"code.cpp"}, PlanTexts}};

TEST(Builder, RebuildsOnlyWhatHasChanged) {
    const fs::path checkout = testing::TempDir() + "checkout", assets = testing::TempDir() + "assets";
    fs::create_directories(checkout / "texts");
    const auto write = [&](const char* file, const char* content) { std::ofstream(checkout / file) << content; };
    const auto build = [&] {
        jobCount = 0;
        std::string errors;
        for (auto& error : Build(checkout, assets)) errors += error + "\n";
        return errors;
    };
    write("code.cpp", "one");
    fs::last_write_time(checkout / "code.cpp", fs::file_time_type::min());  // older than the compiled builder
    write("texts/a.txt", "A"), write("texts/b.txt", "B");
    EXPECT_EQ(build(), "");
    EXPECT_EQ(jobCount, 2);
    EXPECT_EQ(Read(assets / "out/a"), "A!");
    planCount = 0;
    EXPECT_EQ(build(), "");
    EXPECT_EQ(planCount, 0);  // nothing has changed, so no step is planned
    ++currentYear;
    EXPECT_EQ(build(), "");
    EXPECT_EQ(planCount, 1) << "calendars depend on the year";

    write("texts/a.txt", "AA");  // the source has changed, so its output must be rebuilt
    EXPECT_EQ(build(), "");
    EXPECT_EQ(jobCount, 1);
    EXPECT_EQ(Read(assets / "out/a"), "AA!");
    fs::remove(assets / "out/b");
    EXPECT_EQ(build(), "");
    EXPECT_EQ(jobCount, 1);
    std::ofstream(assets / "out/b");  // an output file left empty, as after a power cut, must be rebuilt
    EXPECT_EQ(build(), "");
    EXPECT_EQ(jobCount, 1);
    fs::create_directories(assets / "out/a.half");  // makes writing fail, as a full disk would
    write("texts/a.txt", "AAA");
    EXPECT_NE(build(), "");
    EXPECT_EQ(build(), "");
    EXPECT_EQ(Read(assets / "out/a"), "AAA!");
    write("code.cpp", "two");
    EXPECT_EQ(build(), "");
    EXPECT_EQ(jobCount, 2);

    write("texts/a.txt", "A"), hasError = true;  // if a step reports errors, its existing output is kept
    EXPECT_EQ(build(), "texts: torn\n");
    hasError = false;
    EXPECT_EQ(build(), "");
    EXPECT_EQ(jobCount, 1);
    write("texts/b.txt", "bad");  // the old file stays until a new one can be created
    for (int i = 0; i < 2; i++) EXPECT_EQ(build(), "texts/b: cannot be made\n");
    EXPECT_EQ(Read(assets / "out/b"), "B!");
    fs::remove(checkout / "texts/a.txt"), fs::remove(checkout / "texts/b.txt");
    EXPECT_EQ(build(), "out/a is missing, but used in the test\n");
    EXPECT_FALSE(fs::exists(assets / "out/b"));
}

}
