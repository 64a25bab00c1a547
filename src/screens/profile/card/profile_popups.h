/*
 * These popups show a profile picture together with a message: a general one whose layout the
 * caller names, and a purchase popup that adds artist, version, description and price. Each Param
 * extends the Param of the base class, so a single object passed to Show supplies both levels.
 * When a popup starts, the base fills its part first and the derived class then fills its own
 * fields.
 */
#pragma once
#include "shared_ui/profile/profile_item_view.h"
#include "shell/popup/message_popup.h"

namespace velmorine {

// A message with a profile picture. Its layouts are "Popup_Profile_Buy_Confirm" and "Popup_Profile_Unavailable".
class ProfileMessagePopup : public MessagePopup {
public:
    struct Param : MessagePopup::Param {
        ProfileItemView::Param profile;
    };
    static void VisitFields(auto& visit) {
        MessagePopup::VisitFields(visit), visit("profileItem", &ProfileMessagePopup::profileItem);
    }

protected:
    void OnPopupDidStart() override {
        MessagePopup::OnPopupDidStart();
        profileItem->UpdateProfile(GetParam<Param>().profile);
    }

private:
    Ref<ProfileItemView> profileItem;
};

// Asks the player to confirm the purchase of a profile picture.
class ProfileBuyPopup : public ProfileMessagePopup {
public:
    // Callers of Show<ProfileBuyPopup> pass no layout name, whereas those of ProfileMessagePopup
    // name one of its layouts.
    static constexpr auto layout = "Popup_Profile_Buy";
    struct Param : ProfileMessagePopup::Param {
        std::string artistName, version, description, price;
    };
    static void VisitFields(auto& visit) {
        using Self = ProfileBuyPopup;
        ProfileMessagePopup::VisitFields(visit), visit("artistName", &Self::artistName),
            visit("version", &Self::version);
        visit("description", &Self::description), visit("price", &Self::price);
    }

private:
    void OnPopupDidStart() override {
        ProfileMessagePopup::OnPopupDidStart();
        const auto& param = GetParam<Param>();
        artistName->text = param.artistName, version->text = param.version;
        description->text = param.description, price->text = param.price;
    }
    Ref<host::Text> artistName, version, description, price;
};

}
