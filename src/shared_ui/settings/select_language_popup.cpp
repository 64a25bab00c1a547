#include "shared_ui/settings/select_language_popup.h"

namespace velmorine {

void SelectLanguagePopup::OnPopupDidStart() {
    GetParam<Param>().SetTexts(GetParam<Param>().texts);
    GetParam().backBtnLock = true;
    MessagePopup::OnPopupDidStart();
    Refresh(GetParam<Param>().language);
}

void SelectLanguagePopup::Refresh(Language language) {
    nextLanguage = language;
    const std::pair<ExpandButton*, Language> buttons[] = {
        {btnKorean, Language::Korean}, {btnEnglish, Language::English}, {btnJapanese, Language::Japanese}};
    for (auto& [button, its] : buttons)
        button->SetButtonType(its == language ? ExpandButton::ButtonType::Cyan : ExpandButton::ButtonType::Blue);
    const bool isSelected = language != Language::None;
    SetBtnOkEnable(isSelected);
    SetBtnCloseVisible(isSelected && GetParam().useBtnClose);
}

void SelectLanguagePopup::OnSelect(host::SceneObject& pressed) {
    PlaySound(PopupSoundType::Small);
    Refresh(&pressed == &btnKorean->object()    ? Language::Korean
            : &pressed == &btnEnglish->object() ? Language::English
                                                : Language::Japanese);
    SetMessageString(LocaleControl::GetString(GetParam<Param>().texts, nextLanguage, LocaleType::Message, 0));
}

bool SelectLanguagePopup::OnClickOverride(host::SceneObject* clicked) {
    auto& result = GetResult<Result>();
    if (result.isOk) result.language = nextLanguage, result.isChanged = nextLanguage != GetParam<Param>().language;
    return MessagePopup::OnClickOverride(clicked);
}

}
