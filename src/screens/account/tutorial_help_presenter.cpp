/*
 * Decides whether the help for one state is due, loads its images one after another, shows them in
 * the popup and then records the help as completed. The early exits also close with true, so a
 * caller can't tell a skipped help from one that was shown.
 */
#include "screens/account/tutorial_help_presenter.h"

#include "basic/locale_control.h"
#include "basic/urls_control.h"
#include "host/task/waits.h"
#include "screens/account/tutorial_help_popup.h"
#include "shell/overlay/loading_indicator.h"
#include "state/account/tutorial_help_control.h"

namespace velmorine {

host::Routine TutorialHelpPresenter::Run() {
    using Control = TutorialHelpControl;
    const Control::STATE state = GetParam<TutorialHelpParam>().state;
    Control::CheckVersion(state);
    if (!Control::isShown || Control::GetCompleted(state)) co_return Close(true);

    TutorialHelpPopup::Param param;
    if (const auto* imagePaths = Control::FindFullImages(state, LocaleControl::LanguageBuiltInType())) {
        // The copy keeps the loop valid across the waits below, whatever happens to the list that
        // was found.
        const Control::PathList paths = *imagePaths;
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        for (auto& path : paths) {
            const auto image = URLsControl::LoadFrom_Ram_or_File_or_Location(path, WWWFile::OPTION_AUTO_DELETE,
                                                                             WWWFile::ORDER::Foremost);
            imageSaveResult.push_back(image);
            co_await host::Until([image] { return image->IsDone; });
            // A failed image is left out: with three paths and one failure, the popup gets two
            // pages.
            if (image->IsSucceed) param.textures.push_back(path);
        }
        // If no image could be loaded, don't mark the help as seen, so that it opens on the next visit.
        if (param.textures.empty() && !paths.empty()) co_return Close(true);
    }
    param.title = LocaleControl::GetString(TutorialHelpPopup::textId, LocaleType::Title, 0);
    param.btnOkText = LocaleControl::GetString(TutorialHelpPopup::textId, LocaleType::Button, 1);
    param.btnCancelText = LocaleControl::GetString(TutorialHelpPopup::textId, LocaleType::Button, 0);
    param.backBtnLock = true;
    co_await Show<TutorialHelpPopup>(param);
    // The images can be released only now, because the popup loads them by path while the player
    // turns the pages.
    imageSaveResult.clear();
    Control::SetCompleted(state, true);
    Close(true);
}

}
