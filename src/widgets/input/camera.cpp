/*
 * Turns pointer and key input into messages such as OnPress, OnDrag, OnClick and OnSelect for
 * scene objects. Press() claims an entry in `touches`, Move() updates it and Release() frees it;
 * the latter two ignore IDs without an active entry. The submit keys go through the same steps
 * with an ID of their own. A completed click or a release over the pressed object also selects it,
 * and SetSelectedObject() tells the old and new objects. Message handlers can change the selection
 * or destroy objects, so references are checked again after sending.
 */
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
// Touch IDs of the left mouse button, the submit keys and SetCustomInput().
static constexpr int64_t kMouseTouchId = 0, kSubmitKeyTouchId = -1000, kSimulatedTouchId = -1001;

static MouseOrTouch* FindActiveTouch(int64_t touchId) {
    const auto found = std::ranges::find_if(touches, [&](auto& touch) { return touch.use && touch.id == touchId; });
    return found != touches.end() ? &*found : nullptr;
}

static void SendTouchEvent(MouseOrTouch& touch, SceneObject* object, std::string_view message,
                           const Argument& argument = {}) {
    // Restores the previous value because sends can nest, for example when a click handler changes
    // the selection and so releases the submit key.
    MouseOrTouch* const previousTouch = std::exchange(UICamera::currentTouch, &touch);
    UICamera::Notify(object, message, argument);
    UICamera::currentTouch = previousTouch;
}

void UICamera::Notify(SceneObject* object, std::string_view message, const Argument& argument) {
    if (object) host::Send(*object, message, argument);
}

// Takes pixels, while the panels are tested in units. Besides finding the object, it updates
// `isHit` on every panel.
SceneObject* UICamera::Raycast(Vec2 pos) {
    const Vec2 unitPos = Canvas::Get().ToUnits(pos);
    for (UIPanel* panel : UIRoot::Panels()) panel->isHit = panel->enabled && panel->IsVisibleAt(unitPos);
    host::Touchable* touchable = Canvas::Get().TouchableAt(pos);
    return touchable ? &touchable->object() : nullptr;
}

// During a left press, returns the object found by the last Press() or Move(). Otherwise it asks
// the canvas directly and leaves the panels' `isHit` alone.
SceneObject* UICamera::hoveredObject() {
    if (const MouseOrTouch* activeTouch = FindActiveTouch(kMouseTouchId)) return activeTouch->current;
    const auto& mouse = host::Input::now.mouse;
    host::Touchable* touchable = mouse && allowUseMouse() ? Canvas::Get().TouchableAt(*mouse) : nullptr;
    return touchable ? &touchable->object() : nullptr;
}

bool UICamera::AcceptsTouch(int64_t touchId) {
    if (touchId == kSimulatedTouchId) return allowUseMouse() || allowUseTouch();
    const bool isMouse = touchId == kMouseTouchId || touchId == Touch::kRightButton || touchId == Touch::kMiddleButton;
    return isMouse ? allowUseMouse() : allowUseTouch();
}

// Handles the right and middle mouse buttons, which the canvas doesn't handle itself.
void UICamera::HandleOtherButton(const Touch& touch) {
    Canvas& canvas = Canvas::Get();
    // Later phases skip AcceptsTouch(), so a press that began while input was allowed still gets
    // its release if input is then blocked. A locked canvas cancels the press, which prevents a
    // click or drop.
    if (touch.phase != Touch::Began) {
        Move(touch.fingerId, touch.position);
        if (!touch.isDown() || canvas.isLocked())
            Release(touch.fingerId, canvas.isLocked() || touch.phase != Touch::Ended);
    } else if (AcceptsTouch(touch.fingerId) && !canvas.isLocked()) {
        // Held as a reference and checked again below, because clearing the selection calls
        // handlers that may destroy the collider.
        const Ref<UICollider> collider = dynamic_cast<UICollider*>(canvas.TouchableAt(touch.position));
        if (!collider || &collider->object() != selection) SetSelectedObject(nullptr);
        if (collider)
            collider->OnDown({.fingerId = touch.fingerId, .start = touch.position, .position = touch.position});
    }
}

static float DragThreshold(int64_t touchId) {
    return touchId == kMouseTouchId ? UICamera::mouseDragThreshold : UICamera::touchDragThreshold;
}

void UICamera::Press(int64_t touchId, Vec2 pos, SceneObject& object) {
    // An ID that is already active reuses its entry. If it is new and all ten entries are taken,
    // the press is ignored.
    const auto unusedTouch = std::ranges::find(touches, false, &MouseOrTouch::use);
    MouseOrTouch* const existingTouch = FindActiveTouch(touchId);
    if (!existingTouch && unusedTouch == touches.end()) return;
    MouseOrTouch& touch = existingTouch ? *existingTouch : *unusedTouch;
    // Resets the entry except for `clickTime`, which lets handlers compare a click with the
    // previous one.
    touch = {
        .id = touchId, .pos = pos, .current = object, .pressed = object, .clickTime = touch.clickTime, .use = true};
    SendTouchEvent(touch, &object, "OnPress", {.number = 1});
}

void UICamera::Move(int64_t touchId, Vec2 pos) {
    MouseOrTouch* const touch = FindActiveTouch(touchId);
    if (!touch) return;
    touch->delta = pos - touch->pos, touch->pos = pos;
    // Updated even without movement, since objects can move under a resting pointer.
    touch->current = Raycast(pos);
    if (touch->delta == Vec2{}) return;
    touch->totalDelta = touch->totalDelta + touch->delta;
    const float distance = std::hypot(touch->totalDelta.x, touch->totalDelta.y);
    if (!touch->dragStarted) {
        if (distance <= DragThreshold(touchId)) return;
        // The first drag reports all movement so far. With a threshold of 4, steps of 3 and 2 in
        // one direction send nothing at first and then a single OnDrag with a delta of 5.
        touch->dragStarted = true, touch->delta = touch->totalDelta;
    }
    // Read before OnDrag, whose handler may change the setting: a click that was already ruled out
    // stays ruled out.
    const bool mayStillClick = touch->clickNotification != MouseOrTouch::None;
    SendTouchEvent(*touch, touch->pressed, "OnDrag");
    // For touches, the limit is at least a tenth of the frame height, such as 100 pixels for a
    // height of 1000.
    const float clickThreshold = touchId == kMouseTouchId
                                     ? mouseClickThreshold
                                     : std::max(touchClickThreshold, host::Device::frameSize.y * 0.1f);
    if (!mayStillClick || (touch->clickNotification == MouseOrTouch::BasedOnDelta && distance > clickThreshold))
        touch->clickNotification = MouseOrTouch::None;
}

void UICamera::Release(int64_t touchId, bool cancelled) {
    MouseOrTouch* const touch = FindActiveTouch(touchId);
    if (!touch) return;
    // Becomes null if a handler destroys the object, which then gets no click or drop. OnPress
    // with 0 is sent even for a cancelled touch.
    const Ref<SceneObject> pressed = touch->pressed;
    SendTouchEvent(*touch, pressed, "OnPress", {.number = 0});
    const bool mayClick = touch->clickNotification != MouseOrTouch::None;
    // Measures the net distance from the start, not the length of the path. A short movement can
    // thus still click if the object itself has moved away from the pointer.
    const bool isNearStart = std::hypot(touch->totalDelta.x, touch->totalDelta.y) < DragThreshold(touchId);
    if (cancelled || !pressed) {
    } else if (pressed == touch->current || (mayClick && isNearStart)) {
        SetSelectedObject(pressed);
        // The time is stored after the message, so the handler still sees that of the previous
        // click.
        if (mayClick) SendTouchEvent(*touch, pressed, "OnClick"), touch->clickTime = host::Clock::realTime;
    } else {
        SendTouchEvent(*touch, touch->current, "OnDrop", {.sender = pressed});
    }
    // Freed last, so that a press with another ID from a handler can't take over the entry.
    touch->use = false;
}

SceneObject* UICamera::selectedObject() { return selection; }

void UICamera::SetSelectedObject(SceneObject* object) {
    if (object == selection) return;
    // Ends a submit key press on the old selection without a click.
    Release(kSubmitKeyTouchId, /*cancelled=*/true);
    const Ref<SceneObject> previous = std::exchange(selection, object);
    Notify(previous, "OnSelect", {.number = 0});
    // The OnSelect handler may have selected something else. That nested call has then already
    // sent its own messages.
    if (!object || selection != object) return;
    Canvas::Get().Select(object);  // makes the canvas send keyboard input to the object
    Notify(selection, "OnSelect", {.number = 1});
}

static bool ContainsAny(const host::Input::Keys& keys, std::array<Key, 2> candidates) {
    // Key::None stands for an unassigned key and must not match.
    return std::ranges::any_of(candidates, [&](Key key) { return key != Key::None && keys[size_t(key)]; });
}

// Returns 1 or -1 if the player presses one of the keys or holds the stick in that direction, otherwise 0. The stick
// counts at most four times per second.
static int ReadDirection(const host::Input& input, std::array<Key, 2> positiveKeys, std::array<Key, 2> negativeKeys,
                         float stickPosition) {
    // Shared by both axes: a vertical step at 10 s also holds back a horizontal one until 10.25 s.
    // Keys neither wait for this time nor change it.
    static double nextRepeatTime = 0;
    if (UICamera::useKeyboard && ContainsAny(input.pressedKeys, positiveKeys)) return 1;
    if (UICamera::useKeyboard && ContainsAny(input.pressedKeys, negativeKeys)) return -1;
    constexpr float stickThreshold = 0.75f;
    constexpr double repeatInterval = 0.25;
    if (!UICamera::useController || std::abs(stickPosition) <= stickThreshold || host::Clock::realTime < nextRepeatTime)
        return 0;
    nextRepeatTime = host::Clock::realTime + repeatInterval;
    return stickPosition > 0 ? 1 : -1;
}

void UICamera::HandleKeys(SceneObject& object, const host::Input& input) {
    // Compared with the selection after the handlers have run, so the cancel key doesn't clear a
    // selection that they have just made. The object receives the Escape message before it is
    // deselected.
    const Ref<SceneObject> target = object;
    if (allowUseOthers()) SendKeys(target, input);
    if (target == selection && allowUseMouse() && ContainsAny(input.pressedKeys, {cancelKey0, cancelKey1}))
        SetSelectedObject(nullptr);
}

void UICamera::SendKeys(const Ref<SceneObject>& target, const host::Input& input) {
    const auto sendKey = [&](Key key) { Notify(target, "OnKey", {.number = double(key)}); };
    std::string typed = input.typedText;
    // Deletions follow the text of the same frame: typing "ab" and pressing Backspace gives
    // "ab\b".
    for (Key key : input.keystrokes)
        if (useKeyboard && (key == Key::Backspace || key == Key::Delete)) typed += '\b';
    if (!typed.empty()) Notify(target, "OnInput", {.text = typed});

    // The press has no real position. As Press() sets the current and pressed objects to the same
    // target, the release counts as being over it and can click.
    if (target && ContainsAny(input.pressedKeys, {submitKey0, submitKey1})) Press(kSubmitKeyTouchId, {}, *target);
    if (ContainsAny(input.releasedKeys, {submitKey0, submitKey1})) Release(kSubmitKeyTouchId, false);
    // W and S arrive as Up and Down, and so does the stick, so handlers need to know only the
    // arrow keys.
    if (const int vertical = ReadDirection(input, {Key::W, Key::Up}, {Key::S, Key::Down}, input.stick.y))
        sendKey(vertical > 0 ? Key::Up : Key::Down);
    if (const int horizontal = ReadDirection(input, {Key::D, Key::Right}, {Key::A, Key::Left}, input.stick.x))
        sendKey(horizontal > 0 ? Key::Right : Key::Left);
    if (useKeyboard && input.WasPressed(Key::Tab)) sendKey(Key::Tab);
    if (ContainsAny(input.pressedKeys, {cancelKey0, cancelKey1})) sendKey(Key::Escape);
}

// Takes its arguments by value because the routine outlives the call that starts it. A count of 3
// sends Began, then Stationary in each of the next two frames, with Ended right after the second.
// A count of 1 or less begins and ends in the same frame.
static host::Routine SimulateTouch(Vec2 pos, int frameCount) {
    const auto sendTouch = [&](Touch::Phase phase) { Canvas::Get().HandleTouch(Touch{phase, kSimulatedTouchId, pos}); };
    sendTouch(Touch::Began);
    for (; frameCount > 1; --frameCount) {
        co_await host::NextFrame();
        sendTouch(Touch::Stationary);
    }
    sendTouch(Touch::Ended);
}

void UICamera::SetCustomInput(Vec2 pos, int frameCount) {
    host::Scene::Get().routines.Start(SimulateTouch(pos, frameCount));
}
void UICamera::SetCustomInput(const SceneObject& object, int frameCount) {
    // The position is read once, so the touch stays there if the object moves.
    SetCustomInput(Canvas::Get().ToPixels(object.worldPosition()), frameCount);
}

}
