/*
 * Shows which tab of the store is selected and controls the visibility of the offerwall's parts.
 * SetState stores the tab before it calls SetLightsVisible, which lights only the menu of the
 * stored tab.
 */
#include "screens/store/shop/store_view.h"

#include "basic/locale_control.h"
#include "shell/time_control.h"

namespace velmorine {

void StoreView::Hide() {
    object().visible = false;
    btnOfferwall->SetActive(false);
}

host::Routine StoreView::CheckEventTask(CancellableSignal signal, DateTime closeTime) {
    // Cancelling ends the wait early and leaves offerwallEvent as it is. Only reaching closeTime
    // hides it.
    co_await host::Until([&] { return signal.IsCanceled() || TimeControl::CurrentTime() >= closeTime; });
    if (!signal.IsCanceled()) offerwallEvent->SetActive(false);
}

void StoreView::Initialize(const std::string& title, const std::vector<std::string>& tabLabels) {
    headlineView->SetHeadline(title, 0);
    // Needs at least one label for each menu, in the same order.
    for (size_t i = 0; i < menus.size(); ++i) menus[i].button->SetText(tabLabels[i]);
    cardDetails->SetActive(LocaleControl::LanguageBuiltInType() == Language::Japanese);
}

void StoreView::SetState(StoreTab tab) {
    type_ = tab;
    for (size_t i = 0; i < menus.size(); ++i) {
        const bool isSelected = int(i) == int(tab);
        menus[i].ItemsBase->SetActive(isSelected);
        menus[i].button->SetButtonType(isSelected ? ExpandButton::ButtonType::Cyan : ExpandButton::ButtonType::Blue);
        menus[i].button->SetTextColor(isSelected ? selectTextColor : basicTextColor);
    }
    // Applies the unchanged setting again, so that the light moves to the new tab.
    SetLightsVisible(areLightsVisible_);
}

void StoreView::SetLightsVisible(bool isVisible) {
    areLightsVisible_ = isVisible;
    for (size_t i = 0; i < menus.size(); ++i) menus[i].effect->SetActive(isVisible && int(i) == int(type_));
}

}
