/*
 * Checks how a button arranges its icon and caption, how it looks when unusable, and whether
 * changes survive when they are made before it appears or while it is hidden. Layouts are either
 * shown at once with Show or loaded detached, changed, and then added to the scene. Parts are
 * looked up by name across the whole scene, so tests that show several buttons destroy the old one
 * first. Changes of the group and fades take effect as the player runs, so such checks come after
 * Run.
 */
#include "engine_ext/widgets/expand_button.h"

#include "engine_ext/widgets/register.h"
#include "engine_ext/widgets/ui_extension.h"
#include "host/canvas/group.h"
#include "numbered_sprites.h"
#include "support/own_layouts.h"

#include <fmt/core.h>

namespace velmorine {

using host::Color;

class ExpandButtonTest : public testing::Test {
protected:
    ExpandButton& Show(const std::string& layout) { return *host::Show(player, layout).GetInChildren<ExpandButton>(); }
    bool IsVisible(const char* name) { return player.scene.root.Find(name)->isActive(); }
    // The named object must exist and carry a Graphic, since neither lookup is checked.
    Color ColorOf(const char* name) { return player.scene.root.Find(name)->Get<host::Graphic>()->color; }

    const bool isRegistered = (RegisterEngineWidgets(), true);
    Player player;
};

TEST_F(ExpandButtonTest, CentresIconAndCaptionTogether) {
    auto& button = Show(R"(<Box size="400,100"><ExpandButton size="200,50" layoutType="Both" padding="10">
        <Image bind="icon" size="30,30"/><Text bind="label" anchor="0,0,1,1" size="-20,0" text="OK"/>
        </ExpandButton></Box>)");
    // Converts the two corners of a part to root coordinates, so that scaling is included when a
    // long caption is shrunk.
    const auto getEnds = [&](host::Component* part) {
        const auto placement = part->object().worldPlacement();
        return std::pair{placement.localToRoot(placement.rect.min).x, placement.localToRoot(placement.rect.max).x};
    };
    // The first caption fits at its natural size; the second would be wider than the button.
    for (std::string text : {"Buy", "A much longer caption that has to shrink into the button"}) {
        button.SetText(text);
        const auto [iconStart, iconEnd] = getEnds(button.Icon());
        const auto [labelStart, labelEnd] = getEnds(button.Label());
        // The button is centred at 0, so icon and caption are centred as a unit if their outer
        // ends mirror each other.
        EXPECT_NEAR(iconStart, -labelEnd, 0.1);
        EXPECT_NEAR(labelStart - iconEnd, 10, 0.1);
        // The label's area is the button's width of 200 less 20, so it ends at 90. The rest is
        // tolerance.
        EXPECT_LE(labelEnd, 90.1);
    }
    // Without an icon the label takes its full area again, from -90.
    button.SetLayoutType(ExpandButton::LayoutType::Text);
    EXPECT_FALSE(button.Icon());
    EXPECT_NEAR(getEnds(button.Label()).first, -90, 0.1);
}

TEST_F(ExpandButtonTest, LooksDisabledWhenUnusable) {
    auto& unusableButton =
        Show(R"(<ExpandButton usable="false"><Image bind="basics"/><Text bind="followers[0]"/></ExpandButton>)");
    EXPECT_FLOAT_EQ(ColorOf("basics").a, 0.3f);  // must already be translucent in the first frame
    EXPECT_FLOAT_EQ(ColorOf("followers[0]").a, 0.3f);
    unusableButton.SetUsable(true);
    EXPECT_FLOAT_EQ(ColorOf("basics").a, 1);
    // The next buttons use the name "basics" too, and the search must not find this one.
    unusableButton.object().DestroyNow();

    // The price stays readable on an unusable button just for RhythmPoint with a price other than
    // 0.
    const struct {
        const char *type, *price;
        bool isReadable;
    } cases[] = {{"RhythmPoint", "500", true}, {"RhythmPoint", "0", false}, {"Diamond", "500", false}};
    for (auto& [type, price, isReadable] : cases) {
        SCOPED_TRACE(fmt::format("{} {}", type, price));
        auto& button = Show(fmt::format(R"(<Box add="Group"><ExpandButton disabledType="Cover" priceType="{}"
            priceLabelBadColor="#FF0000" labelNormalColor="#00FF00"><Image bind="basics"/><Image bind="disabled"/>
            <Text bind="label"/><Image bind="priceBase"><Text bind="priceLabel" text="{}"/></Image></ExpandButton></Box>)",
                                        type, price));
        // The button starts usable, with its normal base and label colour, so that the change
        // below is visible.
        EXPECT_TRUE(IsVisible("basics") && !IsVisible("disabled") && IsVisible("priceLabel"));
        EXPECT_EQ(button.TextColor(), (Color{0, 1, 0, 1}));
        // The button itself isn't touched; it has to notice in the next frame that its group has
        // become unusable.
        button.object().parent()->Get<host::Group>()->usable = false;
        player.Run();
        // The disabled type "Cover" replaces the base with another image.
        EXPECT_TRUE(!IsVisible("basics") && IsVisible("disabled"));
        EXPECT_EQ(IsVisible("priceLabel"), isReadable);
        // If the price is hidden, its base is dimmed to 0.3 like the parts of other unusable
        // buttons.
        EXPECT_FLOAT_EQ(ColorOf("priceBase").a, isReadable ? 1 : 0.3f);
        if (isReadable) EXPECT_EQ(ColorOf("priceLabel"), (Color{1, 0, 0, 1}));
        button.object().parent()->Get<host::Group>()->usable = true;
        player.Run();
        // The label returns to its own white, not to the button's normal label colour, whether or
        // not it had turned red.
        EXPECT_EQ(ColorOf("priceLabel"), (Color{1, 1, 1, 1}));
        button.object().parent()->DestroyNow();
    }
}

TEST_F(ExpandButtonTest, KeepsChangesMadeBeforeItAppears) {
    const host::OwnLayouts layouts;
    layouts.Write("own", R"(<ExpandButton layoutType="Both" buttonType="Cyan"><Image bind="basics"
        add="SpritesComponent"/><Image bind="icon"/><Text bind="label" size="100,40"/>
        <Box bind="selectEffect"/></ExpandButton>)");
    // The loaded object isn't part of the scene yet, so the setters below run before the button
    // has been started.
    auto object = host::LoadLayout("own");
    auto& button = *object->Get<ExpandButton>();
    host::SceneObject& base = *object->Find("basics");
    // The sprites have to be in place before the button type is set, which picks one of them by
    // index.
    base.Get<SpritesComponent>()->sprites = MakeNumberedSprites(6);
    button.SetText("OK");
    button.SetIconVisible(false);
    button.SetButtonType(ExpandButton::ButtonType::Gray);
    button.SetButtonType(ExpandButton::ButtonType::None);  // changes nothing
    player.scene.root.AddChild(std::move(object));
    player.Run();
    // A caption set this early must still leave the label a usable width.
    EXPECT_GT(UIExtension::GetWidth(&button.Label()->object()), 10);
    EXPECT_FALSE(button.IconVisible());
    EXPECT_FALSE(IsVisible("selectEffect"));
    // Gray uses sprite 1, which shows that neither starting the button nor the later None has
    // replaced it.
    EXPECT_EQ(NumberOn(base.Get<host::Image>()), "1");
}

TEST_F(ExpandButtonTest, ShowsChangesMadeWhileHidden) {
    auto& button = Show(R"(<Box><ExpandButton><Image bind="basics"/></ExpandButton></Box>)");
    // Hides the button through its parent, so its own active flag stays as it is. The frames after
    // each switch give fades time to finish.
    const auto changeWhileHidden = [&](auto change) {
        button.object().parent()->SetActive(false), player.Run(0.2);
        change();
        button.object().parent()->SetActive(true), player.Run(0.2);
    };
    // Starts with false because the button is usable at first; each round is therefore a real
    // change.
    for (const bool usable : {false, true}) {
        changeWhileHidden([&] { button.SetUsable(usable); });
        EXPECT_FLOAT_EQ(ColorOf("basics").a, usable ? 1 : 0.3f);
    }
    const Color normalColor = button.face->fadeTint();
    button.OnDown({}), player.Run(0.2);
    EXPECT_NE(button.face->fadeTint(), normalColor);
    // The release arrives while the button is hidden, so it must not come back with the tint of a
    // pressed button.
    changeWhileHidden([&] { button.OnUp({}); });
    EXPECT_EQ(button.face->fadeTint(), normalColor);
}

TEST_F(ExpandButtonTest, KeepsImageOfItsBase) {
    const host::OwnLayouts layouts;
    layouts.Write("own", R"(<ExpandButton><Image bind="basics" art="white" add="SpritesComponent"/></ExpandButton>)");
    auto object = host::LoadLayout("own");
    host::SceneObject& base = *object->Find("basics");
    base.Get<SpritesComponent>()->sprites = MakeNumberedSprites(6);
    auto& button = *player.scene.root.AddChild(std::move(object)).Get<ExpandButton>();
    // The layout names no button type, so the image keeps its own art and sprite 2 must not
    // replace it.
    EXPECT_NE(NumberOn(base.Get<host::Image>()), "2");
    button.SetButtonType(ExpandButton::ButtonType::Blue);
    // Setting a type explicitly does replace the art, with sprite 0 for Blue.
    EXPECT_EQ(NumberOn(base.Get<host::Image>()), "0");
}

}
