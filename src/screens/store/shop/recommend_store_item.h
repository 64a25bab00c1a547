#pragma once
#include "host/canvas/group.h"
#include "host/canvas/list.h"
#include "records/asset/enums.h"
#include "screens/store/countdown.h"
#include "screens/store/shop/store_item.h"

namespace velmorine {

// A recommended product: a package, a membership or a limited offer.
class RecommendStoreItem : public StoreItem {
public:
    struct Param : StoreItem::Param {
        std::string description;
        std::string count;            // number of items left; empty if unlimited
        std::optional<DateTime> end;  // empty if there is no time limit
        std::string timeLimitHeader;
        bool isSoldout = false, hasReachedLimit = false;
        ItemSellType sellType{};
        bool isMembership = false;
        std::string membershipRemainingDay, membershipPastDay;  // empty unless the membership is active
    };
    void Refresh(const Param& param);
    void SetProductAlpha(float value) { product->alpha = value; }  // also fades the count and the time limit
    void SetOnDetailListener(std::function<void()> listener) { onDetail_ = std::move(listener); }
    static void Fields(auto& field) {
        using T = RecommendStoreItem;
        StoreItem::Fields(field), field("product", &T::product), field("description", &T::description),
            field("objTimeLimit", &T::objTimeLimit);
        field("headerTimeLimit", &T::headerTimeLimit), field("textTimeLimit", &T::textTimeLimit);
        field("textCount", &T::textCount), field("btnDetail", &T::btnDetail), field("soldOutLayout", &T::soldOutLayout);
        field("soldOutText", &T::soldOutText), field("soldOutIcon", &T::soldOutIcon),
            field("membershipIcon", &T::membershipIcon);
        field("membershipLayout", &T::membershipLayout), field("remainingDay", &T::remainingDay),
            field("pastDay", &T::pastDay);
        field("membershipImage", &T::membershipImage), field("membershipSprites", &T::membershipSprites);
        field("OnDetail", &T::OnDetail);
    }

private:
    void OnDetail() { onDetail_(); }
    std::function<void()> onDetail_;
    Ref<host::Group> product;  // faded if the product can't be bought
    Ref<host::SceneObject> objTimeLimit, btnDetail, soldOutLayout, membershipLayout;
    Ref<host::SceneObject> soldOutIcon, membershipIcon;  // overlays that darken the tag
    Ref<host::Image> membershipImage;
    Ref<SpritesComponent> membershipSprites;  // indexed by ViewControl::GetLanguageImageIndex
    Ref<host::Text> soldOutText, description, headerTimeLimit, textCount, remainingDay, pastDay;
    Ref<Countdown> textTimeLimit;
};

class StoreRecommendView : public View {
public:
    using Source = std::function<RecommendStoreItem::Param(int index)>;
    using OnIndex = std::function<void(int index)>;
    void SetSlot(int maxCount, Source source, OnIndex onBuy, OnIndex onDetail);
    static void Fields(auto& field) {
        using T = StoreRecommendView;
        View::Fields(field), field("scroller", &T::scroller), field("notExist", &T::notExist);
    }

private:
    Ref<host::List> scroller;
    Ref<host::SceneObject> notExist;
};

}
