/*
 * Declares the card pack tab as three nested views: a list, cells that each hold a group, and a
 * child view per pack. Param structs carry display data down, and callbacks carry taps back up as
 * indexes, so the views need no knowledge of products or purchases. A cell must be refreshed
 * before it is tapped, as Refresh stores the callbacks.
 */
#pragma once
#include "host/canvas/list.h"
#include "screens/store/countdown.h"
#include "screens/store/shop/store_item.h"

namespace velmorine {

// One pack within a group, with its card count, price and currency icon. It only displays data;
// the enclosing cell's OnBuy reports the purchase.
class CardPackChildItemView : public View {
public:
    struct Param {
        int pullNum = 0;  // number of cards in the pack
        std::string price;
        WWWFile::DownloadPath iconPath;  // icon of the currency
    };
    void SetParam(const Param& param);
    static void VisitFields(auto& visit) {
        using Self = CardPackChildItemView;
        View::VisitFields(visit), visit("pull", &Self::pull), visit("priceText", &Self::priceText),
            visit("icon", &Self::icon);
    }

private:
    Ref<host::Text> pull, priceText;
    Ref<host::RawImage> icon;
};

// A group of card packs that share a cell in the store, such as packs of 1, 10 and 20 cards.
class CardPackCellView : public View {
public:
    struct IndexParam {
        int cellIndex = 0, itemIndex = 0;  // index of the group, and index of the pack within the group
    };
    struct Param {
        StoreItem::Param itemParam;
        // One entry per pack. The position in this list selects the child view and comes back as
        // itemIndex.
        std::vector<CardPackChildItemView::Param> itemDataList;
        // Empty if the offer has no time limit, in which case Refresh stops the countdown and
        // hides its object.
        std::optional<DateTime> endTime;
        std::string header;
        bool hasDetail = false;
    };
    using BuyPackCallback = std::function<void(IndexParam index)>;
    using IndexCallback = std::function<void(int index)>;
    void Refresh(const Param& param, BuyPackCallback onBuy, IndexCallback onDetail);
    static void VisitFields(auto& visit) {
        using Self = CardPackCellView;
        View::VisitFields(visit), visit("storeItem", &Self::storeItem), visit("detailButton", &Self::detailButton);
        visit("timeLimitObj", &Self::timeLimitObj), visit("headerText", &Self::headerText);
        visit("timeText", &Self::timeText), visit("childItemView", &Self::childItemView), visit("OnBuy", &Self::OnBuy);
        visit("OnDetail", &Self::OnDetail);
    }

private:
    // Takes the child view of the chosen pack and converts it to an IndexParam for the callback.
    void OnBuy(CardPackChildItemView& pack);
    // The object's tag serves as the index of the group, here and in OnBuy.
    void OnDetail() { onDetail_(object().tag); }
    BuyPackCallback onBuy_;
    IndexCallback onDetail_;
    Ref<StoreItem> storeItem;
    Ref<host::SceneObject> detailButton, timeLimitObj;
    Ref<host::Text> headerText;
    Ref<Countdown> timeText;
    // Slots for the packs, filled from the front. Refresh deactivates those that are left over.
    std::vector<Ref<CardPackChildItemView>> childItemView;
};

// The list of pack groups. It stores no product data itself, but gets a fresh Param from the
// getter whenever a cell is refreshed.
class StoreCardPackView : public View {
public:
    using ParamGetter = std::function<CardPackCellView::Param(int index)>;
    void SetSlot(int groupCount, ParamGetter getParam, CardPackCellView::BuyPackCallback onBuy,
                 CardPackCellView::IndexCallback onDetail);
    void Refresh() { scroller->Refresh(); }
    static void VisitFields(auto& visit) {
        using Self = StoreCardPackView;
        View::VisitFields(visit), visit("scroller", &Self::scroller);
    }

private:
    Ref<host::List> scroller;
};

}
