#pragma once
#include "foundation/event/subscription.h"
#include "screens/store/purchase_done.h"
#include "screens/store/shop/store_view.h"
#include "shell/scene/scene.h"

namespace velmorine {

struct CardPackProduct;
struct Recommended;

// The shop: six tabs, on each a kind of goods. Whoever opens it chooses the tab by StoreControl::SetStoreTabType, also
// while it is open.
class StoreScene : public Scene {
public:
    enum class StateType { RequestLimited, Membership, Main };

private:
    // store_scene.cpp: its life, and the tabs
    void OnPreload(std::function<void()> callback) override;
    void OnOpen() override;
    void OnLayout() override;
    void OnUpdate() override;
    void OnBack() override;
    void OnClose() override;
    host::Routine Enter();
    void BindViews();
    void SetItems(StoreTab tab);
    void RenewRecommended();  // after something has come on sale, or is over
    void ShowProbability();

    // store_goods.cpp: what stands on them. The index is that of the list that is on sale.
    static RecommendStoreItem::Param GetRecommendParams(const Recommended& product);
    static StoreItem::Param GetDiamondParams(int index), GetRubyParams(int index), GetRhythmPointParams(int index);
    static StoreItem::Param GetHeadphoneParams(int index);
    static StoreItem::Param GetCardPackItem(const CardPackProduct& pack);
    static CardPackCellView::Param GetCardPackParams(int group);

    // store_buy.cpp: from the touch of a product to the thanks for it
    struct Sale;
    void OnBuyRecommend(int index), OnBuyDiamond(int index), OnBuyRuby(int index), OnBuyRhythmPoint(int index);
    void OnBuyHeadphone(int index), OnBuyCardPack(CardPackCellView::IndexParam which);
    void Sell(Sale sale);
    static host::Routine Trade(Sale sale);

    StoreView& view() const { return static_cast<StoreView&>(*SceneViewComponent); }
    std::vector<Subscription> subscriptions_;
    Ref<host::Job> renewing_, buying_;  // one at a time
};

}
