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
        void Tell(const std::string& what) override { told += what + ", "; }
        std::string told;
    };
    PageAreaTest() {
        auto own = std::make_unique<Page>();
        page = own.get();
        host::Service<host::WebView>() = std::move(own);
        auto object = std::make_unique<host::SceneObject>();
        object->box.anchor = {{0, 0}, {1, 1}}, object->box.size = {-200, -200};
        object->Add<PageArea>();
        player.scene.root.Adopt(std::move(object));
        player.Run(0.1);
    }
    ~PageAreaTest() override { host::Service<host::WebView>() = std::make_unique<host::WebView>(); }

    std::string Told() { return std::exchange(page->told, ""); }
    Vec2 Scrolled() {  // returns the total distance that was scrolled
        Vec2 all, at, way;
        std::istringstream words(Told());
        for (std::string word; words >> word >> at.x >> at.y >> way.x >> way.y; words.ignore())
            if (word == "scroll") all = all + way;
        return all;
    }
    void Finger(Touch::Phase phase, Vec2 at) { player.Touch({{phase, 1, at}}); }

    Player player;
    Page* page = nullptr;
};

TEST_F(PageAreaTest, FingerScrollsAndTaps) {
    const Vec2 at{400, 300};
    player.canvas.dragStart = 0;
    Finger(Touch::Began, at), Finger(Touch::Ended, at);
    EXPECT_EQ(Told(), "down 300 240 0 0, up 300 240 0 0, ");
    Finger(Touch::Began, at);
    for (int i = 1; i <= 10; ++i) Finger(Touch::Moved, at + Vec2{0, i * 9.5f});
    EXPECT_EQ(Scrolled(), (Vec2{0, 95})) << "the page follows the finger";
    Finger(Touch::Ended, at + Vec2{0, 95});
    player.Run(0.5);
    const float first = Scrolled().y;
    player.Run(0.5);
    const float second = Scrolled().y;
    EXPECT_GT(first, second) << "the page keeps scrolling, but slows down";
    EXPECT_GT(second, 0);
    player.Run(10), Told(), player.Run(1);
    EXPECT_EQ(Told(), "");
    player.Turn(at, 2);
    EXPECT_EQ(Scrolled(), (Vec2{0, -120}));
}

TEST_F(PageAreaTest, SendsKeysToPage) {
    player.Type("미나");
    EXPECT_EQ(Told(), "type 미나, ");
    player.Stroke(Key::PageDown), player.Stroke(Key::A), player.Stroke(Key::A, true);
    EXPECT_EQ(Told(), "key Page_Down 0 0, key a 0 1, ") << "letters are sent as text instead";
    host::Device::SetClipboard("a code");
    player.Stroke(Key::V, true);
    EXPECT_EQ(Told(), "type a code, ");
}

}
