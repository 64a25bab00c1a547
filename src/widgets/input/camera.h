#pragma once
#include "host/input/input.h"
#include "host/object/scene_object.h"

namespace velmorine {

// A finger, from its touch of a widget to its release. Places are in pixels of the window.
struct MouseOrTouch {
    enum ClickNotification { None, Always, BasedOnDelta };  // BasedOnDelta: until it has moved too far for a click
    int64_t id = 0;                                         // see host::Touch; 0 is the mouse
    host::Vec2 pos, delta, totalDelta;                      // the movement since it was last told of, and that in all
    Ref<host::SceneObject> current, pressed;                // what lies below it, and who hears of it
    double clickTime = 0;                                   // Clock::real at its last click
    ClickNotification clickNotification = Always;
    bool dragStarted = false, use = false;
};

// Tells objects what fingers and keys do to them. Their components hear of it by listing these operations:
//     OnPress(bool)   OnDrag()   OnClick()   OnDrop(host::SceneObject& dragged)
//     OnSelect(bool)   OnKey(int)   OnInput(std::string)
// The canvas finds out who is touched; an object that can be has a UICollider.
class UICamera {
public:
    // Who reads them by himself, as a play does, switches these off; the others tell what the game is played with.
    static inline bool EnableProcessMouse = true, EnableProcessTouch = true, EnableProcessOthers = true;
    static inline bool useMouse = true, useTouch = true, useKeyboard = true, useController = true;
    static bool allowUseMouse() { return EnableProcessMouse && useMouse; }
    static bool allowUseTouch() { return EnableProcessTouch && useTouch; }
    static bool allowUseOthers() { return EnableProcessOthers; }

    static inline uint32_t eventReceiverMask = ~0u;  // a bit for each layer (0 to 31) whose objects can be touched

    static inline float mouseDragThreshold = 4, mouseClickThreshold = 10;   // pixels, for its left button
    static inline float touchDragThreshold = 40, touchClickThreshold = 40;  // this one grows with the window

    // These press what is selected; those send it Escape, and it is selected no more. None for no key.
    static inline host::Key submitKey0 = host::Key::Return, submitKey1 = host::Key::Button0;
    static inline host::Key cancelKey0 = host::Key::Escape, cancelKey1 = host::Key::Button1;

    static inline MouseOrTouch* currentTouch = nullptr;  // the one that is just told of

    // What was clicked last. Keys go to it, until something else is touched.
    static host::SceneObject* selectedObject();
    static void SetSelectedObject(host::SceneObject* object);
    static host::SceneObject* hoveredObject();  // what lies under the mouse, pressed or not

    static void Notify(host::SceneObject* object, std::string_view message, const Argument& argument = {});
    static host::SceneObject* Raycast(host::Vec2 at);  // what a finger would reach there; marks the panels that it hits

    // Touches the screen there, for so many frames.
    static void SetCustomInput(host::Vec2 at, int frameCount);
    static void SetCustomInput(const host::SceneObject& object, int frameCount);

    static void TakeOtherButton(const host::Touch& touch);  // for host::takeOtherButton

private:
    friend class UICollider;
    static bool Allows(int64_t id);
    static void Press(int64_t id, host::Vec2 at, host::SceneObject& object);
    static void Move(int64_t id, host::Vec2 at);
    static void Release(int64_t id, bool cancelled);
    static void TakeKeys(host::SceneObject& selected, const host::Input& input);
    static void SendKeys(const Ref<host::SceneObject>& selected, const host::Input& input);
};

}
