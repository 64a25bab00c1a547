/*
 * Loads a channel item from a small layout and checks its name, its platform icon and its colors
 * in both selection states. The test finds the child objects by the names that the layout binds.
 */
#include "host/canvas/toggle.h"
#include "host/layout/layout.h"
#include "host/register.h"
#include "screens/account/flatform_channel_item.h"
#include "support/own_layouts.h"
#include "support/player.h"

#include <gtest/gtest.h>

namespace velmorine {

TEST(ChannelItemTest, ShowsServiceAndSelection) {
    host::RegisterHost(), host::Register<FlatformChannelItem>("FlatformChannelItem");
    Player player;
    const host::OwnLayouts layouts;
    layouts.Write("item", R"(
        <FlatformChannelItem add="Toggle" selectColor="#FF0000" deselectColor="#0000FF">
          <Image bind="icon"/><Text bind="channelName"/><Image bind="iconAOS"/><Image bind="iconIOS"/>
        </FlatformChannelItem>)");
    auto& object = player.scene.root.AddChild(host::LoadLayout("item"));
    auto* item = object.Get<FlatformChannelItem>();
    ASSERT_TRUE(item);
    const auto colors = [&] {
        return std::pair(object.Find("icon")->Get<host::Image>()->color,
                         object.Find("channelName")->Get<host::Text>()->color);
    };
    item->InitText("Guest"), item->InitIcon();
    EXPECT_EQ(object.Find("channelName")->Get<host::Text>()->text, "Guest");
    EXPECT_TRUE(object.Find("iconAOS")->isActive());
    EXPECT_FALSE(object.Find("iconIOS")->isActive());
    // Compares addresses: the toggle must use this very image as its face, not just a similar one.
    EXPECT_EQ(&*object.Get<host::Toggle>()->face, object.Find("iconAOS")->Get<host::Image>());
    item->ShowDeselect(true);
    // Deselected, the icon and the name both take deselectColor, where #0000FF is Color(0, 0, 1).
    EXPECT_EQ(colors(), std::pair(host::Color(0, 0, 1), host::Color(0, 0, 1)));
    item->ShowDeselect(false);
    // Selected, only the icon takes selectColor. The name goes back to the default color.
    EXPECT_EQ(colors(), std::pair(host::Color(1, 0, 0), host::Color()));
}

}
