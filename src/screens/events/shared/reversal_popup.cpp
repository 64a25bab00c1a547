/*
 * Plays the swap of two ranking rows and locks the OK and back buttons until it ends.
 */
#include "screens/events/shared/reversal_popup.h"

namespace velmorine {

void ReversalPopup::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    auto& param = GetParam<Param>();
    topItem->Refresh(RankingView::MakeParam(param.topParam)),
        bottomItem->Refresh(RankingView::MakeParam(param.bottomParam));
    SetBtnOkEnable(false);
    param.backBtnLock = true;
    // Must precede the routine, which unlocks the popup as soon as nothing is playing.
    anim->Play();
    Start(UnlockAfterAnimation());
}

host::Routine ReversalPopup::UnlockAfterAnimation() {
    while (anim && anim->isPlaying()) co_await host::NextFrame();
    SetBtnOkEnable(true);
    GetParam<Param>().backBtnLock = false;
}

}
