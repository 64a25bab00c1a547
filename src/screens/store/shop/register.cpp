#include "screens/store/shop/register.h"

#include "host/layout/layout.h"
#include "screens/store/shop/store_buy_popup.h"
#include "screens/store/shop/store_scene.h"
#include "shared_ui/view_control.h"
#include "shell/showcase.h"

namespace velmorine {

void RegisterShop() {
    using host::Register;
    Register<StoreView>("StoreView"), Register<StoreItem>("StoreItem"), Register<StoreItemsView>("StoreItemsView");
    Register<RecommendStoreItem>("RecommendStoreItem"), Register<StoreRecommendView>("StoreRecommendView");
    Register<CardPackChildItemView>("CardPackChildItemView"), Register<CardPackCellView>("CardPackCellView");
    Register<StoreCardPackView>("StoreCardPackView"), Register<StoreBuyPopup>("StoreBuyPopup");
    Register<Countdown>("Countdown");
    SceneControl::Register<StoreScene>(SCENE_TYPE::Store);

    for (auto [name, tab] : {std::pair("Store", StoreTab::Recommend),
                             {"StoreDiamond", StoreTab::Diamond},
                             {"StoreRuby", StoreTab::Ruby},
                             {"StoreRhythmPoint", StoreTab::RhythmPoint},
                             {"StoreCardPack", StoreTab::CardPack},
                             {"StoreHeadphone", StoreTab::Headphone}})
        Showcase::scenes[name] = [tab] { ViewControl::OpenStore(tab); };
    Showcase::AddPopup("StoreBuy", [] {
        StoreBuyPopup::Param param;
        param.item = {
            .tab = StoreTab::Headphone, .name = "30", .price = "50", .paymentType = ItemCategory::PaidDiamond};
        param.SetTexts(6025);
        Popup::Open(StoreBuyPopup::layout, param);
    });
}

}
