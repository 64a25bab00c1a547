/*
 * Declares a popup whose contents are prepared before it opens. Callers build the parameters with
 * MakeParam and pass them on when showing the popup, which then only distributes them to its
 * widgets.
 */
#pragma once
#include "shared_ui/profile/profile_item_view.h"
#include "shared_ui/rewards/reward_popup.h"

namespace velmorine {

// Shows the profile pictures that the player has just received.
class ProfileGetPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Profile_Get";
    static constexpr int textId = RewardPopup::textId;
    struct Param : Popup::Param {
        std::vector<ProfileItemView::Param> profileParam;
        // Selects the layout; MakeParam sets it for fewer than two pictures.
        bool isSolo = false;
        std::string description;
    };
    // The result may hold no pictures, so callers should check profileParam before opening the
    // popup.
    static Param MakeParam(const std::vector<int32_t>& profileCodes);
    static void VisitFields(auto& visit) {
        using Self = ProfileGetPopup;
        Popup::VisitFields(visit), visit("soloLayout", &Self::soloLayout), visit("soloProfile", &Self::soloProfile);
        visit("soloProfileDesc", &Self::soloProfileDesc), visit("setLayout", &Self::setLayout);
        visit("setProfiles", &Self::setProfiles), visit("setProfileDesc", &Self::setProfileDesc);
    }

private:
    void OnPopupDidStart() override;
    // Exactly one of the two is active once the popup has started.
    Ref<host::SceneObject> soloLayout, setLayout;
    Ref<ProfileItemView> soloProfile;
    Ref<host::Text> soloProfileDesc, setProfileDesc;
    std::vector<Ref<ProfileItemView>> setProfiles;  // if there are more pictures than views, the rest aren't shown
};

}
