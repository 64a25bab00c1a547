#include "screens/account/tutorial_help_popup.h"

#include "basic/locale_control.h"
#include "basic/urls_control.h"

namespace velmorine {

void TutorialHelpPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const int count = int(GetParam<Param>().textures.size());
    image->enabled = false;
    dots->object().SetActive(count > 1);
    dots->CreateDots(count);
    stepIndex = 0;
    if (count > 0) ShowPage(0);
}

void TutorialHelpPopup::ShowPage(int index) {
    const auto& images = GetParam<Param>().textures;
    const bool isLast = index + 1 == std::ssize(images);
    stepIndex = index;
    URLsControl::SetCdnTexture(image, images[index]);
    dots->SetIndex(index);
    SetBtnOkString(LocaleControl::GetString(textId, LocaleType::Button, isLast ? 2 : 1));
    SetBtnCancelEnable(index > 0);
}

bool TutorialHelpPopup::OnClickOverride(host::SceneObject* clicked) {
    if (btnOk && clicked == &btnOk->object()) {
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
