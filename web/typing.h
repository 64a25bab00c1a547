#pragma once
#include <webkit2/webkit2.h>

#include <string>

namespace velmorine::web {

// Passes typed text to the page. The input method runs in the game's window, as for all text in the game.
WebKitInputMethodContext* CreateInputMethod();
void SetComposedText(const std::string& text);
void InsertText(GtkWidget* window, const std::string& text);

}
