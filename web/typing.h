#pragma once
#include <webkit2/webkit2.h>

#include <string>

namespace velmorine::web {

// What the player types is put together by the game's window, as anywhere in the game. This takes it to the page.
WebKitInputMethodContext* NewTyping();
void Compose(const std::string& text);
void Type(GtkWidget* window, const std::string& text);

}
