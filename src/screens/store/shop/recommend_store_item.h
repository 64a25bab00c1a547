#pragma once
#include "host/canvas/group.h"
#include "host/canvas/list.h"
#include "records/asset/enums.h"
#include "screens/store/countdown.h"
#include "screens/store/shop/store_item.h"

namespace velmorine {

// Text IDs used in several files.
inline constexpr int stockTextId = 30410034, ownedTextId = 30410095;

// A recommended product, such as a package or a membership.
class RecommendStoreItem : public StoreItem {
public:
    struct Param : StoreItem::Param {
        std::string description;
        std::string countText;            // remaining stock, or how many the player can still buy; may be empty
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
        using Self = RecommendStoreItem;
        StoreItem::VisitFields(visit), visit("product", &Self::product), visit("description", &Self::description),
            visit("objTimeLimit", &Self::objTimeLimit);
        visit("headerTimeLimit", &Self::headerTimeLimit), visit("textTimeLimit", &Self::textTimeLimit);
        visit("textCount", &Self::textCount), visit("btnDetail", &Self::btnDetail);
        visit("soldOutLayout", &Self::soldOutLayout), visit("soldOutText", &Self::soldOutText);
        visit("soldOutIcon", &Self::soldOutIcon), visit("membershipIcon", &Self::membershipIcon);
        visit("membershipLayout", &Self::membershipLayout), visit("remainingDay", &Self::remainingDay);
        visit("pastDay", &Self::pastDay), visit("membershipImage", &Self::membershipImage);
        visit("membershipSprites", &Self::membershipSprites), visit("OnDetail", &Self::OnDetail);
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
        using Self = StoreRecommendView;
        View::VisitFields(visit), visit("scroller", &Self::scroller), visit("notExist", &Self::notExist);
    }

private:
    Ref<host::List> scroller;
    Ref<host::SceneObject> notExist;
};

}
