/*
 * Composes small SVG files from a temporary checkout and renders a PNG to check the drawing
 * builder. The first test writes files under content/group, composes them by name and compares the
 * exact SVG text, the input files and the start of the error messages. The second renders a 2 × 2
 * square while TMPDIR names a folder with quotes, spaces and shell syntax.
 */
#include "../../content/builder/drawing.h"

#include <gtest/gtest.h>

#include <fstream>

namespace velmorine::content {

namespace fs = std::filesystem;

TEST(Drawing, IsComposedOfParts) {
    const BuildContext context(testing::TempDir() + "drawings");
    const auto write = [&](const std::string& name, const std::string& content) {
        const fs::path file = context.checkout / ("content/group/" + name + ".svg");
        fs::create_directories(file.parent_path());
        std::ofstream(file) << R"(<svg width="20" height="10">)" << content << "</svg>";
    };
    // With "card ann red", {} stands for ann and {2} for red. The part becomes hair/ann, which
    // still sees red as {2}. In look, {} is the word wink, while {2} again comes from the card.
    // The width of 40 doubles the 20 × 10 drawing, hence the height of 20.
    write("card", "<!-- part: hair/{} --><!-- draw: look 1 2 40 wink -->{2}");
    write("hair/ann", "{2}");
    write("look", "{} {2}");
    const Drawing card = ComposeDrawing(context, "card ann red");
    EXPECT_EQ(card.svg, R"(<svg width="20" height="10"><g>red</g>)"
                        R"(<svg x="1" y="2" width="40" height="20" viewBox="0 0 20 10">wink red</svg>red</svg>)");
    EXPECT_EQ(card.inputs, (std::vector<std::string>{"content/group/card.svg", "content/group/hair/ann.svg",
                                                     "content/group/look.svg"}));

    // With both placeholders 0, the outline is 2 away from the axis at x = 0 and 1 away at x = 8.
    // An arc of radius 2 closes it around the start.
    write("arm", "<!-- limb: skin 2 1 0 {} {2} 8 0 8 4 -->");
    EXPECT_NE(ComposeDrawing(context, "arm 0 0")
                  .svg.find(R"(<path class="skin" d="M0.0 -2.0L8.0 -1.0L8.0 1.0L0.0 2.0A2.0 2.0 0 0 1 0.0 -2.0z"/>)"),
              std::string::npos);  // the limb ends in a straight edge

    write("short", "<!-- limb: skin 2 1 0 0 8 0 -->"), write("loop", "<!-- part: loop -->");
    write("torn", "\n<g>"), write("patched", "<!-- part: torn -->");
    for (auto& [name, fault] : {std::pair("card bob red", "content/group/card.svg: there is no drawing hair/bob"),
                                {"short", ""},
                                {"loop", "content/group/loop.svg contains itself"},
                                {"patched", "content/group/torn.svg:2: "}})
        try {
            ComposeDrawing(context, name);
            ADD_FAILURE() << name;
        } catch (const std::runtime_error& error) {
            EXPECT_EQ(std::string(error.what()).find(fault), 0) << error.what();
        }
}

TEST(Drawing, WorksInAFolderWithAnyName) {
    const fs::path folder = testing::TempDir() + "it's $(false) a \"folder\"";
    fs::create_directories(folder);
    std::ofstream(folder / "red.css") << "rect { fill: red }";
    const char* variable = getenv("TMPDIR");
    // Copied before setenv, which may invalidate the text that getenv returned. Afterwards the
    // pointer only tells whether the variable was set at all.
    const std::string oldFolder = variable ? variable : "";
    setenv("TMPDIR", folder.c_str(), true);
    const auto png =
        RenderPng(R"(<svg xmlns="http://www.w3.org/2000/svg" width="2" height="2"><rect width="2" height="2"/></svg>)",
                  {"--stylesheet", folder / "red.css"});
    variable ? setenv("TMPDIR", oldFolder.c_str(), true) : unsetenv("TMPDIR");
    // A PNG file starts with one non-text byte, followed by these three letters.
    EXPECT_EQ(png.substr(1, 3), "PNG");
}

}
