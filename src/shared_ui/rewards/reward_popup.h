#pragma once
#include "shell/popup/message_popup.h"

namespace velmorine {

// What the player has just received, one currency or item at a time.
class RewardPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Reward";
    enum class TYPE {
        Ruby,
        Diamond,
        RhythmPoint,
        Headphone,
        PassTicket,
        Exp,
        QX47_Ruby,
        QX47_Emerald,
        QX47_Sapphire,
        VideoWatchItem,
        RaffleEventTicket,
        MarathonEventTicket
    };
    enum class TouchEvent { AD, Offerwall };
    struct Param : MessagePopup::Param {
        TYPE type{};
        int quantity = 0;
        int includeBonusQuantity = 0, includeEventBonusQuantity = 0;  // parts of the quantity
        bool isEvent = false;                                         // marks what follows
        int bonusQuantity = 0;                                        // that came on top of a purchase
        bool isOfferwall = false, isOfferwallEvent = false;
        std::string offerwallText;
        bool forceMessageVisible = false;  // also of those that usually have none
    };

    void OnClickedAD(), OnClickedOfferwall();
    static void Fields(auto& f) {
        using T = RewardPopup;
        MessagePopup::Fields(f), f("icons", &T::icons), f("quantity", &T::quantity);
        f("includeBonus", &T::includeBonus), f("includeBonusQuantity", &T::includeBonusQuantity);
        f("extraExp", &T::extraExp), f("extraExpValue", &T::extraExpValue);
        f("purchasedExtra", &T::purchasedExtra), f("purchasedExtraValue", &T::purchasedExtraValue);
        f("purchasedExtraEventTag", &T::purchasedExtraEventTag);
        f("btnAd", &T::btnAd), f("btnOfferwall", &T::btnOfferwall), f("offerwallEvent", &T::offerwallEvent);
        f("OnClickedAD", &T::OnClickedAD), f("OnClickedOfferwall", &T::OnClickedOfferwall), f("show", &T::show);
    }

private:
    void OnPopupDidStart() override;
    host::Routine CountUp(int to);

    std::vector<Ref<host::SceneObject>> icons;  // by TYPE
    Ref<host::Text> quantity, includeBonusQuantity, extraExpValue, purchasedExtraValue;
    Ref<host::SceneObject> includeBonus, extraExp, purchasedExtra, purchasedExtraEventTag, offerwallEvent;
    Ref<ExpandButton> btnAd, btnOfferwall;
    Ref<host::Clips> show;  // lets it all arrive
    Ref<host::Job> counting_;
};

}
