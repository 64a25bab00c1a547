/*
 * Links WebKit's text input with the game: focus and caret changes in the page go out as messages,
 * while composed and finished text comes in and is announced to WebKit by signals.
 * SetComposedText() stores the text before it emits, because WebKit reads it back through
 * get_preedit. CreateInputMethod() has to run first, since the signals go out on the context it
 * made last.
 */
#include "input_method.h"

#include "game.h"

#include <fmt/core.h>

#include <utility>

namespace velmorine::web {
namespace {

std::string composedText;
WebKitInputMethodContext* inputMethod = nullptr;

struct GameInputMethod {
    // Has to be the first member, because GObject uses a pointer to this struct as a pointer to
    // its parent type.
    WebKitInputMethodContext parent;
};
struct GameInputMethodClass {
    WebKitInputMethodContextClass parent;
};
G_DEFINE_TYPE(GameInputMethod, game_input_method, WEBKIT_TYPE_INPUT_METHOD_CONTEXT)

void game_input_method_init(GameInputMethod*) {}
void game_input_method_class_init(GameInputMethodClass* inputMethodClass) {
    WebKitInputMethodContextClass& methods = inputMethodClass->parent;
    methods.notify_focus_in = [](auto*) { SendToGame("typing"); };
    methods.notify_focus_out = [](auto*) { SendToGame("typed"); };
    methods.notify_cursor_area = [](auto*, int x, int y, int width, int height) {
        SendToGame(fmt::format("caret {} {} {} {}", x, y, width, height));
    };
    // False means that the key wasn't consumed, so key events still reach the page.
    methods.filter_key_event = [](auto*, GdkEventKey*) -> gboolean { return false; };
    methods.get_preedit = [](auto*, char** text, GList** underlines, guint* caret) {
        // Counts characters, not bytes: "é" can take two bytes but is one caret position.
        const guint length = g_utf8_strlen(composedText.c_str(), -1);
        if (text) *text = g_strdup(composedText.c_str());
        if (caret) *caret = length;
        if (underlines)
            *underlines = length ? g_list_append(nullptr, webkit_input_method_underline_new(0, length)) : nullptr;
    };
}

}

WebKitInputMethodContext* CreateInputMethod() {
    composedText.clear();
    return inputMethod = WEBKIT_INPUT_METHOD_CONTEXT(g_object_new(game_input_method_get_type(), nullptr));
}

void SetComposedText(const std::string& text) {
    // Example: going from "" to "a" emits started and changed, from "a" to "ab" only changed, and
    // from "ab" to "" changed and finished. From "" to "" emits nothing.
    const bool wasComposing = !std::exchange(composedText, text).empty(), isComposing = !text.empty();
    if (!wasComposing && isComposing) g_signal_emit_by_name(inputMethod, "preedit-started");
    if (wasComposing || isComposing) g_signal_emit_by_name(inputMethod, "preedit-changed");
    if (wasComposing && !isComposing) g_signal_emit_by_name(inputMethod, "preedit-finished");
}

void InsertText(GtkWidget* window, const std::string& text) {
    // Ends any composition first, so that the unfinished text doesn't remain next to the final
    // one.
    SetComposedText("");
    GtkWidget* const focusedWidget = gtk_window_get_focus(GTK_WINDOW(window));
    if (GTK_IS_ENTRY(focusedWidget))
        g_signal_emit_by_name(focusedWidget, "insert-at-cursor", text.c_str());  // a field in a dialog
    else g_signal_emit_by_name(inputMethod, "committed", text.c_str());
}

}
