/*
 * Declares the popup for a single reward and the parameters that callers fill in before opening it
 * by its layout name. The reward type selects the icon and influences whether the message and the
 * purchase bonus appear. The remaining parameters switch the bonus lines and the offerwall button
 * on or off.
 */
#pragma once
#include "shell/popup/message_popup.h"

namespace velmorine {

// Shows how much of one currency or item, or how much experience, the player has just received.
class RewardPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Reward";
    // `textId` is meant for Param::SetTexts. `defaultMessageTextId` identifies a message that a
    // caller can look up and assign to `message` afterwards.
    static constexpr int textId = 4500, defaultMessageTextId = 20403905;
    // The order matters: the values index `icons`, and types after PassTicket hide their message
    // by default. Insert a new type on the correct side of PassTicket and add its icon at the same
    // position.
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
    // Events that the popup can raise for its owner. OnClickedOfferwall raises Offerwall.
    enum class TouchEvent { AD, Offerwall };
    struct Param : MessagePopup::Param {
        TYPE type{};
        // The total to count up to. The included bonuses are shown next to it and aren't added to
        // it: 1120 with an included bonus of 120 still ends at 1120.
        int quantity = 0;
        int includeBonusQuantity = 0, includeEventBonusQuantity = 0;  // bonuses already included in `quantity`
        bool isEvent = false;                                         // labels `bonusQuantity` as an event bonus
        int bonusQuantity = 0;                                        // purchase bonus; not shown for diamonds
        // `isOfferwall` shows the button and `isOfferwallEvent` shows the event mark; the two are
        // applied independently.
        bool isOfferwall = false, isOfferwallEvent = false;
        std::string offerwallText;
        bool forceMessageVisible = false;  // shows the message even for types that normally have none
    };

    void OnClickedAD(), OnClickedOfferwall();
    // Pairs names with members and click handlers so that a generic visitor can reach them. The
    // base class is visited first. A new field that the visitor should see must be added here too.
    static void VisitFields(auto& visit) {
        using Self = RewardPopup;
        MessagePopup::VisitFields(visit), visit("icons", &Self::icons), visit("quantity", &Self::quantity);
        visit("includeBonus", &Self::includeBonus), visit("includeBonusQuantity", &Self::includeBonusQuantity);
        visit("extraExp", &Self::extraExp), visit("extraExpValue", &Self::extraExpValue);
        visit("purchasedExtra", &Self::purchasedExtra), visit("purchasedExtraValue", &Self::purchasedExtraValue);
        visit("purchasedExtraEventTag", &Self::purchasedExtraEventTag), visit("btnAd", &Self::btnAd);
        visit("btnOfferwall", &Self::btnOfferwall), visit("offerwallEvent", &Self::offerwallEvent);
        visit("OnClickedAD", &Self::OnClickedAD), visit("OnClickedOfferwall", &Self::OnClickedOfferwall);
        visit("show", &Self::openingAnimation);
    }

private:
    void OnPopupDidStart() override;
    host::Routine AnimateQuantity(int finalQuantity);

    std::vector<Ref<host::SceneObject>> icons;  // indexed by TYPE
    Ref<host::Text> quantity, includeBonusQuantity, extraExpValue, purchasedExtraValue;
    Ref<host::SceneObject> includeBonus, extraExp, purchasedExtra, purchasedExtraEventTag, offerwallEvent;
    Ref<ExpandButton> btnAd, btnOfferwall;
    Ref<host::Clips> openingAnimation;
    // Kept so that a restart of the popup can stop the previous count. It is runtime state, so
    // VisitFields leaves it out.
    Ref<host::Job> countUpJob_;
};

}
