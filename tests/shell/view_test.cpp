/*
 * Checks how a view passes events to bound handlers and keeps other views under tags. Each test
 * gets a fresh Player whose scene holds one view, and MakeView adds more beside it. The handlers
 * append to a single string, so its final text shows which of them ran and in what order.
 */
#include "shell/view.h"

#include "host/canvas/text.h"
#include "support/player.h"

#include <gtest/gtest.h>

namespace velmorine {

struct ViewTest : testing::Test {
    View& MakeView(const std::string& name) {
        auto& object = player.scene.root.AddChild(std::make_unique<host::SceneObject>());
        object.name = name;
        return object.Add<View>();
    }
    static std::string JoinNames(const std::vector<View*>& views) {
        std::string names;
        for (View* view : views) names += view->object().name + " ";
        return names;
    }
    enum class EVENT { Sell, Close };
    Player player;
    View& view = MakeView("view");
};

TEST_F(ViewTest, PassesRequestedArgumentsToHandlers) {
    std::string events;
    view.BindEvent(EVENT::Sell, [&](int code) { events += std::to_string(code); });
    view.BindEvent(EVENT::Close, [&] { events += " closed"; });
    view.BindEvent(7, [&](View& sender) { events += " " + sender.object().name; });
    view.BindEvent(8, [&](const std::string& text) { events += " " + text; });
    // This handler removes its own binding while it runs, so the second event with key 9 finds
    // nothing and " 9" is appended once.
    view.BindEvent(9, [&](int key, const Argument& argument) {
        events += " " + std::to_string(key);
        EXPECT_EQ(argument.number, 2);
        EXPECT_TRUE(view.RemoveEvent(9));
    });
    view.DoEvent(EVENT::Sell, {.number = 31700001});
    view.DoEvent(EVENT::Close);
    view.DoEvent(7, {.sender = &view});
    view.DoEvent(8, {.text = "text"});
    view.DoEvent(9, {.number = 2});
    view.DoEvent(9, {.number = 2});
    // An empty function can be bound, and its event does nothing, like that of key 12, which has
    // no handler.
    view.BindEvent(10, std::function<void(int)>()), view.BindEvent(11, View::Event());
    for (int key : {10, 11, 12}) view.DoEvent(key);
    EXPECT_EQ(events, "31700001 closed view text 9");
    EXPECT_THROW(view.BindEvent(EVENT::Sell, [] {}), std::logic_error);
}

TEST_F(ViewTest, ListsExistingViewsByTag) {
    View &x1 = MakeView("x1"), &x2 = MakeView("x2"), &x3 = MakeView("x3"), &y1 = MakeView("y1");
    view.AddView("x", &x1), view.AddView("y", &y1), view.AddView("x", nullptr);
    x1.AddView("x", &x2), y1.AddView("x", &x3);
    EXPECT_EQ(JoinNames(view.Views()), "x1 y1 ");
    EXPECT_EQ(JoinNames(view.Views(true)), "x1 x2 y1 x3 ");
    EXPECT_EQ(JoinNames(view.ViewsByTag("x")), "x1 ");
    EXPECT_EQ(JoinNames(view.ViewsByTag("x", true)), "x1 x2 x3 ");

    // x3 still exists, but its only way from `view` led through y1, so it drops out of the list
    // too.
    x2.object().DestroyNow(), y1.object().DestroyNow();
    EXPECT_EQ(JoinNames(view.Views(true)), "x1 ");
    // One entry goes from `view` itself and one from x1. A tag left without views is then no
    // longer found.
    EXPECT_EQ(view.UpdateRemovedViews(true), 2);
    EXPECT_FALSE(view.FindViews("y"));
    EXPECT_TRUE(view.RemoveView("x", &x1));
    EXPECT_FALSE(view.RemoveView("x", &x1));
    EXPECT_FALSE(view.FindViews("x"));
}

}
