#include "widgets/panel.h"

#include "widgets/image/sprite.h"
#include "widgets/look.h"
#include "widgets/math.h"
#include "widgets/rect_culling.h"
#include "widgets/root.h"

namespace velmorine {

// Of two widgets, the second is blue.
TEST_F(LookTest, WidgetsLieOverEachOtherByDistanceThenDepthThenTree) {
    struct {
        const char *first, *second, *top;
    } cases[] = {
        {"", "", blue},
        {"depth='1'", "", red},
        {"depth='1'", "depth='2'", blue},
        {"z='1' depth='5'", "", blue},
        {"z='-1'", "depth='5'", red},
    };
    for (auto& [first, second, top] : cases) {
        Show(fmt::format(R"(<UIPanel>
            <UISprite spriteName="white" size="50,50" color="#FF0000" {}/>
            <Box><UISprite spriteName="white" size="50,50" color="#0000FF" {}/></Box></UIPanel>)",
                         first, second));
        Look();
        EXPECT_EQ(At(0, 0), top) << first << " and " << second;
        shown->DestroyNow();
    }
}

TEST_F(LookTest, PanelsBelowARootLieOverEachOtherAsWhole) {
    struct {
        const char *first, *second, *top;
    } cases[] = {
        {"", "", blue}, {"sorting='1'", "", red}, {"z='1' sorting='1'", "", blue}, {"z='-1'", "sorting='1'", red}};
    for (auto& [first, second, top] : cases) {
        Show(fmt::format(R"(<UIRoot>
            <UIPanel {}><UISprite spriteName="white" size="50,50" color="#FF0000" depth="7"/></UIPanel>
            <UIPanel {}><UISprite spriteName="white" size="50,50" color="#0000FF"/></UIPanel></UIRoot>)",
                         first, second));
        Look();
        EXPECT_EQ(At(0, 0), top) << first << " and " << second;
        shown->DestroyNow();
    }
}

namespace {
struct Listener : host::Component {
    int sum = 0;
    void OnInput(int number) { sum += number; }
    static void Fields(auto& f) { f("OnInput", &Listener::OnInput); }
};
}

TEST_F(LookTest, RootsTellAllBelowThem) {
    Show("<UIRoot><Box name='inner'/></UIRoot>");
    auto& listener = shown->Find("inner")->Add<Listener>();
    UIRoot::Broadcast("OnInput", {.number = 3});
    UIRoot::Broadcast("OnOutput");
    EXPECT_EQ(listener.sum, 3);
}

// It cuts along the axes of the screen, so a part beside its own corners shows as well.
TEST_F(LookTest, ATurnedMaskShowsWhatIsInIt) {
    Show(R"(<Box size="100,100" angle="45" add="Mask"><Image art="white" size="300,300" color="#FF0000"/></Box>)");
    Look();
    for (float x : {-68.f, 0.f, 68.f}) EXPECT_EQ(At(x, 0), red) << x;
    EXPECT_EQ(At(74, 0), none);
}

TEST_F(LookTest, PanelIsAPartOfTheScreenItStandsIn) {
    Show(R"(<Box size="200,200" add="Group Mask" alpha="0.2">
        <UIPanel name="panel" pos="90,0">
            <Image art="white" size="20,20" color="#FF0000"/>
            <UISprite name="sprite" spriteName="white" size="60,60" color="#0000FF"/>
            <Box name="inner" add="Group"><UISprite spriteName="white" pos="0,50" size="20,20"/></Box>
        </UIPanel></Box>)");
    Look();
    EXPECT_EQ(At(70, 0), "#0000FF33");  // faded with the group
    EXPECT_EQ(At(110, 0), none);        // cut off by the mask
    EXPECT_NE(At(90, 0), At(70, 0));    // what is not a widget lies over it
    EXPECT_EQ(At(90, 50), "#FFFFFF33");
    shown->Find("inner")->visible = false;
    Get<UIPanel>("panel").enabled = false;
    Look();
    EXPECT_EQ(At(70, 0), none);
}

TEST_F(LookTest, GroupBesideAPanelFadesItOnce) {
    for (const char* pair : {"<Group add='UIPanel'", "<UIPanel add='Group'", "<UIRoot add='Group UIPanel'"}) {
        Show(fmt::format("{} alpha='0.2' size='9,9'><UISprite spriteName='white' size='50,50'/></{}>", pair,
                         std::string(pair + 1, strchr(pair, ' '))));
        Look();
        EXPECT_EQ(At(0, 0), "#FFFFFF33") << pair;
        shown->DestroyNow();
    }
}

TEST_F(LookTest, ClipAreaCutsAndFades) {
    Show(R"(<UIPanel pos="10,0" clipping="1" clipCenter="20,0" clipSize="100,60">
        <UISprite spriteName="white" size="400,400" color="#0000FF"/></UIPanel>)");
    auto& panel = *shown->Get<UIPanel>();
    Look();
    EXPECT_EQ(At(-18, 0), blue);
    EXPECT_EQ(At(-22, 0), none);
    EXPECT_EQ(At(78, 28), blue);
    EXPECT_EQ(At(78, 32), none);
    EXPECT_TRUE(panel.Shows({78, 28}));
    EXPECT_FALSE(panel.Shows({78, 32}));

    panel.clipping = UIPanel::SoftClip, panel.clipSoftness = {20, 10};
    Look();
    EXPECT_EQ(At(30, 0), blue);
    const std::string edge = At(-10, 0);  // half way
    EXPECT_GT(edge, "#00007070");
    EXPECT_LT(edge, "#0000FF90");

    panel.clipSize = {};  // as large as the screen
    Look();
    EXPECT_EQ(At(78, 32), blue);
}

TEST_F(LookTest, GroupsOutsideTheClipAreaSleep) {
    Show(R"(<UIPanel clipping="1" clipSize="200,100" add="UIRectCulling" Padding="20,0">
        <Box name="near" pos="155,0"><UISprite spriteName="white" size="100,20"/></Box>
        <Box name="far" pos="165,0"><UISprite spriteName="white" size="100,20"><Box name="label"/></UISprite></Box>
        </UIPanel>)");
    auto& culling = *shown->Get<UIRectCulling>();
    culling.IsDynamicLayout = true;
    for (auto& child : shown->children()) culling.Add(*child, true);
    player.Run();
    EXPECT_TRUE(shown->Find("near")->active());
    EXPECT_FALSE(shown->Find("far")->active());
    shown->Find("far")->box.pos.x = 0;
    player.Run();
    EXPECT_TRUE(shown->Find("far")->active());

    culling.Clear();
    culling.AddParents(*shown->Find("label"), true);  // has no widget of its own
    EXPECT_TRUE(shown->Find("label")->active());
    shown->Find("far")->box.pos.x = 165;
    player.Run();
    EXPECT_FALSE(shown->Find("label")->active());
}

TEST_F(LookTest, TwoWidgetsStandInTheMiddle) {
    Show(
        R"(<UIPanel><UISprite name="a" spriteName="white" size="100,9"/><UISprite name="b" spriteName="white" size="50,9"/>
        </UIPanel>)");
    const auto places = WidgetMath::CalculateCenterLeftRight(Get<UISprite>("a"), Get<UISprite>("b"), 10);
    EXPECT_EQ(places.posA, -30);
    EXPECT_EQ(places.posB, 55);
}

TEST_F(LookTest, TargetIsBroughtBackIntoTheClipArea) {
    Show(R"(<UIPanel clipping="1" clipSize="200,100">
        <Box name="list" pos="90,0"><UISprite spriteName="white" size="100,300"/></Box></UIPanel>)");
    auto& panel = *shown->Get<UIPanel>();
    host::SceneObject& list = *shown->Find("list");
    EXPECT_TRUE(panel.ConstrainTargetToBounds(list, false));
    player.Run(0.1);
    EXPECT_LT(list.box.pos.x, 89);
    EXPECT_GT(list.box.pos.x, 51);
    player.Run(2);
    EXPECT_EQ(list.box.pos, (host::Vec2{50, 0}));  // it is higher than the area, and stands out on both sides
    EXPECT_FALSE(panel.ConstrainTargetToBounds(list, true));
    list.box.pos.x = -70;
    EXPECT_TRUE(panel.ConstrainTargetToBounds(list, true));
    EXPECT_EQ(list.box.pos, (host::Vec2{-50, 0}));

    host::Rect own{{80, -10}, {120, 10}};
    EXPECT_TRUE(panel.ConstrainTargetToBounds(list, own, true));
    EXPECT_EQ(own.max, (host::Vec2{100, 10}));
    EXPECT_EQ(list.box.pos, (host::Vec2{-70, 0}));
}

TEST_F(LookTest, ThePanelAboveIsFoundOrMade) {
    Show("<Box><Box><Box name='deep'/></Box></Box>");
    host::SceneObject& deep = *shown->Find("deep");
    EXPECT_FALSE(UIPanel::Find(deep, false));
    EXPECT_FALSE(UIPanel::Find(*shown));  // nothing is above it
    UIPanel* made = UIPanel::Find(deep);
    ASSERT_TRUE(made);
    EXPECT_EQ(&made->object(), shown);
    EXPECT_EQ(UIPanel::Find(deep), made);
}

}
