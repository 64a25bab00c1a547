/*
 * Loads small XML layouts into a scene and checks the objects, bindings and log messages that
 * result. Each test writes its files through OwnLayouts, calls LoadLayout() and then inspects the
 * Store component or the collected log. Store and Offer list their fields in VisitFields(), which
 * is where the bind and click attributes of the XML find their targets. A component's name has to
 * be registered before a layout can use it as an element, so the fixture's constructor registers
 * Store.
 */
#include "host/layout/layout.h"

#include "host/canvas/button.h"
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "support/log_listener.h"
#include "support/own_layouts.h"

namespace velmorine::host {

namespace {
// The third argument of visit() marks a field that may stay unbound. In the first test offers[0]
// has no price and nothing is logged, whereas a missing icon is reported as a required field.
struct Offer {
    Ref<Image> icon;
    Ref<Text> price;
    static void VisitFields(auto& visit) { visit("icon", &Offer::icon), visit("price", &Offer::price, true); }
};
struct Store : Component {
    Ref<Text> title;
    Ref<Image> mark;
    std::vector<Offer> offers;
    std::vector<std::string> sprites;
    std::vector<Color> colors;
    std::string purchases;
    void Buy(Text& label) { purchases += label.text; }
    static void VisitFields(auto& visit) {
        visit("title", &Store::title), visit("mark", &Store::mark, true), visit("offers", &Store::offers);
        visit("sprites", &Store::sprites), visit("colors", &Store::colors), visit("Buy", &Store::Buy);
    }
};
}

class LayoutTest : public testing::Test {
protected:
    LayoutTest() { Register<Store>("Store"); }
    Player player;
    OwnLayouts layouts;
};

TEST_F(LayoutTest, BuildsObjectsFromFiles) {
    // The code arrives here without the # that introduces it in the XML attribute.
    getTextByCode = [](std::string_view code) { return code == "20403040.1" ? "상점" : "?"; };
    layouts.Write("inner/offer", R"(<Box><Image name="picture"/><price/></Box>)");
    layouts.Write("inner/price", R"(<Text name="price" fontSize="30"/>)");
    layouts.Write("price", R"(<Text name="price" fontSize="10"/>)");
    layouts.Write("inner/store", R"(
        <Store sprites="coin ruby" colors="pink #102030">
            <Text bind="title" text="#20403040.1"/>
            <offer picture.bind="offers[1].icon" price.bind="offers[1].price" price.text="300"/>
            <Button name="buy" click="Buy" size="50,50"><Box><Image bind="offers[0].icon"/></Box></Button>
        </Store>)");
    // The added Text sits on the store's own object and holds "Ruby". The button and its children
    // have no Text, so Buy() gets this one.
    layouts.Write("main", R"(<inner.store add="Text" title.fontSize="40" text="Ruby"/>)");
    LogListener log;
    SceneObject& object = player.scene.root.AddChild(LoadLayout("main"));
    EXPECT_EQ(log.lines, "");
    auto& store = *object.Get<Store>();
    EXPECT_EQ(store.title->text, "상점");
    EXPECT_EQ(store.title->fontSize, 40);
    // The layout binds into offers[1] and offers[0], so the vector must have grown to two entries.
    ASSERT_EQ(store.offers.size(), 2u);
    EXPECT_EQ(store.offers[1].price->text, "300");
    EXPECT_EQ(store.offers[1].price->fontSize, 30);  // the size comes from inner/price, not from the top-level price
    EXPECT_EQ(store.offers[1].icon->object().tag, 1);
    EXPECT_EQ(store.sprites, (std::vector<std::string>{"coin", "ruby"}));
    EXPECT_NEAR(store.colors.at(1).b, 0x30 / 255.f, 1e-6);
    player.Run();
    player.Press("buy");
    EXPECT_EQ(store.purchases, "Ruby");  // Buy() receives the nearest Text component of the button or its ancestors
    // This hook is global and would otherwise stay in place for later tests.
    getTextByCode = {};
}

TEST_F(LayoutTest, LogsMistakesWithTheirLocation) {
    layouts.Write("broken",
                  "<Box>\n<Text colour=\"red\" color=\"red\" bind=\"nothing\"/>\n"
                  "<Nothing/>\n<Button click=\"No\" add=\"Wings\"/>\n</Box>");
    layouts.Write("torn", "<Box>\n<Text");
    layouts.Write("endless", "<endless/>");
    layouts.Write("unbound",
                  "<Store><Text bind=\"title\"/>\n<Image bind=\"offers[1].icon\"/>\n"
                  "<Image bind=\"offers[-1].icon\"/><Image bind=\"offers[9999999].icon\"/>"
                  "<Image bind=\"offers[1.icon\"/><Text bind=\"mark\"/></Store>");
    LogListener log;
    EXPECT_EQ(LoadLayout("broken")->children().size(), 2u);
    // A layout that fails as a whole still yields an object, but one without components. In
    // "unbound" even the Store is gone, because one of its required fields has no target.
    for (auto name : {"torn", "endless", "absent", "unbound"})
        EXPECT_TRUE(LoadLayout(name)->components().empty()) << name;
    std::string lines = log.lines;
    // Cuts the folder out of the messages, so that the expected text doesn't depend on where the
    // layouts are stored.
    for (size_t at; (at = lines.find(layoutFolder)) != lines.npos;) lines.erase(at, layoutFolder.size());
    // Bindings are resolved after the whole tree is built, so their messages for broken.xml follow
    // those about elements, attributes and components. In "unbound", binding offers[1].icon also
    // creates offers[0], whose own icon is then missing. A Text can't be bound to mark, which is
    // an Image.
    EXPECT_EQ(lines, R"(broken.xml:2: <Text>: invalid attribute colour="red"
broken.xml:2: <Text>: invalid attribute color="red"
broken.xml:3: unknown element <Nothing>
broken.xml:4: unknown component Wings
broken.xml:2: no component above accepts "nothing"
broken.xml:4: no component above accepts "No"
torn.xml:2: Error parsing start element tag
layout "torn" not found
endless.xml:1: unknown element <endless>
layout "absent" not found
unbound.xml:3: no component above accepts "offers[-1].icon"
unbound.xml:3: no component above accepts "offers[9999999].icon"
unbound.xml:3: no component above accepts "offers[1.icon"
unbound.xml:3: no component above accepts "mark"
unbound.xml: required field "offers[0].icon" is unbound
)");
}

}
