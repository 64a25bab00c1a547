/*
 * Feeds simulated mouse, wheel and key events into GTK's normal event handling. Each public
 * function builds its events, fills in time and modifier state, and passes them to SendEvent(),
 * which runs the handlers before it returns and takes over the event. Mouse positions go through
 * FindWindowAt(), which changes the caller's x and y, so that call has to come before they are
 * copied into the event.
 */
#include "input.h"

#include <cmath>

namespace velmorine::web {

static guint32 EventTime() { return g_get_monotonic_time() / 1000; }

// Returns the innermost GDK window at a position, and makes the position relative to that window.
static GdkWindow* FindWindowAt(GdkWindow* window, double& x, double& y) {
    // GDK lists the topmost window first.
    for (GList* child = gdk_window_peek_children(window); child; child = child->next) {
        GdkWindow* const childWindow = GDK_WINDOW(child->data);
        int left, top, width, height;
        gdk_window_get_geometry(childWindow, &left, &top, &width, &height);
        // The right and bottom edges don't belong to a child: at left = 10 with a width of 100, it
        // covers x from 10 up to, but not including, 110. So neighbours that touch never both
        // match.
        if (!gdk_window_is_visible(childWindow) || x < left || y < top || x >= left + width || y >= top + height)
            continue;
        x -= left, y -= top;
        return FindWindowAt(childWindow, x, y);
    }
    return window;
}

static void SendEvent(GdkEvent* event, GdkWindow* targetWindow, GdkDevice* device) {
    // Freeing the event also drops a reference to its window, so the event needs one of its own.
    event->any.window = GDK_WINDOW(g_object_ref(targetWindow)), event->any.send_event = true;
    gdk_event_set_device(event, device);
    gtk_main_do_event(event);
    gdk_event_free(event);
}

static GdkSeat* DefaultSeat() { return gdk_display_get_default_seat(gdk_display_get_default()); }

void MoveMouse(GtkWidget* window, double x, double y, bool isButtonDown) {
    GdkWindow* const targetWindow = FindWindowAt(gtk_widget_get_window(window), x, y);
    GdkEvent* const event = gdk_event_new(GDK_MOTION_NOTIFY);
    event->motion.time = EventTime(), event->motion.x = x, event->motion.y = y;
    // Tells the page whether this is a drag. It doesn't press the button: that takes an earlier
    // SendMouseButton() call.
    event->motion.state = isButtonDown ? GDK_BUTTON1_MASK : 0;
    SendEvent(event, targetWindow, gdk_seat_get_pointer(DefaultSeat()));
}

void SendMouseButton(GtkWidget* window, double x, double y, bool isDown) {
    GdkWindow* const targetWindow = FindWindowAt(gtk_widget_get_window(window), x, y);
    GdkEvent* const event = gdk_event_new(isDown ? GDK_BUTTON_PRESS : GDK_BUTTON_RELEASE);
    event->button.time = EventTime(), event->button.x = x, event->button.y = y;
    // GDK reports the state from before the event, hence no button on press and button 1 on
    // release.
    event->button.button = 1, event->button.state = isDown ? 0 : GDK_BUTTON1_MASK;
    SendEvent(event, targetWindow, gdk_seat_get_pointer(DefaultSeat()));
}

void Scroll(GtkWidget* window, double x, double y, double deltaX, double deltaY) {
    // The distance in pixels that WebKit scrolls per wheel step.
    const double wheelStep = std::floor(std::pow(gtk_widget_get_allocated_height(window), 2 / 3.));
    GdkWindow* const targetWindow = FindWindowAt(gtk_widget_get_window(window), x, y);
    GdkEvent* const event = gdk_event_new(GDK_SCROLL);
    event->scroll.time = EventTime(), event->scroll.x = x, event->scroll.y = y;
    event->scroll.direction = GDK_SCROLL_SMOOTH;
    // Adds a little to the distance, because WebKit rounds it towards zero.
    const auto toWheelSteps = [wheelStep](double delta) {
        // Example: a window 720 high has a wheel step of 80. A delta of -40 becomes -40.01 / 80,
        // and WebKit's rounding gives -40 again. copysign() moves the value away from zero in both
        // directions, and 0 stays exactly 0 so that the other axis doesn't drift.
        return delta == 0 ? 0 : (delta + std::copysign(0.01, delta)) / wheelStep;
    };
    event->scroll.delta_x = toWheelSteps(deltaX), event->scroll.delta_y = toWheelSteps(deltaY);
    SendEvent(event, targetWindow, gdk_seat_get_pointer(DefaultSeat()));
}

void PressKey(GtkWidget* window, const std::string& keyName, bool isShiftDown, bool isControlDown) {
    const guint keyValue = gdk_keyval_from_name(keyName.c_str());
    GdkKeymapKey* keymapEntries = nullptr;
    int entryCount = 0;
    gdk_keymap_get_entries_for_keyval(gdk_keymap_get_for_display(gdk_display_get_default()), keyValue, &keymapEntries,
                                      &entryCount);
    // Sends both halves of the key stroke, so no key stays held between calls.
    for (const GdkEventType type : {GDK_KEY_PRESS, GDK_KEY_RELEASE}) {
        GdkEvent* const event = gdk_event_new(type);
        // The layout may offer several physical keys for one value; the first is used, or 0 if
        // there is none.
        event->key.time = EventTime(), event->key.keyval = keyValue,
        event->key.hardware_keycode = entryCount ? keymapEntries[0].keycode : 0;
        event->key.state = (isShiftDown ? GDK_SHIFT_MASK : 0) | (isControlDown ? GDK_CONTROL_MASK : 0);
        // Unlike mouse events, key events need no search by position: GTK forwards them from the
        // window to the focused widget.
        SendEvent(event, gtk_widget_get_window(window), gdk_seat_get_keyboard(DefaultSeat()));
    }
    g_free(keymapEntries);
}

}
