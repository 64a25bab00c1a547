/*
 * Copies prepared texts and states into the widgets, and turns a click on a live background toggle
 * into an event with a mode number. It reads no settings itself: whatever is shown comes in
 * through Refresh and ShowLiveBackground.
 */
#include "play/screen/game_option_view.h"

namespace velmorine {

void GameOptionView::Refresh(const Param& param) {
    touchSyncTitle->text = param.touchSyncTitleText;
    btnTouchSyncAdjust->SetText(param.touchSyncAdjustText), btnTouchSyncReset->SetText(param.touchSyncResetText);
    musicSyncTitle->text = param.musicSyncTitleText, musicSyncValue->text = param.musicSyncValueText;
    btnMusicSyncMinus->SetUsable(param.isAbleMusicSyncMinus), btnMusicSyncPlus->SetUsable(param.isAbleMusicSyncPlus);
    noteScaleTitle->text = param.noteScaleTitleText, noteScaleValue->text = param.noteScaleValueText;
    btnNoteScaleMinus->SetUsable(param.isAbleNoteScaleMinus), btnNoteScalePlus->SetUsable(param.isAbleNoteScalePlus);
    bgmTitle->text = param.bgmTitleText, bgmOn->text = param.bgmOnText, bgmOff->text = param.bgmOffText;
    // The toggle is set without notifying, so that showing a stored setting isn't taken for the
    // player's input.
    bgmToggle->SetWithoutNotifying(param.bgmValue != 0);
    effectSoundTitle->text = param.effectSoundTitleText;
    effectSoundOn->text = param.effectSoundOnText, effectSoundOff->text = param.effectSoundOffText;
    effectSoundToggle->SetWithoutNotifying(param.effectSoundValue != 0);
}

void GameOptionView::ShowLiveBackground(int mode) {
    // At most one toggle ends up on. A mode outside the list turns all of them off.
    for (int i = 0; i < std::ssize(liveBackgrounds); ++i) liveBackgrounds[i]->SetWithoutNotifying(i == mode);
}

void GameOptionView::OnLiveBackground(host::Toggle& toggle) {
    // Switching modes can also turn another toggle off. Only the one that is turned on counts, so
    // the old mode isn't reported.
    if (!toggle.isOn()) return;
    const std::string& name = toggle.object().name;
    // The mode comes from the name of the toggle's object, so renaming either of these two objects
    // would make it report mode 2.
    const int mode = name == "LiveBackgroundQVMode" ? 0 : name == "LiveBackgroundImage" ? 1 : 2;
    DoEvent(TouchEvent::LiveBackground, {.number = double(mode)});
}

}
