#pragma once
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "shell/view.h"

namespace velmorine {

// A sign-in service in a list: a toggle with an icon and a name.
class FlatformChannelItem : public View {
public:
    void InitText(const std::string& text);
    void InitIcon();  // shows the Android icon if the layout has one icon per platform
    void ShowDeselect(bool isDeselected);
    static void Fields(auto& field) {
        using T = FlatformChannelItem;
        View::Fields(field), field("icon", &T::icon), field("deselect", &T::deselect, true),
            field("channelName", &T::channelName);
        field("selectColor", &T::selectColor), field("deselectColor", &T::deselectColor);
        field("iconAOS", &T::iconAOS, true), field("iconIOS", &T::iconIOS, true);
    }

private:
    Ref<host::Image> icon, deselect, iconAOS, iconIOS;
    Ref<host::Text> channelName;
    host::Color selectColor, deselectColor;
};

}
