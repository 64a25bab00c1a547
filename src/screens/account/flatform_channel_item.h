#pragma once
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "shell/view.h"

namespace velmorine {

// A service to sign in with, as an item of a list: a toggle with an icon and a name.
class FlatformChannelItem : public View {
public:
    void InitText(const std::string& text);
    void InitIcon();  // selects the Android icon, if there is one for each platform
    void ShowDeselect(bool isDeselected);
    static void Fields(auto& f) {
        using T = FlatformChannelItem;
        View::Fields(f), f("icon", &T::icon), f("deselect", &T::deselect, true), f("channelName", &T::channelName);
        f("selectColor", &T::selectColor), f("deselectColor", &T::deselectColor);
        f("iconAOS", &T::iconAOS, true), f("iconIOS", &T::iconIOS, true);
    }

private:
    Ref<host::Image> icon, deselect, iconAOS, iconIOS;
    Ref<host::Text> channelName;
    host::Color selectColor, deselectColor;
};

}
