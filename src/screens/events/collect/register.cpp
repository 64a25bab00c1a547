/*
 * Makes the collect-event screens reachable by name: view and popup types are registered under
 * strings, the presenter under its factory key, and showcase entries under labels of their own.
 */
#include "screens/events/collect/register.h"

#include "basic/locale_control.h"
#include "host/layout/layout.h"
#include "screens/events/collect/collect_event_open_popup.h"
#include "screens/events/collect/collect_event_popup.h"
#include "screens/events/collect/collect_event_presenter.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/showcase.h"

namespace velmorine {

using Presenter = PresenterFactory::Type;

// Opens the popup directly, without a presenter, so the prompt text has to be looked up and filled
// in here.
static void ShowBoxOpening(CollectEventOpenPopup::BoxType boxType) {
    CollectEventOpenPopup::Param param;
    param.boxType = boxType, param.touchText = LocaleControl::GetString(CollectEventOpenPopup::touchPromptTextId);
    Popup::Open(CollectEventOpenPopup::layout, param);
}

void RegisterCollectEvent() {
    using host::Register;
    Register<GeneralBoxView>("GeneralBoxView"), Register<PremiumBoxView>("PremiumBoxView");
    Register<CollectEventPopup>("CollectEventPopup"), Register<CollectEventOpenPopup>("CollectEventOpenPopup");
    PresenterFactory::Register<CollectEventPresenter>(Presenter::CollectEvent);
    // Goes through the factory and so relies on the presenter registration above; the other two
    // entries skip the factory and fix the box type.
    Showcase::AddPopup("CollectEvent", [] { PresenterFactory::Open(Presenter::CollectEvent); });
    Showcase::AddPopup("CollectEventOpen", [] { ShowBoxOpening(CollectEventOpenPopup::BoxType::Premium); });
    Showcase::AddPopup("CollectEventOpenGeneral", [] { ShowBoxOpening(CollectEventOpenPopup::BoxType::Normal); });
}

}
