#pragma once
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "shell/view.h"

namespace velmorine {

// One of the services to sign in with, in a list of them: a toggle with its picture and name.
class FlatformChannelItem : public View {
public:
    void InitText(const std::string& text);
    void InitIcon();  // where each kind of phone has a picture of its own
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
