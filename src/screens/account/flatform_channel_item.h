#pragma once
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "shell/view.h"

namespace velmorine {

// A toggle for a sign-in service, with its icon and name. Currently unused.
class FlatformChannelItem : public View {
public:
    void InitText(const std::string& text);
    void InitIcon();  // if the layout has separate icons for Android and iOS, shows the Android one
    void ShowDeselect(bool isDeselected);
    static void VisitFields(auto& visit) {
        using T = FlatformChannelItem;
        View::VisitFields(visit), visit("icon", &T::icon), visit("deselect", &T::deselect, true),
            visit("channelName", &T::channelName);
        visit("selectColor", &T::selectColor), visit("deselectColor", &T::deselectColor);
        visit("iconAOS", &T::iconAOS, true), visit("iconIOS", &T::iconIOS, true);
    }

private:
    Ref<host::Image> icon, deselect, iconAOS, iconIOS;
    Ref<host::Text> channelName;
    host::Color selectColor, deselectColor;
};

}
