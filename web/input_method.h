#pragma once
#include <webkit2/webkit2.h>

#include <string>

namespace velmorine::web {

// Creates the input method through which the page receives text typed in the game's window.
WebKitInputMethodContext* CreateInputMethod();
void SetComposedText(const std::string& text);
void InsertText(GtkWidget* window, const std::string& text);

}
