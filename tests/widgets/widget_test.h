#pragma once
#include "support/own_layouts.h"
#include "widgets/register.h"

#include <fmt/core.h>

namespace velmorine {

// Shows a layout and reads the colours of pixels on the screen.
class WidgetTest : public testing::Test {
protected:
    static constexpr const char *red = "#FF0000FF", *blue = "#0000FFFF", *transparent = "#00000000";

    WidgetTest() { RegisterWidgets(); }

    host::SceneObject& Show(const std::string& layout) { return layoutRoot = &host::Show(player, layout), *layoutRoot; }
    template <class T> T& Get(const std::string& name) { return *layoutRoot->Find(name)->Get<T>(); }

    void Render() {
        player.Run();
        const auto screen = host::Texture::CreateRenderTarget(1136, 640);
        player.canvas.batcher.End(screen.get());
        pixels_ = screen->Read();
    }
    // Returns the colour at this position, relative to the centre of the screen, as "#RRGGBBAA".
    std::string ColorAt(float x, float y) const {
        const uint32_t pixel = pixels_.pixels[size_t(320 + y) * 1136 + size_t(568 + x)];
        return fmt::format("#{:08X}", __builtin_bswap32(pixel));
    }

    Player player;
    host::SceneObject* layoutRoot = nullptr;

private:
    host::Picture pixels_;
};

}
