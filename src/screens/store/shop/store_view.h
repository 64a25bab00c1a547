/*
 * Turns clicks on the shop screen into EVENT values and gives the controlling code access to the
 * screen's parts. Clicks arrive at the handlers that VisitFields registers by name and leave
 * through DoEvent; a tab click only reports the tab and doesn't switch the view by itself. The
 * objects of each tab are in `menus`, which is indexed directly with the StoreTab value, so its
 * entries must follow the order of that enum. The lights are switched by the layout callbacks,
 * separately from Show().
 */
#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "foundation/event/cancellable_signal.h"
#include "screens/store/shop/card_pack_cell_view.h"
#include "screens/store/shop/recommend_store_item.h"
#include "screens/store/shop/store_items_view.h"
#include "shell/overlay/headline_view.h"
#include "shell/scene/scene_view.h"
#include "state/store/store_control.h"

namespace velmorine {

class StoreView : public SceneView {
public:
    enum class EVENT { Tab, OpenOfferwall, CardDetails, Percentage, Probability };  // Tab carries the selected StoreTab
    struct Menu {
        Ref<ExpandButton> button;
        Ref<host::SceneObject> ItemsBase;
        Ref<host::SceneObject> effect;  // glow of the selected tab; hidden together with the scene
        static void VisitFields(auto& visit) {
            visit("button", &Menu::button), visit("ItemsBase", &Menu::ItemsBase), visit("effect", &Menu::effect);
        }
    };

    void Show() override { object().visible = true; }
    void Hide() override;  // also hides the offerwall button, which Show() doesn't restore
    void Initialize(const std::string& title, const std::vector<std::string>& tabLabels);
    void SetState(StoreTab tab);
    StoreTab type() const { return type_; }
    void SetSceneTitle(const std::vector<std::string>& subtitles) { headlineView->SetSubTitle(subtitles); }
    void SetMark(bool isNew) { mark->SetActive(isNew); }
    // Hides only the tab's button, not its ItemsBase. `menus` must already have an entry for
    // `tab`.
    void SetTabVisible(StoreTab tab, bool isVisible) { menus[int(tab)].button->object().SetActive(isVisible); }
    void OnShowLayout() override { SetLightsVisible(true); }
    void OnHideLayout() override { SetLightsVisible(false); }
    // Hides the event tag on the offerwall button at `closeTime`, unless `signal` is cancelled first. The offerwall is
    // a list of offers from partners.
    host::Routine CheckEventTask(CancellableSignal signal, DateTime closeTime);

    StoreRecommendView& RecommendView() const { return *recommendView; }
    StoreCardPackView& CardPackView() const { return *cardPackView; }
    // Looks up the component on each call and dereferences it at once, so use this only for a tab
    // whose ItemsBase holds a StoreItemsView.
    StoreItemsView& ItemsView(StoreTab tab) const { return *menus[int(tab)].ItemsBase->Get<StoreItemsView>(); }

    static void VisitFields(auto& visit) {
        using Self = StoreView;
        // The comma operator runs these calls from left to right, so the base class's fields are
        // visited first.
        SceneView::VisitFields(visit), visit("headlineView", &Self::headlineView), visit("menus", &Self::menus),
            visit("mark", &Self::mark);
        visit("cardDetails", &Self::cardDetails), visit("recommendView", &Self::recommendView);
        visit("cardPackView", &Self::cardPackView), visit("basicTextColor", &Self::basicTextColor);
        visit("selectTextColor", &Self::selectTextColor), visit("btnOfferwall", &Self::btnOfferwall);
        visit("offerwallEvent", &Self::offerwallEvent), visit("OnTab", &Self::OnTab);
        // The registered names of these handlers differ from the methods behind them:
        // "OnOfferwall" leads to RaiseEvent<EVENT::OpenOfferwall>. Keep the strings when renaming
        // methods.
        visit("OnOfferwall", &Self::RaiseEvent<EVENT::OpenOfferwall>);
        visit("OnCardDetails", &Self::RaiseEvent<EVENT::CardDetails>);
        visit("OnPercentage", &Self::RaiseEvent<EVENT::Percentage>);
        visit("OnProbability", &Self::RaiseEvent<EVENT::Probability>);
    }

private:
    // The event is a template parameter so that each instantiation is a handler without arguments,
    // which VisitFields can register as a plain member pointer.
    template <EVENT event> void RaiseEvent() { DoEvent(event); }
    // The button's tag holds its StoreTab value: a button with tag 2 sends the number 2.
    void OnTab(host::SceneObject& button) { DoEvent(EVENT::Tab, {.number = double(button.tag)}); }

    void SetLightsVisible(bool isVisible);

    StoreTab type_{};
    bool areLightsVisible_ = true;
    std::vector<Menu> menus;  // indexed by StoreTab
    Ref<HeadlineView> headlineView;
    Ref<host::SceneObject> mark, cardDetails, btnOfferwall, offerwallEvent;
    Ref<StoreRecommendView> recommendView;
    Ref<StoreCardPackView> cardPackView;
    host::Color basicTextColor, selectTextColor;
};

}
