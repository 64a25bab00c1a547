#include "widgets/input/camera.h"

#include "host/canvas/touchable.h"
#include "host/device/device.h"
#include "host/layout/operation.h"
#include "widgets/input/collider.h"
#include "widgets/root.h"

#include <array>

namespace velmorine {

using host::Canvas, host::Key, host::SceneObject, host::Touch, host::Vec2;

static std::array<MouseOrTouch, 10> touches;  // further touches are ignored
static Ref<SceneObject> selection;
static constexpr int64_t kKeys = -1000, kScript = -1001;  // touch ids of the submit keys and of SetCustomInput()

static MouseOrTouch* Find(int64_t id) {
    const auto found = std::ranges::find_if(touches, [&](auto& touch) { return touch.use && touch.id == id; });
    return found != touches.end() ? &*found : nullptr;
}

static void Tell(MouseOrTouch& touch, SceneObject* object, std::string_view message, const Argument& argument = {}) {
    MouseOrTouch* const outer = std::exchange(UICamera::currentTouch, &touch);
    UICamera::Notify(object, message, argument);
    UICamera::currentTouch = outer;
}

void UICamera::Notify(SceneObject* object, std::string_view message, const Argument& argument) {
    if (object) host::Send(*object, message, argument);
}

SceneObject* UICamera::Raycast(Vec2 at) {
    const Vec2 place = Canvas::Get().ToUnits(at);
    for (UIPanel* panel : UIRoot::Panels()) panel->isHit = panel->enabled && panel->Shows(place);
    host::Touchable* touched = Canvas::Get().At(at);
    return touched ? &touched->object() : nullptr;
}

SceneObject* UICamera::hoveredObject() {
    if (const MouseOrTouch* pressed = Find(0)) return pressed->current;
    const auto& mouse = host::Input::now.mouse;
    host::Touchable* below = mouse && allowUseMouse() ? Canvas::Get().At(*mouse) : nullptr;
    return below ? &below->object() : nullptr;
}

bool UICamera::Allows(int64_t id) {
    if (id == kScript) return allowUseMouse() || allowUseTouch();
    const bool isMouse = id == 0 || id == Touch::kRightButton || id == Touch::kMiddleButton;
    return isMouse ? allowUseMouse() : allowUseTouch();
}

// The canvas only handles the left mouse button.
void UICamera::TakeOtherButton(const Touch& touch) {
    Canvas& canvas = Canvas::Get();
    if (touch.phase != Touch::Began) {
        Move(touch.finger, touch.at);
        if (!touch.down() || canvas.locked()) Release(touch.finger, canvas.locked() || touch.phase != Touch::Ended);
    } else if (Allows(touch.finger) && !canvas.locked()) {
        const Ref<UICollider> touched = dynamic_cast<UICollider*>(canvas.At(touch.at));
        if (!touched || &touched->object() != selection) SetSelectedObject(nullptr);
        if (touched) touched->OnDown({.finger = touch.finger, .start = touch.at, .at = touch.at});
    }
}

static float DragThreshold(int64_t id) { return id == 0 ? UICamera::mouseDragThreshold : UICamera::touchDragThreshold; }

void UICamera::Press(int64_t id, Vec2 at, SceneObject& object) {
    const auto free = std::ranges::find(touches, false, &MouseOrTouch::use);
    MouseOrTouch* const known = Find(id);
    if (!known && free == touches.end()) return;
    MouseOrTouch& touch = known ? *known : *free;
    touch = {.id = id, .pos = at, .current = object, .pressed = object, .clickTime = touch.clickTime, .use = true};
    Tell(touch, &object, "OnPress", {.number = 1});
}

void UICamera::Move(int64_t id, Vec2 at) {
    MouseOrTouch* const touch = Find(id);
    if (!touch) return;
    touch->delta = at - touch->pos, touch->pos = at;
    touch->current = Raycast(at);
    if (touch->delta == Vec2{}) return;
    touch->totalDelta = touch->totalDelta + touch->delta;
    const float way = std::hypot(touch->totalDelta.x, touch->totalDelta.y);
    if (!touch->dragStarted) {
        if (way <= DragThreshold(id)) return;
        touch->dragStarted = true, touch->delta = touch->totalDelta;
    }
    const bool wasClick = touch->clickNotification != MouseOrTouch::None;
    Tell(*touch, touch->pressed, "OnDrag");
    const float farthest = id == 0 ? mouseClickThreshold : std::max(touchClickThreshold, host::Device::screen.y * 0.1f);
    if (!wasClick || (touch->clickNotification == MouseOrTouch::BasedOnDelta && way > farthest))
        touch->clickNotification = MouseOrTouch::None;
}

void UICamera::Release(int64_t id, bool cancelled) {
    MouseOrTouch* const touch = Find(id);
    if (!touch) return;
    const Ref<SceneObject> pressed = touch->pressed;
    Tell(*touch, pressed, "OnPress", {.number = 0});
    const bool isClick = touch->clickNotification != MouseOrTouch::None;
    const bool isNear = std::hypot(touch->totalDelta.x, touch->totalDelta.y) < DragThreshold(id);
    if (cancelled || !pressed) {
    } else if (pressed == touch->current || (isClick && isNear)) {
        SetSelectedObject(pressed);
        if (isClick) Tell(*touch, pressed, "OnClick"), touch->clickTime = host::Clock::real;
    } else {
        Tell(*touch, touch->current, "OnDrop", {.sender = pressed});
    }
    touch->use = false;
}

SceneObject* UICamera::selectedObject() { return selection; }

void UICamera::SetSelectedObject(SceneObject* object) {
    if (object == selection) return;
    Release(kKeys, true);
    const Ref<SceneObject> before = std::exchange(selection, object);
    Notify(before, "OnSelect", {.number = 0});
    if (!object || selection != object) return;
    Canvas::Get().Select(object);  // sends keyboard input to the object
    Notify(selection, "OnSelect", {.number = 1});
}

static bool HasOne(const host::Input::Keys& keys, std::array<Key, 2> of) {
    return std::ranges::any_of(of, [&](Key key) { return key != Key::None && keys[size_t(key)]; });
}

// Returns 1 or -1 if the player presses one of the keys or moves the stick, otherwise 0. A held stick repeats four
// times a second.
static int Way(const host::Input& input, std::array<Key, 2> forth, std::array<Key, 2> back, float stick) {
    static double nextEvent = 0;
    if (UICamera::useKeyboard && HasOne(input.down, forth)) return 1;
    if (UICamera::useKeyboard && HasOne(input.down, back)) return -1;
    if (!UICamera::useController || std::abs(stick) <= 0.75f || host::Clock::real < nextEvent) return 0;
    nextEvent = host::Clock::real + 0.25;
    return stick > 0 ? 1 : -1;
}

void UICamera::TakeKeys(SceneObject& object, const host::Input& input) {
    const Ref<SceneObject> selected = object;
    if (allowUseOthers()) SendKeys(selected, input);
    if (selected == selection && allowUseMouse() && HasOne(input.down, {cancelKey0, cancelKey1}))
        SetSelectedObject(nullptr);
}

void UICamera::SendKeys(const Ref<SceneObject>& selected, const host::Input& input) {
    const auto tell = [&](Key key) { Notify(selected, "OnKey", {.number = double(key)}); };
    std::string typed = input.typed;
    for (Key key : input.strokes)
        if (useKeyboard && (key == Key::Backspace || key == Key::Delete)) typed += '\b';
    if (!typed.empty()) Notify(selected, "OnInput", {.text = typed});

    if (selected && HasOne(input.down, {submitKey0, submitKey1})) Press(kKeys, {}, *selected);
    if (HasOne(input.up, {submitKey0, submitKey1})) Release(kKeys, false);
    if (const int up = Way(input, {Key::W, Key::Up}, {Key::S, Key::Down}, input.stick.y))
        tell(up > 0 ? Key::Up : Key::Down);
    if (const int right = Way(input, {Key::D, Key::Right}, {Key::A, Key::Left}, input.stick.x))
        tell(right > 0 ? Key::Right : Key::Left);
    if (useKeyboard && input.Down(Key::Tab)) tell(Key::Tab);
    if (HasOne(input.down, {cancelKey0, cancelKey1})) tell(Key::Escape);
}

static host::Routine Hold(Vec2 at, int frameCount) {
    const auto touch = [&](Touch::Phase phase) { Canvas::Get().Take(Touch{phase, kScript, at}); };
    touch(Touch::Began);
    for (; frameCount > 1; --frameCount) {
        co_await host::NextFrame();
        touch(Touch::Stationary);
    }
    touch(Touch::Ended);
}

void UICamera::SetCustomInput(Vec2 at, int frameCount) { host::Scene::Get().routines.Start(Hold(at, frameCount)); }
void UICamera::SetCustomInput(const SceneObject& object, int frameCount) {
    SetCustomInput(Canvas::Get().ToPixels(object.worldPosition()), frameCount);
}

}
