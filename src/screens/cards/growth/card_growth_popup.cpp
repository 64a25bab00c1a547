#include "screens/cards/growth/card_growth_popup.h"

#include "basic/locale_control.h"

namespace velmorine {

void CardGrowthPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    state = EventType::Wait;
    halo->SetActive(false), combine->SetActive(true), result->SetActive(false);
    notice->object().SetActive(param.isNotice);
    notice->text = param.noticeText;
}

bool CardGrowthPopup::OnClickOverride(host::SceneObject* clicked) {
    if (clicked != &btnOk->object() || state != EventType::Wait || animClips->playing()) return true;
    notice->object().SetActive(false);
    DoEvent(EventType::Execute);
    return false;
}

void CardGrowthPopup::GiveUp() {
    GetResult() = {};  // reports "not OK", although OK was pressed
    Close();
}

void CardGrowthPopup::BeginResult() {
    state = EventType::Execute;
    SetBtnOkVisible(false), SetBtnCancelVisible(false);
    GetParam().backBtnLock = true;
}

void CardGrowthPopup::ShowResult() { combine->SetActive(false), result->SetActive(true); }

void CardGrowthPopup::EndResult() {
    SetBtnOkString(LocaleControl::GetString(20404001));
    GetParam().backBtnLock = false, GetParam().backBtnIsOk = true;
}

host::Routine CardGrowthPopup::Play(int clip) {
    auto& clips = animClips->states();
    if (clip < 0 || clip >= std::ssize(clips)) co_return;
    animClips->Play(clips[size_t(clip)].clip.name);
    co_await host::Until([this] { return !animClips->playing(); });
}

}
