/*
 * Defines the main popup of the collect event. Its Param nests the params of both boxes, and
 * OnRefresh() passes them on. The item count is a callback, so a plain Refresh() after opening a
 * box shows the new number without a new Param.
 */
#pragma once
#include "screens/events/collect/box_views.h"
#include "shell/popup/message_popup.h"

namespace velmorine {

// Shows the player's event items and the two boxes that they can open with them.
class CollectEventPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_CollectEvent";
    struct Param : MessagePopup::Param {
        std::string eventDescription, itemName;
        std::function<std::string()> eventItemCount;
        WWWFile::DownloadPath itemIconPath, backgroundPath;
        GeneralBoxView::Param generalBoxParam;
        PremiumBoxView::Param premiumBoxParam;
    };
    // The accessors let the presenter bind handlers to the boxes' touch events. They dereference
    // the fields, so the layout must have been loaded.
    GeneralBoxView& GeneralBox() const { return *generalBox; }
    PremiumBoxView& PremiumBox() const { return *premiumBox; }
    static void VisitFields(auto& visit) {
        using Self = CollectEventPopup;
        MessagePopup::VisitFields(visit), visit("background", &Self::background), visit("itemIcon", &Self::itemIcon);
        visit("eventDescription", &Self::eventDescription), visit("itemName", &Self::itemName);
        visit("eventItemCount", &Self::eventItemCount), visit("generalBox", &Self::generalBox);
        visit("premiumBox", &Self::premiumBox);
    }

private:
    // Runs on each refresh, not just at the start, so it must not do anything that may happen only
    // once.
    void OnRefresh() override;
    Ref<host::RawImage> background, itemIcon;
    Ref<host::Text> eventDescription, itemName, eventItemCount;
    Ref<GeneralBoxView> generalBox;
    Ref<PremiumBoxView> premiumBox;
};

}
