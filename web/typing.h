#pragma once
#include <webkit2/webkit2.h>

#include <string>

namespace velmorine::web {

// Passes typed text to the page. The input method itself runs in the game's window.
WebKitInputMethodContext* CreateInputMethod();
void SetComposedText(const std::string& text);
void InsertText(GtkWidget* window, const std::string& text);

}
