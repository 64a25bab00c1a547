#pragma once
#include "foundation/event/subscription.h"
#include "screens/store/purchase_result.h"
#include "screens/store/shop/store_view.h"
#include "shell/scene/scene.h"

namespace velmorine {

struct CardPackProduct;
struct RecommendedProduct;

// The store. Call StoreControl::SetStoreTabType to select a tab.
class StoreScene : public Scene {
public:
    enum class StateType { RequestLimited, Membership, Main };

private:
    // Functions for the screen itself and its tabs, defined in store_scene.cpp
    void OnPreload(std::function<void()> callback) override;
    void OnOpen() override;
    void OnLayout() override;
    void OnUpdate() override;
    void OnBack() override;
    void OnClose() override;
    host::Routine Enter();
    void BindViews();
    void SetItems(StoreTab tab);
    void UpdateRecommendedProducts();  // also updates the remaining stock
    void ShowProbability();

    // Functions for the products in each tab, defined in store_goods.cpp. `index` is the product's position in the tab.
    static RecommendStoreItem::Param GetRecommendParams(const RecommendedProduct& product);
    static StoreItem::Param GetDiamondParams(int index), GetRubyParams(int index), GetRhythmPointParams(int index);
    static StoreItem::Param GetHeadphoneParams(int index);
    static StoreItem::Param GetCardPackItemParam(const CardPackProduct& pack);
    static CardPackCellView::Param GetCardPackParams(int groupIndex);

    // Functions for purchases, defined in store_buy.cpp
    struct PurchaseOrder;
    void OnBuyRecommend(int index), OnBuyDiamond(int index), OnBuyRuby(int index), OnBuyRhythmPoint(int index);
    void OnBuyHeadphone(int index), OnBuyCardPack(CardPackCellView::IndexParam index);
    void StartPurchase(PurchaseOrder order);
    static host::Routine RunPurchase(PurchaseOrder order);

    StoreView& view() const { return static_cast<StoreView&>(*SceneViewComponent); }
    std::vector<Subscription> subscriptions_;
    Ref<host::Job> updateRoutine_, purchaseRoutine_;  // null if no update or purchase is in progress
};

}
