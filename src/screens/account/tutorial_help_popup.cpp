/*
 * Pages through the help images inside one popup: OK goes forward and cancel goes back. ShowPage
 * updates the image, dots, button text and stepIndex together, so the click handler only picks the
 * next index.
 */
#include "screens/account/tutorial_help_popup.h"

#include "basic/locale_control.h"
#include "basic/urls_control.h"

namespace velmorine {

void TutorialHelpPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const int pageCount = int(GetParam<Param>().textures.size());
    image->enabled = false;
    pageDots->object().SetActive(pageCount > 1);
    pageDots->CreateDots(pageCount);
    stepIndex = 0;
    if (pageCount > 0) ShowPage(0);
}

void TutorialHelpPopup::ShowPage(int pageIndex) {
    const auto& imagePaths = GetParam<Param>().textures;
    // With three images, index 2 gives 2 + 1 == 3, so OK takes button string 2 instead of 1.
    const bool isLastPage = pageIndex + 1 == std::ssize(imagePaths);
    stepIndex = pageIndex;
    URLsControl::SetCdnTexture(image, imagePaths[pageIndex]);
    pageDots->SetIndex(pageIndex);
    SetBtnOkString(LocaleControl::GetString(textId, LocaleType::Button, isLastPage ? 2 : 1));
    SetBtnCancelEnable(pageIndex > 0);
}

bool TutorialHelpPopup::OnClickOverride(host::SceneObject* clicked) {
    if (btnOk && clicked == &btnOk->object()) {
        // Returns true on the last page, and also for an empty list, so ShowPage never indexes
        // past the end.
        if (stepIndex + 1 >= std::ssize(GetParam<Param>().textures)) return true;
        ShowPage(stepIndex + 1);
        return false;
    }
    if (btnCancel && clicked == &btnCancel->object()) {
        if (stepIndex > 0) ShowPage(stepIndex - 1);
        return false;
    }
    return true;
}

}
