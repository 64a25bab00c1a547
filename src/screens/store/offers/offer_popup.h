#pragma once
#include "host/canvas/group.h"
#include "host/canvas/list.h"
#include "host/canvas/toggle.h"
#include "screens/store/countdown.h"
#include "screens/store/shop/store_item.h"
#include "shell/popup/message_popup.h"

namespace velmorine {

class OfferItem : public StoreItem {
public:
    struct Param : StoreItem::Param {
        int16_t code = 0;
        int cardCount = 0;      // number of cards included
        std::string countText;  // purchases so far and the limit, such as "1 / 3"; empty if there is no limit
        bool isSoldOut = false, isGift = false;
        std::optional<DateTime> endTime;  // end of the offer, shown as a countdown
        std::string remainingText;        // shown instead of a countdown if `endTime` isn't set
        std::string detail, analyticsName;
    };
    void Refresh(const Param& param);
    std::function<void()> onDetail, onExpired;

    static void VisitFields(auto& visit) {
        using Self = OfferItem;
        StoreItem::VisitFields(visit), visit("count", &Self::countLabel), visit("timeLimit", &Self::timeLimit);
        visit("product", &Self::productGroup), visit("soldOut", &Self::soldOut), visit("btnDetail", &Self::btnDetail);
        visit("OnDetail", &Self::OnDetail);
    }

private:
    void OnDetail() { onDetail(); }
    Ref<host::Group> productGroup;  // faded when sold out
    Ref<host::Text> countLabel;
    Ref<Countdown> timeLimit;
    Ref<host::SceneObject> soldOut, btnDetail;
};

// A popup with special offers that opens automatically. The player can hide it for the rest of the day.
class OfferPopup : public MessagePopup {
public:
    enum class EVENT { CardDetails, Percentage, Buy, Detail };  // the events Buy and Detail carry the offer's index
    struct Param : MessagePopup::Param {
        std::function<std::vector<OfferItem::Param>()> getOffers;
    };
    struct Result : Popup::Result {
        bool isHiddenToday = false;
    };
    const OfferItem::Param* GetOffer(int index) const;
    bool IsSoldOut() const { return std::ranges::all_of(offers_, &OfferItem::Param::isSoldOut); }
    Ref<host::Job> purchaseRoutine;  // null if no purchase is in progress

    static void VisitFields(auto& visit) {
        using Self = OfferPopup;
        MessagePopup::VisitFields(visit), visit("list", &Self::list), visit("notExist", &Self::notExist),
            visit("todayToggle", &Self::todayToggle);
        visit("cardDetails", &Self::cardDetails), visit("OnTodayCheck", &Self::OnTodayCheck);
        visit("OnCardDetails", &Self::OnCardDetails), visit("OnPercentage", &Self::OnPercentage);
    }

private:
    void OnPopupDidStart() override;
    void OnRefresh() override;
    void OnBack() override;
    void OnTodayCheck();
    void OnCardDetails() { DoEvent(EVENT::CardDetails); }
    void OnPercentage() { DoEvent(EVENT::Percentage); }

    Ref<host::List> list;
    Ref<host::SceneObject> notExist, cardDetails;
    Ref<host::Toggle> todayToggle;
    std::vector<OfferItem::Param> offers_;
};

}
