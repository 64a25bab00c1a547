/*
 * Runs the phases shared by the growth popups. A popup starts in `Wait` with the combine part
 * visible, and the first OK click sends `Execute` to whoever has bound it. The derived class then
 * calls EnterExecuteState, plays clips, switches to the result part with ShowResult and finally
 * brings OK back with ShowOkButton. `state` ties these together: it decides whether a click starts
 * the work or gets the normal handling.
 */
#include "screens/cards/growth/card_growth_popup.h"

#include "basic/locale_control.h"
#include "screens/cards/card_texts.h"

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
    // Returning true leaves the click to the normal handling. That applies to buttons other than
    // OK and to the second OK click after the animation, when `state` is already `Execute`.
    if (clicked != &btnOk->object() || state != EventType::Wait || animClips->isPlaying()) return true;
    notice->object().SetActive(false);
    // `state` is not changed here. It stays `Wait` until EnterExecuteState is called, so a
    // rejected request leaves the popup ready for another OK click.
    DoEvent(EventType::Execute);
    return false;
}

void CardGrowthPopup::CloseAsFailed() {
    GetResult() = {};  // resets the result to "not OK", although the player has clicked OK
    Close();
}

void CardGrowthPopup::EnterExecuteState() {
    state = EventType::Execute;
    SetBtnOkVisible(false), SetBtnCancelVisible(false);
    // Blocks the back button along with the two hidden buttons, so that the animation can't be
    // left halfway. ShowOkButton releases it.
    GetParam().backBtnLock = true;
}

void CardGrowthPopup::ShowResult() { combine->SetActive(false), result->SetActive(true); }

void CardGrowthPopup::ShowOkButton() {
    SetBtnOkString(LocaleControl::GetString(CardTextIds::ok));
    GetParam().backBtnLock = false, GetParam().backBtnIsOk = true;
}

host::Routine CardGrowthPopup::PlayClip(int clipIndex) {
    auto& clipStates = animClips->states();
    // An index without a clip ends the routine at once, so the caller simply goes on to its next
    // step without an animation.
    if (clipIndex < 0 || clipIndex >= std::ssize(clipStates)) co_return;
    animClips->Play(clipStates[size_t(clipIndex)].clip.name);
    co_await host::Until([this] { return !animClips->isPlaying(); });
}

}
