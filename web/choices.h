#pragma once
#include <webkit2/webkit2.h>

namespace velmorine::web {

// What a page's field lets the player choose from, above the page. Elsewhere it would open a window.
void ShowChoices(GtkOverlay* layers, WebKitOptionMenu* menu, const GdkRectangle& field);

}
