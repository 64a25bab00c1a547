/*
 * Registers the help views with the layout system and the help presenter with its factory, and
 * adds a showcase entry. That entry goes through the presenter, so the page images are preloaded
 * there too.
 */
#include "screens/lobby/help/register.h"

#include "host/layout/layout.h"
#include "screens/lobby/help/help_popup.h"
#include "screens/lobby/help/help_presenter.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/showcase.h"

namespace velmorine {

void RegisterHelp() {
    host::Register<HelpListItemView>("HelpListItemView");
    host::Register<HelpListView>("HelpListView");
    host::Register<HelpPopup>("HelpPopup");
    PresenterFactory::Register<HelpPresenter>(PresenterFactory::Type::Help);
    Showcase::AddPopup("Help", [] { PresenterFactory::Open(PresenterFactory::Type::Help); });
}

}
