/*
 * Turns calls into GDK events and gives them straight to GTK, without the windowing system. The
 * mouse functions first call PartAt(), which also rewrites x and y, so the event must be filled in
 * after that. Key events go to the window itself, from where GTK passes them to the focused
 * widget. Do() delivers and frees each event before the caller goes on.
 */
#include "hands.h"

#include <cmath>

namespace velmorine::web {

// Milliseconds, cut to the 32 bits of GDK's event times, so the value wraps after about 49.7 days.
static guint32 Now() { return g_get_monotonic_time() / 1000; }

// Returns the innermost GDK window at a position, and makes the position relative to that window.
static GdkWindow* PartAt(GdkWindow* whole, double& x, double& y) {
    for (GList* each = gdk_window_peek_children(whole); each; each = each->next) {  // topmost first
        GdkWindow* const part = GDK_WINDOW(each->data);
        int left, top, width, height;
        gdk_window_get_geometry(part, &left, &top, &width, &height);
        if (!gdk_window_is_visible(part) || x < left || y < top || x >= left + width || y >= top + height) continue;
        // Geometry is relative to the parent, so each level subtracts its own offset: x = 150
        // becomes 50 in a part at 100, then 30 in a part at 20 within that.
        x -= left, y -= top;
        return PartAt(part, x, y);
    }
    return whole;
}

static void Do(GdkEvent* event, GdkWindow* part, GdkDevice* device) {
    // The event owns a reference to its window, which gdk_event_free() releases. Without the extra
    // one taken here, the window could be destroyed too early.
    event->any.window = GDK_WINDOW(g_object_ref(part)), event->any.send_event = true;
    gdk_event_set_device(event, device);
    gtk_main_do_event(event);
    gdk_event_free(event);
}

static GdkSeat* Seat() { return gdk_display_get_default_seat(gdk_display_get_default()); }

void MoveMouse(GtkWidget* window, double x, double y, bool isDown) {
    GdkWindow* const part = PartAt(gtk_widget_get_window(window), x, y);
    GdkEvent* const event = gdk_event_new(GDK_MOTION_NOTIFY);
    event->motion.time = Now(), event->motion.x = x, event->motion.y = y;
    event->motion.state = isDown ? GDK_BUTTON1_MASK : 0;
    Do(event, part, gdk_seat_get_pointer(Seat()));
}

void PressMouse(GtkWidget* window, double x, double y, bool isDown) {
    GdkWindow* const part = PartAt(gtk_widget_get_window(window), x, y);
    GdkEvent* const event = gdk_event_new(isDown ? GDK_BUTTON_PRESS : GDK_BUTTON_RELEASE);
    event->button.time = Now(), event->button.x = x, event->button.y = y;
    // The state describes the buttons just before the event, so the button counts as held on
    // release but not on press.
    event->button.button = 1, event->button.state = isDown ? 0 : GDK_BUTTON1_MASK;
    Do(event, part, gdk_seat_get_pointer(Seat()));
}

void Scroll(GtkWidget* window, double x, double y, double wayX, double wayY) {
    const double step =
        std::floor(std::pow(gtk_widget_get_allocated_height(window), 2 / 3.));  // WebKit's distance per wheel step
    GdkWindow* const part = PartAt(gtk_widget_get_window(window), x, y);
    GdkEvent* const event = gdk_event_new(GDK_SCROLL);
    event->scroll.time = Now(), event->scroll.x = x, event->scroll.y = y;
    event->scroll.direction = GDK_SCROLL_SMOOTH;
    // Example: a window 600 high has a step of 71. A way of 142 gives 142.01 / 71, slightly more
    // than 2 steps, so rounding down still yields 142 pixels rather than 141.
    const auto steps = [step](double way) { return way == 0 ? 0 : (way + std::copysign(0.01, way)) / step; };
    event->scroll.delta_x = steps(wayX), event->scroll.delta_y = steps(wayY);  // WebKit rounds towards zero
    Do(event, part, gdk_seat_get_pointer(Seat()));
}

void PressKey(GtkWidget* window, const std::string& name, bool shift, bool control) {
    const guint value = gdk_keyval_from_name(name.c_str());
    GdkKeymapKey* keys = nullptr;
    int count = 0;
    gdk_keymap_get_entries_for_keyval(gdk_keymap_get_for_display(gdk_display_get_default()), value, &keys, &count);
    for (const GdkEventType type : {GDK_KEY_PRESS, GDK_KEY_RELEASE}) {
        GdkEvent* const event = gdk_event_new(type);
        event->key.time = Now(), event->key.keyval = value, event->key.hardware_keycode = count ? keys[0].keycode : 0;
        event->key.state = (shift ? GDK_SHIFT_MASK : 0) | (control ? GDK_CONTROL_MASK : 0);
        Do(event, gtk_widget_get_window(window), gdk_seat_get_keyboard(Seat()));
    }
    g_free(keys);
}

}
