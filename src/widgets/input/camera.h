#pragma once
#include "host/input/input.h"
#include "host/object/scene_object.h"

namespace velmorine {

// A touch, mouse button or submit key that is pressing an object. Positions are in window pixels.
struct MouseOrTouch {
    enum ClickNotification { None, Always, BasedOnDelta };  // BasedOnDelta: no click if the touch has moved too far
    int64_t id = 0;                                         // 0: left mouse button; above 0: a finger; below 0: others
    host::Vec2 pos, delta, totalDelta;                      // `delta` (in OnDrag): movement since the previous OnDrag
    Ref<host::SceneObject> current, pressed;                // the object under the touch now, and the one being pressed
    double clickTime = 0;                                   // Clock::realTime at an earlier click, or 0
    ClickNotification clickNotification = Always;
    bool dragStarted = false, use = false;
};

// Sends input events to objects. A component receives an event if its VisitFields() lists an operation of that name:
//     OnPress(bool)   OnDrag()   OnClick()   OnDrop(host::SceneObject& dragged)
//     OnSelect(bool)   OnKey(int)   OnInput(std::string)
// Only objects with a UICollider can be pressed.
class UICamera {
public:
    // The first three flags are off on the play screen, which handles input itself. The others enable individual types
    // of input devices. useKeyboard and useController don't affect typed text, submit keys and cancel keys.
    static inline bool EnableProcessMouse = true, EnableProcessTouch = true, EnableProcessOthers = true;
    static inline bool useMouse = true, useTouch = true, useKeyboard = true, useController = true;
    static bool allowUseMouse() { return EnableProcessMouse && useMouse; }
    static bool allowUseTouch() { return EnableProcessTouch && useTouch; }
    static bool allowUseOthers() { return EnableProcessOthers; }

    static inline uint32_t eventReceiverMask = ~0u;  // bit mask of the layers (0 to 31) whose colliders can be touched

    // Distances in window pixels that a touch must move to become a drag, or to no longer count as a click
    // (BasedOnDelta). The first line is for the left mouse button, and the second for all other touches, whose click
    // threshold is at least a tenth of the window height.
    static inline float mouseDragThreshold = 4, mouseClickThreshold = 10;
    static inline float touchDragThreshold = 40, touchClickThreshold = 40;

    // Submit keys press the selected object. Cancel keys send it Escape and deselect it. Key::None disables a key.
    static inline host::Key submitKey0 = host::Key::Return, submitKey1 = host::Key::Button0;
    static inline host::Key cancelKey0 = host::Key::Escape, cancelKey1 = host::Key::Button1;

    static inline MouseOrTouch* currentTouch = nullptr;  // the touch whose event is being sent, otherwise null

    // The object that receives keyboard input. This is usually the last object clicked, until the player touches
    // something else or presses a cancel key.
    static host::SceneObject* selectedObject();
    static void SetSelectedObject(host::SceneObject* object);
    static host::SceneObject* hoveredObject();  // the object under the mouse, even if no button is pressed

    static void Notify(host::SceneObject* object, std::string_view message, const Argument& argument = {});
    // Returns the object that a touch at `pos` would hit, and updates UIPanel::isHit for that position.
    static host::SceneObject* Raycast(host::Vec2 pos);

    // Simulates a touch that lasts `frameCount` frames.
    static void SetCustomInput(host::Vec2 pos, int frameCount);
    static void SetCustomInput(const host::SceneObject& object, int frameCount);

    static void HandleOtherButton(const host::Touch& touch);  // called through host::onOtherButtonTouch

private:
    friend class UICollider;
    static bool AcceptsTouch(int64_t touchId);
    static void Press(int64_t touchId, host::Vec2 pos, host::SceneObject& object);
    static void Move(int64_t touchId, host::Vec2 pos);
    static void Release(int64_t touchId, bool cancelled);
    static void HandleKeys(host::SceneObject& target, const host::Input& input);
    static void SendKeys(const Ref<host::SceneObject>& target, const host::Input& input);
};

}
