#pragma once
#include <webkit2/webkit2.h>

namespace velmorine::web {

// Shows the options of a drop-down list on top of the page. GTK would open them in a separate window.
void ShowDropDownList(GtkOverlay* overlay, WebKitOptionMenu* optionMenu, const GdkRectangle& fieldArea);

}
