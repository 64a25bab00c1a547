/*
 * Checks how touches, wheel turns and keys on a PageArea become text messages for a web page. The
 * fixture installs a Page as the host's WebView service, which appends each message to one string;
 * the tests simulate input through the player and then take that string. Taking empties it, so
 * each check sees just what was sent since the last one.
 */
#include "shared_ui/web/page_area.h"

#include "host/device/device.h"
#include "host/services/web_view.h"
#include "support/player.h"

#include <gtest/gtest.h>

#include <sstream>

namespace velmorine {

using host::Key, host::Touch, host::Vec2;

struct PageAreaTest : testing::Test {
    struct Page : host::WebView {
        void SendMessage(const std::string& message) override { messages += message + ", "; }
        std::string messages;
    };
    PageAreaTest() {
        auto newPage = std::make_unique<Page>();
        page = newPage.get();
        host::Service<host::WebView>() = std::move(newPage);
        auto object = std::make_unique<host::SceneObject>();
        // The box fills its parent less 200 in both directions. The tests see the resulting
        // offset: a touch at x 400 reaches the page as x 300.
        object->box.anchor = {{0, 0}, {1, 1}}, object->box.size = {-200, -200};
        object->Add<PageArea>();
        player.scene.root.AddChild(std::move(object));
        player.Run(0.1);
    }
    ~PageAreaTest() override { host::Service<host::WebView>() = std::make_unique<host::WebView>(); }

    std::string TakeMessages() { return std::exchange(page->messages, ""); }
    Vec2 TakeScrollDistance() {  // returns the total distance that was scrolled
        Vec2 totalDistance, position, distance;
        std::istringstream words(TakeMessages());
        // A message is read as a command and four numbers, and ignore() skips the comma behind
        // them. A message of another form, such as "type ...", would end the loop early.
        for (std::string command; words >> command >> position.x >> position.y >> distance.x >> distance.y;
             words.ignore())
            if (command == "scroll") totalDistance = totalDistance + distance;
        return totalDistance;
    }
    void TouchWithFinger(Touch::Phase phase, Vec2 position) { player.Touch({{phase, 1, position}}); }

    Player player;
    Page* page = nullptr;
};

TEST_F(PageAreaTest, FingerScrollsAndTaps) {
    const Vec2 position{400, 300};
    player.canvas.dragThreshold = 0;
    TouchWithFinger(Touch::Began, position), TouchWithFinger(Touch::Ended, position);
    EXPECT_EQ(TakeMessages(), "down 300 240 0 0, up 300 240 0 0, ");
    TouchWithFinger(Touch::Began, position);
    // Ten steps of 9.5 must add up to 95; rounding each step by itself would give 90 or 100.
    for (int i = 1; i <= 10; ++i) TouchWithFinger(Touch::Moved, position + Vec2{0, i * 9.5f});
    EXPECT_EQ(TakeScrollDistance(), (Vec2{0, 95})) << "the page follows the finger";
    TouchWithFinger(Touch::Ended, position + Vec2{0, 95});
    player.Run(0.5);
    const float firstDistance = TakeScrollDistance().y;
    player.Run(0.5);
    const float secondDistance = TakeScrollDistance().y;
    EXPECT_GT(firstDistance, secondDistance) << "the page keeps scrolling, but slows down";
    EXPECT_GT(secondDistance, 0);
    // The first run lets the scrolling die out and its messages are dropped, so the last second
    // must stay silent.
    player.Run(10), TakeMessages(), player.Run(1);
    EXPECT_EQ(TakeMessages(), "");
    player.TurnWheel(position, 2);
    EXPECT_EQ(TakeScrollDistance(), (Vec2{0, -120}));
}

TEST_F(PageAreaTest, SendsKeysToPage) {
    player.Type("미나");
    EXPECT_EQ(TakeMessages(), "type 미나, ");
    player.PressKey(Key::PageDown), player.PressKey(Key::A), player.PressKey(Key::A, true);
    EXPECT_EQ(TakeMessages(), "key Page_Down 0 0, key a 0 1, ") << "letters are sent as text instead";
    host::Device::SetClipboard("a code");
    // Pasting reaches the page as typed text, not as a key message.
    player.PressKey(Key::V, true);
    EXPECT_EQ(TakeMessages(), "type a code, ");
}

}
