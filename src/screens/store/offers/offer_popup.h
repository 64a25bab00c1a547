#pragma once
#include "host/canvas/group.h"
#include "host/canvas/list.h"
#include "host/canvas/toggle.h"
#include "screens/store/countdown.h"
#include "screens/store/shop/store_item.h"
#include "shell/popup/message_popup.h"

namespace velmorine {

// Something on offer for this player alone.
class OfferItem : public StoreItem {
public:
    struct Param : StoreItem::Param {
        int16_t code = 0;
        int cards = 0;      // that come with it
        std::string count;  // how many of how many he has bought; empty: there is no limit
        bool isSoldOut = false, isGift = false;
        std::optional<DateTime> end;  // until then
        std::string remaining;        // or in other words
        std::string detail, analytics;
    };
    void Refresh(const Param& param);
    std::function<void()> onDetail, onOver;

    static void Fields(auto& f) {
        using T = OfferItem;
        StoreItem::Fields(f), f("count", &T::count), f("timeLimit", &T::timeLimit);
        f("product", &T::product), f("soldOut", &T::soldOut), f("btnDetail", &T::btnDetail);
        f("OnDetail", &T::OnDetail);
    }

private:
    void OnDetail() { onDetail(); }
    Ref<host::Group> product;  // fades once it can't be bought
    Ref<host::Text> count;
    Ref<Countdown> timeLimit;
    Ref<host::SceneObject> soldOut, btnDetail;
};

// What a store of offers shows by itself. The player may say that he has seen enough of it today.
class OfferPopup : public MessagePopup {
public:
    enum class EVENT { CardDetails, Percentage, Buy, Detail };  // the last two with the number of an offer
    struct Param : MessagePopup::Param {
        std::function<std::vector<OfferItem::Param>()> offers;  // those of this moment
    };
    struct Result : Popup::Result {
        bool isToday = false;  // not again today
    };
    const OfferItem::Param* Offer(int index) const;
    bool IsSoldOut() const { return std::ranges::all_of(offers_, &OfferItem::Param::isSoldOut); }
    Ref<host::Job> purchase;  // one after the other

    static void Fields(auto& f) {
        using T = OfferPopup;
        MessagePopup::Fields(f), f("list", &T::list), f("notExist", &T::notExist), f("todayToggle", &T::todayToggle);
        f("cardDetails", &T::cardDetails), f("OnTodayCheck", &T::OnTodayCheck), f("OnCardDetails", &T::OnCardDetails);
        f("OnPercentage", &T::OnPercentage);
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
