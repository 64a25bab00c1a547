/*
 * Connects the store to the program: RegisterShop registers its components and scene, then adds
 * showcases that open a tab or popup directly. The tab showcases go through
 * OpenStoreWithoutNotices, which waits for the membership data first. The popup showcases take the
 * first product of a catalogue as sample data.
 */
#include "screens/store/shop/register.h"

#include "engine_ext/coroutine_task_manager.h"
#include "host/layout/layout.h"
#include "screens/store/shop/store_buy_popup.h"
#include "screens/store/shop/store_scene.h"
#include "shared_ui/view_control.h"
#include "shell/showcase.h"
#include "shell/time_control.h"
#include "state/lobby/membership_control.h"
#include "state/store/catalogues.h"
#include "state/store/recommended.h"

namespace velmorine {

// Opens the store without the daily membership notices. Used by the command-line option `--scene`.
static host::Routine OpenStoreWithoutNotices(StoreTab tab) {
    // The result of IsValid is ignored here. The flag is set after that call, so that the call
    // can't leave another value in it.
    MembershipControl::IsValid(TimeControl::CurrentTime()), MembershipControl::IsReceipt = true;
    // Waiting here means that the store opens with the membership request already finished.
    co_await MembershipControl::GetMembership();
    ViewControl::OpenStore(tab);
}

void RegisterShop() {
    using host::Register;
    Register<StoreView>("StoreView"), Register<StoreItem>("StoreItem"), Register<StoreItemsView>("StoreItemsView");
    Register<RecommendStoreItem>("RecommendStoreItem"), Register<StoreRecommendView>("StoreRecommendView");
    Register<CardPackChildItemView>("CardPackChildItemView"), Register<CardPackCellView>("CardPackCellView");
    Register<StoreCardPackView>("StoreCardPackView"), Register<StoreBuyPopup>("StoreBuyPopup");
    Register<Countdown>("Countdown");
    SceneControl::Register<StoreScene>(SCENE_TYPE::Store);

    // Only the first entry names std::pair: the list takes its element type from it, and the
    // braced entries are converted. Each lambda copies its tab, because it runs after the loop has
    // ended.
    for (auto [name, tab] : {std::pair("Store", StoreTab::Recommend),
                             {"StoreDiamond", StoreTab::Diamond},
                             {"StoreRuby", StoreTab::Ruby},
                             {"StoreRhythmPoint", StoreTab::RhythmPoint},
                             {"StoreCardPack", StoreTab::CardPack},
                             {"StoreHeadphone", StoreTab::Headphone}})
        Showcase::scenes[name] = [tab] { CoroutineTaskManager::AddTask(OpenStoreWithoutNotices(tab)); };
    Showcase::AddPopup("StoreBuy", [] {
        StoreBuyPopup::Param param;
        param.item = {.tab = StoreTab::Headphone, .paymentType = ItemCategory::PaidDiamond};
        // Without a first headphone product the popup still opens, with the image path and price
        // left at their defaults.
        if (const auto* product = HeadphoneStoreDataWrapper::GetDisplayData(0))
            param.item.itemPath = product->ProductImagePath(), param.item.price = std::to_string(product->Price());
        param.SetTexts(StoreBuyPopup::textId);
        Popup::Open(StoreBuyPopup::layout, param);
    });
    Showcase::AddPopup("StoreDetail", [] {
        // This showcase does nothing if there is no first product, as it has no other text to
        // show.
        if (const auto* product = RecommendStoreDataWrapper::GetDisplayData(0))
            ViewControl::OpenStoreDetailPopup(product->Description());
    });
}

}
