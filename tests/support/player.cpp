#include "support/player.h"

#include "foundation/folders.h"
#include "host/canvas/text.h"
#include "host/canvas/touchable.h"
#include "host/register.h"

#include <filesystem>

namespace velmorine {

using host::Touch, host::Vec2;

static host::Window& Screen() {
    static host::Window window({1136, 640}, host::Window::Offscreen);
    return window;
}

Player::Player() : engine(Screen()) { [[maybe_unused]] static const bool registered = (host::RegisterHost(), true); }

void Player::Frame(host::Input input) {
    input.touches = held_, input.isUnfocused = isAway;
    host::Input::now = input;
    engine.RunFrame(input, 1 / 60.0, false);
    if (!held_.empty()) held_[0].phase = Touch::Stationary;
}

void Player::Run(double seconds) {
    do Frame();
    while ((seconds -= 1 / 60.0) > 0);
}

void Player::Hold(Vec2 at) {
    const auto phase = held_.empty() ? Touch::Began : Touch::Moved;
    held_ = {{phase, 0, at}};
    Frame();
}

void Player::LetGo() {
    held_[0].phase = Touch::Ended;
    Frame();
    held_.clear();
    Frame();
}

bool Player::Press(std::string_view name, double seconds) {
    for (auto& area : canvas.touchAreas) {
        const Vec2 center = area.toScreen(area.rect.center());
        if (!area.target || area.target->object().name != name || canvas.TouchableAt(center) != area.target) continue;
        Hold(center);
        if (seconds > 0) Run(seconds);
        LetGo();
        return true;
    }
    return false;
}

void Player::Flick(Vec2 from, Vec2 to) {
    for (int step = 0; step <= 5; ++step) Hold(from + (to - from) * (step / 5.f));
    LetGo();
}

void Player::Drag(Vec2 from, Vec2 to) {
    for (int step = 0; step <= 5; ++step) Hold(from + (to - from) * (step / 5.f));
    Run(1);
    LetGo();
}

void Player::Turn(Vec2 at, float steps) {
    host::Input input;
    input.wheel = steps, input.wheelPosition = at;
    Frame(input);
}

void Player::Touch(std::vector<host::Touch> fingers) {
    held_ = std::move(fingers);
    Frame();
    held_.clear();
}

void Player::Type(const std::string& text) {
    host::Input input;
    input.typedText = text;
    Frame(input);
}

void Player::Stroke(host::Key key, bool control) {
    host::Input input;
    input.keystrokes = {key}, input.down[size_t(key)] = input.held[size_t(key)] = true;
    input.held[size_t(host::Key::LeftControl)] = control;
    Frame(input);
}

std::string Player::Read(std::string_view name) {
    host::SceneObject* object = scene.root.Find(name);
    auto* text = object && object->active() ? object->Get<host::Text>() : nullptr;
    return text ? text->text : "";
}

void Player::SaveScreenshot(const std::string& name) {
    const std::string folder = Folders::assets + "../pictures/";
    std::filesystem::create_directories(folder);
    engine.RunFrame({}, 0);
    Screen().SaveFrame(folder + name + ".png");
}

bool Player::IsFullyRepainted() {
    const auto anew = host::Texture::CreateRenderTarget(1136, 640);
    canvas.batcher.End(anew.get());
    const host::Picture shown = Screen().CaptureFrame();
    host::Picture whole = shown;
    host::Painter::Get().ReadPixels(anew->GpuId(), whole);
    return std::ranges::equal(shown.pixels, whole.pixels,
                              [](uint32_t a, uint32_t b) { return (a & 0xFFFFFF) == (b & 0xFFFFFF); });
}

}
