/*
 * Feeds text from the game to WebKit through a custom input method context, and reports focus and
 * caret position back to the game. Compose and Type emit their signals on the context that
 * NewTyping made last, so NewTyping must run first. The text being composed is shared by all
 * contexts.
 */
#include "typing.h"

#include "game.h"

#include <fmt/core.h>

#include <utility>

namespace velmorine::web {
namespace {

std::string composing;
WebKitInputMethodContext* current = nullptr;

// GObject casts between a type and its parent, so the parent must stay the first member.
struct Typing {
    WebKitInputMethodContext parent;
};
struct TypingClass {
    WebKitInputMethodContextClass parent;
};
G_DEFINE_TYPE(Typing, typing, WEBKIT_TYPE_INPUT_METHOD_CONTEXT)

void typing_init(Typing*) {}
void typing_class_init(TypingClass* type) {
    WebKitInputMethodContextClass& calls = type->parent;
    calls.notify_focus_in = [](auto*) { Tell("typing"); };
    calls.notify_focus_out = [](auto*) { Tell("typed"); };
    calls.notify_cursor_area = [](auto*, int x, int y, int width, int height) {
        Tell(fmt::format("caret {} {} {} {}", x, y, width, height));
    };
    calls.filter_key_event = [](auto*, GdkEventKey*) -> gboolean { return false; };
    calls.get_preedit = [](auto*, char** text, GList** lines, guint* caret) {
        // Counted in characters, not bytes: "é" is 2 bytes but gives 1, which puts the caret after
        // it.
        const guint length = g_utf8_strlen(composing.c_str(), -1);
        if (text) *text = g_strdup(composing.c_str());
        if (caret) *caret = length;
        if (lines) *lines = length ? g_list_append(nullptr, webkit_input_method_underline_new(0, length)) : nullptr;
    };
}

}

WebKitInputMethodContext* NewTyping() {
    composing.clear();
    return current = WEBKIT_INPUT_METHOD_CONTEXT(g_object_new(typing_get_type(), nullptr));
}

void Compose(const std::string& text) {
    // The text is replaced before any signal, so get_preedit already returns the new one. From ""
    // to "k" emits started and changed, "k" to "ka" only changed, "ka" to "" changed and finished.
    const bool was = !std::exchange(composing, text).empty(), is = !text.empty();
    if (!was && is) g_signal_emit_by_name(current, "preedit-started");
    if (was || is) g_signal_emit_by_name(current, "preedit-changed");
    if (was && !is) g_signal_emit_by_name(current, "preedit-finished");
}

void Type(GtkWidget* window, const std::string& text) {
    // Ends any composition first, so that its text isn't left beside the inserted text.
    Compose("");
    GtkWidget* const field = gtk_window_get_focus(GTK_WINDOW(window));
    if (GTK_IS_ENTRY(field)) g_signal_emit_by_name(field, "insert-at-cursor", text.c_str());  // a field in a dialog
    else g_signal_emit_by_name(current, "committed", text.c_str());
}

}
