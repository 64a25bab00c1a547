#pragma once
#include "host/canvas/group.h"
#include "host/canvas/list.h"
#include "records/asset/enums.h"
#include "screens/store/countdown.h"
#include "screens/store/shop/store_item.h"

namespace velmorine {

// A package, membership or limited offer on its poster.
class RecommendStoreItem : public StoreItem {
public:
    struct Param : StoreItem::Param {
        std::string count;            // how many are left; empty: it does not matter
        std::optional<DateTime> end;  // for a while only
        std::function<void()> over;
        std::string timeLimitHeader;
        bool isPayCash = false, isSoldout = false, hasDetail = false;
        ItemSellType sellType{};
        bool isMembership = false;
        std::string membershipRemainingDay, membershipPastDay;  // while it runs
    };
    void Refresh(const Param& param);
    static void Fields(auto& f) {
        using T = RecommendStoreItem;
        StoreItem::Fields(f), f("product", &T::product), f("objTimeLimit", &T::objTimeLimit);
        f("headerTimeLimit", &T::headerTimeLimit), f("textTimeLimit", &T::textTimeLimit);
        f("textCount", &T::textCount), f("btnDetail", &T::btnDetail), f("soldOutLayout", &T::soldOutLayout);
        f("membershipLayout", &T::membershipLayout), f("remainingDay", &T::remainingDay), f("pastDay", &T::pastDay);
    }

private:
    Ref<host::Group> product;  // fades once it can't be bought
    Ref<host::SceneObject> objTimeLimit, btnDetail, soldOutLayout, membershipLayout;
    Ref<host::Text> headerTimeLimit, textCount, remainingDay, pastDay;
    Ref<Countdown> textTimeLimit;
};

class StoreRecommendView : public View {
public:
    using Source = std::function<RecommendStoreItem::Param(int index)>;
    using OnIndex = std::function<void(int index)>;
    void SetSlot(int maxCount, Source source, OnIndex onBuy, OnIndex onDetail);
    static void Fields(auto& f) {
        using T = StoreRecommendView;
        View::Fields(f), f("scroller", &T::scroller), f("notExist", &T::notExist), f("OnBuy", &T::OnBuy);
        f("OnDetail", &T::OnDetail);
    }

private:
    void OnBuy(RecommendStoreItem& item) { onBuy_(item.object().tag); }
    void OnDetail(RecommendStoreItem& item) { onDetail_(item.object().tag); }
    Ref<host::List> scroller;
    Ref<host::SceneObject> notExist;
    OnIndex onBuy_, onDetail_;
};

}
