#pragma once
#include "screens/events/collect/box_views.h"
#include "shell/popup/message_popup.h"

namespace velmorine {

// Shows the items that the player has earned by playing songs, and two boxes that can be opened with them.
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
    GeneralBoxView& GeneralBox() const { return *generalBox; }
    PremiumBoxView& PremiumBox() const { return *premiumBox; }
    static void Fields(auto& field) {
        using T = CollectEventPopup;
        MessagePopup::Fields(field), field("background", &T::background), field("itemIcon", &T::itemIcon);
        field("eventDescription", &T::eventDescription), field("itemName", &T::itemName);
        field("eventItemCount", &T::eventItemCount), field("generalBox", &T::generalBox),
            field("premiumBox", &T::premiumBox);
    }

private:
    void OnRefresh() override;
    Ref<host::RawImage> background, itemIcon;
    Ref<host::Text> eventDescription, itemName, eventItemCount;
    Ref<GeneralBoxView> generalBox;
    Ref<PremiumBoxView> premiumBox;
};

}
