#include "host/layout/layout.h"

#include "host/canvas/text.h"
#include "support/log_listener.h"
#include "support/player.h"

#include <gtest/gtest.h>

#include <fstream>

namespace velmorine::host {

namespace {
struct NeedsTitle : Component {
    Ref<Text> title;
    static void Fields(auto& f) { f("title", &NeedsTitle::title); }
};
}

TEST(Layout, NamesEachFaultWithItsPlace) {
    const Player player;
    Register<NeedsTitle>("NeedsTitle");
    const std::string before = std::exchange(layoutFolder, testing::TempDir());
    std::ofstream(layoutFolder + "broken.xml") << "<Box>\n<Text colour=\"red\" color=\"red\" bind=\"nothing\"/>\n"
                                                  "<Nothing/>\n<Button click=\"No\" add=\"Wings\"/>\n</Box>";
    std::ofstream(layoutFolder + "torn.xml") << "<Box>\n<Text";
    std::ofstream(layoutFolder + "endless.xml") << "<endless/>";
    std::ofstream(layoutFolder + "unbound.xml") << "<NeedsTitle/>";
    LogListener log;
    EXPECT_EQ(Load("broken")->children().size(), 2u);
    for (auto name : {"torn", "endless", "absent", "unbound"}) EXPECT_TRUE(Load(name)->components().empty()) << name;
    std::string lines = log.lines;
    for (size_t at; (at = lines.find(layoutFolder)) != lines.npos;) lines.erase(at, layoutFolder.size());
    EXPECT_EQ(lines, R"(broken.xml:2: <Text> cannot take colour="red"
broken.xml:2: <Text> cannot take color="red"
broken.xml:3: unknown element <Nothing>
broken.xml:4: unknown component Wings
broken.xml:2: nothing above takes "nothing"
broken.xml:4: nothing above takes "No"
torn.xml:2: Error parsing start element tag
no layout "torn"
endless.xml:1: unknown element <endless>
no layout "absent"
unbound.xml: "title" stays unbound
)");
    layoutFolder = before;
}

}
