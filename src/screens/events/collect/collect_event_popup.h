#pragma once
#include "screens/events/collect/box_views.h"
#include "shell/popup/message_popup.h"

namespace velmorine {

// The collect event: the items that the player has earned by playing songs, and the two boxes that can be opened with
// them.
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
    static void Fields(auto& f) {
        using T = CollectEventPopup;
        MessagePopup::Fields(f), f("background", &T::background), f("itemIcon", &T::itemIcon);
        f("eventDescription", &T::eventDescription), f("itemName", &T::itemName);
        f("eventItemCount", &T::eventItemCount), f("generalBox", &T::generalBox), f("premiumBox", &T::premiumBox);
    }

private:
    void OnRefresh() override;
    Ref<host::RawImage> background, itemIcon;
    Ref<host::Text> eventDescription, itemName, eventItemCount;
    Ref<GeneralBoxView> generalBox;
    Ref<PremiumBoxView> premiumBox;
};

}
