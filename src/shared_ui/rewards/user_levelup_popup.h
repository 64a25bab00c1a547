/*
 * Declares the level-up popup and the views it is built from. The popup owns two status views, one
 * for the old state and one for the new, and each status view passes its level on to a badge. Data
 * flows downwards from the popup's Param when the popup starts.
 */
#pragma once
#include "shell/popup/popup.h"

namespace velmorine {

// A badge that shows a player level.
class UserLevelView : public View {
public:
    // `int16_t` is promoted to int, so the level is written as a decimal number.
    void SetData(int16_t level) { userLevelText->text = std::to_string(level); }
    static void VisitFields(auto& visit) {
        View::VisitFields(visit), visit("userLevelText", &UserLevelView::userLevelText);
    }

private:
    Ref<host::Text> userLevelText;
};

// Shows a player level and its limits: how many cards the player can own, and the number of headphones (spent on songs)
// at which recharging stops.
class UserLevelupStatusView : public View {
public:
    // Holds finished header texts, so the caller looks them up in the right language first.
    struct Param {
        int16_t level = 1;
        std::string headphoneHeader, inventoryHeader;
        int headphone = 0, inventory = 0;
    };
    void Refresh(const Param& param);
    static void VisitFields(auto& visit) {
        using Self = UserLevelupStatusView;
        // The extra `true` is passed for the two headers only, the same fields that Refresh
        // accepts as null.
        View::VisitFields(visit), visit("level", &Self::level), visit("headphoneHeader", &Self::headphoneHeader, true);
        visit("headphone", &Self::headphone), visit("inventory", &Self::inventory);
        visit("inventoryHeader", &Self::inventoryHeader, true);
    }

private:
    Ref<UserLevelView> level;
    Ref<host::Text> headphoneHeader, headphone, inventoryHeader, inventory;
};

// Shows both statuses side by side with the gains; it calculates nothing and displays what the
// caller supplies.
class UserLevelupPopup : public Popup {
public:
    static constexpr auto layout = "Popup_User_Levelup";
    static constexpr int textId = 4502;
    struct Param : Popup::Param {
        UserLevelupStatusView::Param beforeParam, afterParam;
        // Increases between `beforeParam` and `afterParam`. Leave one at 0 if that limit didn't
        // change, and a dash appears.
        int headphonePlus = 0, inventoryPlus = 0;
    };
    // An icon and a number for one gain. It isn't a View; it is held by value and has its own
    // VisitFields so that a visitor can descend into it.
    struct Plus {
        Ref<host::Image> icon;
        Ref<host::Text> value;
        static void VisitFields(auto& visit) { visit("icon", &Plus::icon), visit("value", &Plus::value); }
    };
    static void VisitFields(auto& visit) {
        using Self = UserLevelupPopup;
        Popup::VisitFields(visit), visit("before", &Self::before), visit("after", &Self::after);
        visit("headphonePlus", &Self::headphonePlus), visit("inventoryPlus", &Self::inventoryPlus);
        visit("show", &Self::openingAnimation);
    }

private:
    void OnPopupDidStart() override;
    Ref<UserLevelupStatusView> before, after;
    Plus headphonePlus, inventoryPlus;
    Ref<host::Clips> openingAnimation;
};

}
