#include "../../content/builder/drawing.h"

#include <gtest/gtest.h>

#include <fstream>

namespace velmorine::content {

namespace fs = std::filesystem;

TEST(Drawing, IsPutTogetherFromParts) {
    const Plan plan(testing::TempDir() + "drawings");
    const auto write = [&](const std::string& name, const std::string& inside) {
        const fs::path file = plan.checkout / ("content/group/" + name + ".svg");
        fs::create_directories(file.parent_path());
        std::ofstream(file) << R"(<svg width="20" height="10">)" << inside << "</svg>";
    };
    write("card", "<!-- part: hair/{} --><!-- draw: look 1 2 40 wink -->{2}");
    write("hair/ann", "{2}");
    write("look", "{} {2}");
    const Drawing card = Compose(plan, "card ann red");
    EXPECT_EQ(card.text, R"(<svg width="20" height="10"><g>red</g>)"
                         R"(<svg x="1" y="2" width="40" height="20" viewBox="0 0 20 10">wink red</svg>red</svg>)");
    EXPECT_EQ(card.inputs, (std::vector<std::string>{"content/group/card.svg", "content/group/hair/ann.svg",
                                                     "content/group/look.svg"}));

    write("loop", "<!-- part: loop -->");
    for (const char* wrong : {"card bob red", "loop"}) EXPECT_THROW(Compose(plan, wrong), std::runtime_error) << wrong;
}

}
