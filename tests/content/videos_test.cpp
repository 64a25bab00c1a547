/*
 * Plans a video from a tiny content folder and checks which edits change what its job depends on.
 * The helpers write the files and join the settings of the first job with the contents of its
 * inputs into one string. Equal strings before and after an edit mean that the video needn't be
 * rendered again.
 */
#include "../../content/builder/builder.h"

#include <gtest/gtest.h>

#include <fstream>

namespace velmorine::content {

// The test relies on this filling context.jobs and putting problems into context.errors.
void PlanVideos(BuildContext& context);

// Rendering a video takes a long time, so it must only happen if something visible has changed.
TEST(Videos, AreOnlyRenderedAgainForVisibleChanges) {
    const std::filesystem::path root = testing::TempDir() + "videos";
    const auto write = [&](const std::string& file, const std::string& text) {
        std::filesystem::create_directories((root / file).parent_path());
        std::ofstream(root / file) << text;
    };
    const auto getVideoInputs = [&] {  // returns everything that the video depends on
        // A new context for every call, so that the plan is made from the files as they are now.
        BuildContext context(root);
        PlanVideos(context);
        EXPECT_EQ(context.errors, std::vector<std::string>());
        std::string inputs = context.jobs.at(0).settings;
        for (auto& input : context.jobs[0].inputs) inputs += context.Read(input);
        return inputs;
    };
    // Makes three members named A, B and C, each with one digit of colors at the end of the
    // colour: "123" gives #000001, #000002 and #000003.
    const auto makeGroup = [](const std::string& colors, const std::string& title) {
        std::string members;
        for (int i = 0; i < 3; ++i)
            members += std::string(i ? "," : "") + R"({"name": {"en": ")" + std::string{"ABC"[i]} +
                       R"("}, "color": "#00000)" + colors[size_t(i)] + "\"}";
        return R"({"members": [)" + members + R"(], "songs": [{"title": ")" + title + "\"}]}";
    };
    write("content/songs/boat.score", "part melody lead 0\n");
    write("content/group/figure.svg", "<svg/>"), write("content/group/crowd.svg", "<svg/>");
    // Only a and b are on stage, so C's colour must not matter.
    write("content/videos/shows.txt", "boat_harbour boat waves #000000 #FFFFFF a b\n");
    write("content/songs/group.json", makeGroup("123", "Boat"));
    const std::string originalInputs = getVideoInputs();
    // Changes the last digit, which belongs to C, and the title.
    write("content/songs/group.json", makeGroup("124", "Boats"));
    EXPECT_EQ(getVideoInputs(), originalInputs) << "a title, and the colour of a member who isn't on stage";
    // Swaps the colours of A and B, who are both on stage.
    write("content/songs/group.json", makeGroup("213", "Boat"));
    EXPECT_NE(getVideoInputs(), originalInputs) << "a singer's colour";
    std::filesystem::remove_all(root);
}

}
