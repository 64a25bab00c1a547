/*
 * Loads the images of all help pages, shows the help popup, and releases the images once the popup
 * has finished.
 */
#include "screens/lobby/help/help_presenter.h"

#include "masterdata/preload_control.h"
#include "screens/lobby/help/help_popup.h"
#include "shell/overlay/loading_indicator.h"

namespace velmorine {

host::Routine HelpPresenter::Run() {
    constexpr int titleTextId = 20403115;
    HelpPopup::Param param;
    param.selectCode = GetParam<HelpParam>().selectCode;
    param.title = LocaleControl::GetString(titleTextId);
    {
        // Lives only in this block, so the indicator is released before the popup is shown.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        for (const HelpEntry& entry : HelpDataWrapper::Map())
            for (auto& page : entry.Pages()) PreloadControl::AddDownloadPath("Help", page.image);
        co_await PreloadControl::PreloadTexture("Help");
    }
    param.recycle = false;
    co_await Show<HelpPopup>(param);
    PreloadControl::RemoveTexture("Help");
    Close(true);
}

}
