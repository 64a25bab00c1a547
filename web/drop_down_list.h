#pragma once
#include <webkit2/webkit2.h>

namespace velmorine::web {

// Shows the options of a drop-down list on top of the page. Otherwise, they would open in a separate window, which the
// game can't show.
void ShowDropDownList(GtkOverlay* overlay, WebKitOptionMenu* optionMenu, const GdkRectangle& fieldArea);

}
