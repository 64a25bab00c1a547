#pragma once
#include "host/canvas/list.h"
#include "screens/store/countdown.h"
#include "screens/store/shop/store_item.h"

namespace velmorine {

// One of the packs in a group. Shows how many cards it contains and what it costs.
class CardPackChildItemView : public View {
public:
    struct Param {
        int pullNum = 0;  // number of cards
        std::string price;
        WWWFile::DownloadPath iconPath;  // the currency's icon
    };
    void SetParam(const Param& param);
    static void Fields(auto& f) {
        using T = CardPackChildItemView;
        View::Fields(f), f("pull", &T::pull), f("priceText", &T::priceText), f("icon", &T::icon);
    }

private:
    Ref<host::Text> pull, priceText;
    Ref<host::RawImage> icon;
};

// A group of card packs that share an image.
class CardPackCellView : public View {
public:
    struct IndexParam {
        int cellIndex = 0, itemIndex = 0;  // the group, and the pack within it
    };
    struct Param {
        StoreItem::Param itemParam;
        std::vector<CardPackChildItemView::Param> itemDataList;
        std::optional<DateTime> end;
        std::string header;
        bool hasDetail = false;
    };
    using OnBuyPack = std::function<void(IndexParam index)>;
    using OnIndex = std::function<void(int index)>;
    void Refresh(const Param& param, OnBuyPack onBuy, OnIndex onDetail);
    static void Fields(auto& f) {
        using T = CardPackCellView;
        View::Fields(f), f("storeItem", &T::storeItem), f("detailButton", &T::detailButton);
        f("timeLimitObj", &T::timeLimitObj), f("headerText", &T::headerText), f("timeText", &T::timeText);
        f("childItemView", &T::childItemView), f("OnBuy", &T::OnBuy);
        f("OnDetail", &T::OnDetail);
    }

private:
    void OnBuy(CardPackChildItemView& pack);
    void OnDetail() { onDetail_(object().tag); }
    OnBuyPack onBuy_;
    OnIndex onDetail_;
    Ref<StoreItem> storeItem;
    Ref<host::SceneObject> detailButton, timeLimitObj;
    Ref<host::Text> headerText;
    Ref<Countdown> timeText;
    std::vector<Ref<CardPackChildItemView>> childItemView;
};

class StoreCardPackView : public View {
public:
    using Source = std::function<CardPackCellView::Param(int index)>;
    void SetSlot(int maxCount, Source source, CardPackCellView::OnBuyPack onBuy, CardPackCellView::OnIndex onDetail);
    void Refresh() { scroller->Refresh(); }
    static void Fields(auto& f) {
        using T = StoreCardPackView;
        View::Fields(f), f("scroller", &T::scroller);
    }

private:
    Ref<host::List> scroller;
};

}
