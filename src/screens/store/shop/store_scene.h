#pragma once
#include "foundation/event/subscription.h"
#include "screens/store/purchase_done.h"
#include "screens/store/shop/store_view.h"
#include "shell/scene/scene.h"

namespace velmorine {

struct CardPackProduct;
struct Recommended;

// The store, with one tab per product type. To select a tab, call StoreControl::SetStoreTabType, even before the store
// opens.
class StoreScene : public Scene {
public:
    enum class StateType { RequestLimited, Membership, Main };

private:
    // Defined in store_scene.cpp: life cycle and tabs
    void OnPreload(std::function<void()> callback) override;
    void OnOpen() override;
    void OnLayout() override;
    void OnUpdate() override;
    void OnBack() override;
    void OnClose() override;
    host::Routine Enter();
    void BindViews();
    void SetItems(StoreTab tab);
    void UpdateRecommended();  // updates the recommended products and their stock
    void ShowProbability();

    // Defined in store_goods.cpp: tab content. `index` is a position in the product type's display list.
    static RecommendStoreItem::Param GetRecommendParams(const Recommended& product);
    static StoreItem::Param GetDiamondParams(int index), GetRubyParams(int index), GetRhythmPointParams(int index);
    static StoreItem::Param GetHeadphoneParams(int index);
    static StoreItem::Param GetCardPackItem(const CardPackProduct& pack);
    static CardPackCellView::Param GetCardPackParams(int group);

    // Defined in store_buy.cpp: purchases
    struct Sale;
    void OnBuyRecommend(int index), OnBuyDiamond(int index), OnBuyRuby(int index), OnBuyRhythmPoint(int index);
    void OnBuyHeadphone(int index), OnBuyCardPack(CardPackCellView::IndexParam index);
    void Sell(Sale sale);
    static host::Routine RunPurchase(Sale sale);

    StoreView& view() const { return static_cast<StoreView&>(*SceneViewComponent); }
    std::vector<Subscription> subscriptions_;
    Ref<host::Job> updating_, buying_;  // at most one update and one purchase run at a time
};

}
