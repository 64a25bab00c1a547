#include "support/player.h"

#include "foundation/folders.h"
#include "host/canvas/button.h"
#include "host/canvas/text.h"
#include "host/draw/window.h"
#include "host/register.h"

#include <filesystem>

namespace velmorine {

static host::Window& Screen() {
    static host::Window window({1136, 640}, host::Window::Unseen);
    return window;
}

Player::Player() {
    static const bool registered = (host::RegisterHost(), true);
    Screen(), void(registered);
}

void Player::Run(double seconds) {
    do scene.Frame(1 / 60.0, [&] { canvas.Draw(scene.root, Screen().Size()); });
    while ((seconds -= 1 / 60.0) > 0);
}

bool Player::Press(std::string_view name) {
    for (auto& area : canvas.areas) {
        const host::Vec2 center = area.toScreen(area.rect.center());
        if (!area.target || area.target->object().name != name || canvas.At(center) != area.target) continue;
        Drag(center, center);
        return true;
    }
    return false;
}

void Player::Drag(host::Vec2 from, host::Vec2 to) {
    canvas.Take({host::Touch::Began, 0, from});
    Run();
    canvas.Take({host::Touch::Moved, 0, to});
    Run();
    canvas.Take({host::Touch::Ended, 0, to});
    Run();
}

std::string Player::Read(std::string_view name) {
    host::SceneObject* object = scene.root.Find(name);
    auto* text = object && object->active() ? object->Get<host::Text>() : nullptr;
    return text ? text->text : "";
}

void Player::TakePicture(const std::string& name) {
    const std::string folder = Folders::assets + "../pictures/";
    std::filesystem::create_directories(folder);
    Screen().Clear();
    canvas.Draw(scene.root, Screen().Size());
    canvas.batcher.End();
    Screen().SavePicture(folder + name + ".png");
}

}
