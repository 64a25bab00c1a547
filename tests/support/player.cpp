/*
 * Turns simple actions such as a press, a drag or a keystroke into the input of single engine
 * frames. Touch actions keep their state in touches_, which RunFrame() hands to the engine with
 * each frame, so a finger stays down across frames until it is released. Wheel and keyboard input
 * lasts for one frame.
 */
#include "support/player.h"

#include "foundation/folders.h"
#include "host/canvas/text.h"
#include "host/canvas/touchable.h"
#include "host/register.h"

#include <filesystem>

namespace velmorine {

using host::Touch, host::Vec2;

// Created on first use and then shared by every Player in the program.
static host::Window& Screen() {
    static host::Window window({1136, 640}, host::Window::Offscreen);
    return window;
}

// The comma expression initializes a static, so the host is registered once, however many players
// are created.
Player::Player() : engine(Screen()) { [[maybe_unused]] static const bool registered = (host::RegisterHost(), true); }

void Player::RunFrame(host::Input input) {
    input.touches = touches_, input.isUnfocused = isAway;
    host::Input::now = input;
    engine.RunFrame(input, 1 / 60.0, false);
    // A finger begins or moves in one frame only. If it is still down in the next, it rests.
    if (!touches_.empty()) touches_[0].phase = Touch::Stationary;
}

void Player::Run(double seconds) {
    // Rounds up to whole frames: 0.02 s takes two, and 0 s still takes one.
    do RunFrame();
    while ((seconds -= 1 / 60.0) > 0);
}

void Player::Hold(Vec2 position) {
    const auto phase = touches_.empty() ? Touch::Began : Touch::Moved;
    touches_ = {{phase, 0, position}};
    RunFrame();
}

// Needs a finger that is down. The second frame runs without any touch.
void Player::ReleaseTouch() {
    touches_[0].phase = Touch::Ended;
    RunFrame();
    touches_.clear();
    RunFrame();
}

bool Player::Press(std::string_view name, double seconds) {
    for (auto& area : canvas.touchAreas) {
        const Vec2 center = area.toScreen(area.rect.center());
        // Skips objects covered at their centre, where another target would receive the touch.
        if (!area.target || area.target->object().name != name || canvas.TouchableAt(center) != area.target) continue;
        Hold(center);
        if (seconds > 0) Run(seconds);
        ReleaseTouch();
        // The frames run above may change touchAreas, so the loop must not continue after a press.
        return true;
    }
    return false;
}

void Player::Flick(Vec2 from, Vec2 to) {
    // Moves in fifths of the way: from x = 0 to 100, the finger is at 0, 20, 40, 60, 80 and 100 in
    // successive frames.
    for (int step = 0; step <= 5; ++step) Hold(from + (to - from) * (step / 5.f));
    ReleaseTouch();
}

void Player::Drag(Vec2 from, Vec2 to) {
    for (int step = 0; step <= 5; ++step) Hold(from + (to - from) * (step / 5.f));
    // The finger rests for a second, so no speed is left when it lifts.
    Run(1);
    ReleaseTouch();
}

void Player::TurnWheel(Vec2 position, float steps) {
    host::Input input;
    input.wheel = steps, input.wheelPosition = position;
    RunFrame(input);
}

void Player::Touch(std::vector<host::Touch> fingers) {
    touches_ = std::move(fingers);
    RunFrame();
    touches_.clear();
}

void Player::Type(const std::string& text) {
    host::Input input;
    input.typedText = text;
    RunFrame(input);
}

void Player::PressKey(host::Key key, bool control) {
    host::Input input;
    input.keystrokes = {key}, input.pressedKeys[size_t(key)] = input.heldKeys[size_t(key)] = true;
    input.heldKeys[size_t(host::Key::LeftControl)] = control;
    RunFrame(input);
}

std::string Player::Read(std::string_view name) {
    host::SceneObject* object = scene.root.Find(name);
    auto* text = object && object->isActive() ? object->Get<host::Text>() : nullptr;
    return text ? text->text : "";
}

void Player::SaveScreenshot(const std::string& name) {
    const std::string folder = Folders::assets + "../pictures/";
    std::filesystem::create_directories(folder);
    // Draws the current state without letting simulated time pass.
    engine.RunFrame({}, 0);
    Screen().SaveFrame(folder + name + ".png");
}

bool Player::IsFullyRepainted() {
    const auto repaintedTexture = host::Texture::CreateRenderTarget(1136, 640);
    canvas.batcher.End(repaintedTexture.get());
    const host::Picture shownFrame = Screen().CaptureFrame();
    // Copied to get a buffer of the right size; ReadPixels() then overwrites its pixels.
    host::Picture repaintedFrame = shownFrame;
    host::Painter::Get().ReadPixels(repaintedTexture->GpuId(), repaintedFrame);
    // Compares the lower 24 bits of each pixel and ignores the top eight.
    return std::ranges::equal(shownFrame.pixels, repaintedFrame.pixels,
                              [](uint32_t a, uint32_t b) { return (a & 0xFFFFFF) == (b & 0xFFFFFF); });
}

}
