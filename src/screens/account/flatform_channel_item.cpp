/*
 * Sets the name, icon and colours of one item.
 */
#include "screens/account/flatform_channel_item.h"

#include "host/canvas/toggle.h"

namespace velmorine {

void FlatformChannelItem::InitText(const std::string& text) { channelName->text = text; }

void FlatformChannelItem::InitIcon() {
    // Both icons are optional, so a layout that lacks either of them is left as it is.
    if (!iconAOS || !iconIOS) return;
    iconIOS->object().SetActive(false), iconAOS->object().SetActive(true);
    if (auto* toggle = object().GetInChildren<host::Toggle>(true)) toggle->face = &*iconAOS;
}

void FlatformChannelItem::ShowDeselect(bool isDeselected) {
    icon->color = isDeselected ? deselectColor : selectColor;
    channelName->color = isDeselected ? deselectColor : host::Color{};
}

}
