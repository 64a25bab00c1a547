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
        using Self = FlatformChannelItem;
        View::VisitFields(visit), visit("icon", &Self::icon), visit("deselect", &Self::deselect, true),
            visit("channelName", &Self::channelName);
        visit("selectColor", &Self::selectColor), visit("deselectColor", &Self::deselectColor);
        visit("iconAOS", &Self::iconAOS, true), visit("iconIOS", &Self::iconIOS, true);
    }

private:
    Ref<host::Image> icon, deselect, iconAOS, iconIOS;
    Ref<host::Text> channelName;
    host::Color selectColor, deselectColor;
};

}
