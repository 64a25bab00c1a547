#pragma once
#include "host/canvas/group.h"
#include "host/canvas/list.h"
#include "records/asset/enums.h"
#include "screens/store/countdown.h"
#include "screens/store/shop/store_item.h"

namespace velmorine {

// IDs of texts for store products.
inline constexpr int stockTextId = 30410034, ownedTextId = 30410095;

// A recommended product, such as a package or a membership.
class RecommendStoreItem : public StoreItem {
public:
    struct Param : StoreItem::Param {
        std::string description;
        std::string countText;            // how many are in stock or can still be bought, as text; may be empty
        std::optional<DateTime> endTime;  // empty if there is no time limit
        std::string timeLimitHeader;
        bool isSoldout = false, hasReachedLimit = false;
        ItemSellType sellType{};
        bool isMembership = false;
        std::string membershipRemainingDay, membershipPastDay;  // empty unless the membership has days left
    };
    void Refresh(const Param& param);
    void SetProductAlpha(float value) { product->alpha = value; }  // also fades the count and the time limit
    void SetOnDetailListener(std::function<void()> listener) { onDetail_ = std::move(listener); }
    static void VisitFields(auto& visit) {
        using T = RecommendStoreItem;
        StoreItem::VisitFields(visit), visit("product", &T::product), visit("description", &T::description),
            visit("objTimeLimit", &T::objTimeLimit);
        visit("headerTimeLimit", &T::headerTimeLimit), visit("textTimeLimit", &T::textTimeLimit);
        visit("textCount", &T::textCount), visit("btnDetail", &T::btnDetail), visit("soldOutLayout", &T::soldOutLayout);
        visit("soldOutText", &T::soldOutText), visit("soldOutIcon", &T::soldOutIcon),
            visit("membershipIcon", &T::membershipIcon);
        visit("membershipLayout", &T::membershipLayout), visit("remainingDay", &T::remainingDay),
            visit("pastDay", &T::pastDay);
        visit("membershipImage", &T::membershipImage), visit("membershipSprites", &T::membershipSprites);
        visit("OnDetail", &T::OnDetail);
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
    using ParamGetter = std::function<RecommendStoreItem::Param(int index)>;
    using IndexCallback = std::function<void(int index)>;
    void SetSlot(int productCount, ParamGetter getParam, IndexCallback onBuy, IndexCallback onDetail);
    static void VisitFields(auto& visit) {
        using T = StoreRecommendView;
        View::VisitFields(visit), visit("scroller", &T::scroller), visit("notExist", &T::notExist);
    }

private:
    Ref<host::List> scroller;
    Ref<host::SceneObject> notExist;
};

}
