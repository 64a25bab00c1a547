/*
 * Translates between the stored game settings and the options view. Bind connects each event to a
 * handler and fills the view for the first time. The handlers change global settings in
 * GameControl and SoundControl, so there is no state here. Where a change affects a shown text or
 * a usable button, the view is filled again from those settings afterwards.
 */
#include "play/screen/game_options.h"

#include "basic/locale_control.h"
#include "foundation/event/broadcast_tunnel.h"
#include "play/loading/game_control.h"
#include "play/rules/play_setup.h"
#include "shell/overlay/fade.h"
#include "shell/overlay/toast.h"
#include "shell/popup/popup_sound.h"
#include "shell/scene/scene_control.h"
#include "shell/services/sound_control.h"
#include "shell/text_format.h"

namespace velmorine {

static constexpr int touchSyncTitleTextId = 31600021, touchSyncAdjustTextId = 31600026, touchSyncResetTextId = 31600027;
static constexpr int touchSyncWasResetTextId = 20403120;
static constexpr int musicSyncTitleTextId = 31600022, musicSyncDefaultTextId = 20403121;
static constexpr int noteScaleTitleTextId = 31600039, largeNotesTextId = 31600040, mediumNotesTextId = 31600041,
                     smallNotesTextId = 31600042;
static constexpr int bgmTitleTextId = 31600029, effectSoundTitleTextId = 31600030, onTextId = 31600037,
                     offTextId = 31600038;

static std::string GetText(int code) { return LocaleControl::GetString(code); }

// Fills the view's own buffer and returns it, so the result is only good until the next GetParam
// on the same view.
GameOptionView::Param& GameOptions::GetGameOptionViewParam(GameOptionView& view) {
    auto& param = view.GetParam();
    param.touchSyncTitleText = GetText(touchSyncTitleTextId),
    param.touchSyncAdjustText = GetText(touchSyncAdjustTextId);
    param.touchSyncResetText = GetText(touchSyncResetTextId);

    const int syncSteps = GameControl::NoteSync;
    param.musicSyncTitleText = GetText(musicSyncTitleTextId);
    // The offset is stored as a number of steps, not as a time. Zero steps show the default text,
    // while 3 steps show "+ " and three times SYNC_TIME.
    param.musicSyncValueText = syncSteps == 0
                                   ? GetText(musicSyncDefaultTextId)
                                   : "+ " + FormatText(GetText(secondsTextId), {PlaySetup::SYNC_TIME * syncSteps});
    param.isAbleMusicSyncMinus = syncSteps != 0, param.isAbleMusicSyncPlus = syncSteps != SYNC_MAX_VALUE;

    // The index runs from the largest notes at 0 to the smallest at the end of the table. With
    // five entries, 0 is shown as large, 1 to 3 as medium and 4 as small.
    const int scaleIndex = GameControl::NoteScaleIndex, smallestIndex = std::size(GameControl::NoteScaleConst) - 1;
    param.noteScaleTitleText = GetText(noteScaleTitleTextId);
    param.noteScaleValueText = GetText(scaleIndex < 1               ? largeNotesTextId
                                       : scaleIndex < smallestIndex ? mediumNotesTextId
                                                                    : smallNotesTextId);
    // Minus makes notes smaller by raising the index, so it is usable until the last entry, and
    // plus until the first.
    param.isAbleNoteScaleMinus = scaleIndex < smallestIndex, param.isAbleNoteScalePlus = scaleIndex >= 1;

    param.bgmTitleText = GetText(bgmTitleTextId), param.effectSoundTitleText = GetText(effectSoundTitleTextId);
    param.bgmOnText = param.effectSoundOnText = GetText(onTextId);
    param.bgmOffText = param.effectSoundOffText = GetText(offTextId);
    param.bgmValue = SoundControl::isBGM(), param.effectSoundValue = SoundControl::isEffectSound();
    return param;
}

void GameOptions::Bind(GameOptionView& view) {
    using enum GameOptionView::TouchEvent;
    // Holds the view by reference, and the bound handlers keep copies of it, so they must not run
    // once the view is gone.
    const auto refresh = [&view] { view.Refresh(GetGameOptionViewParam(view)); };
    view.BindEvent(LiveBackground, [](int value) { OnLiveBackground(value); });
    view.BindEvent(TouchSyncAdjust, [] { OnTouchSyncAdjust({}); });
    view.BindEvent(TouchSyncReset, [] { OnTouchSyncReset(); });
    // The new value has to be stored before the refresh, which reads it back to update the text
    // and both buttons.
    view.BindEvent(MusicSyncMinus, [refresh] { OnMusicSync(-1), refresh(); });
    view.BindEvent(MusicSyncPlus, [refresh] { OnMusicSync(1), refresh(); });
    // The signs are swapped on purpose, since a higher index means smaller notes.
    view.BindEvent(NoteScaleMinus, [refresh] { OnNoteScale(1), refresh(); });
    view.BindEvent(NoteScalePlus, [refresh] { OnNoteScale(-1), refresh(); });
    // No refresh is needed for the two sound toggles, as no text or button depends on them.
    view.BindEvent(BGM, [](bool isOn) { OnBGM(isOn); });
    view.BindEvent(EffectSound, [](bool isOn) { OnEffectSound(isOn); });
    view.ShowLiveBackground(static_cast<int>(GAMELIVEMODE_TYPE(GameControl::GameLiveMode)));
    refresh();
}

void GameOptions::OnLiveBackground(int value) {
    const auto mode = static_cast<GAMELIVEMODE_TYPE>(value);
    // Choosing the current mode again does nothing, so listeners are only notified of real
    // changes.
    if (mode == GameControl::GameLiveMode) return;
    PlaySound(PopupSoundType::Small);
    GameControl::GameLiveMode = mode;
    // The mode is stored first, so a listener that reads it sees the new value. The flag is true
    // for MOVIE_MODE alone.
    BroadcastTunnel<std::string, bool>::Notify("com.corvanthel.livevideo.onoff", mode == GAMELIVEMODE_TYPE::MOVIE_MODE);
}

void GameOptions::OnTouchSyncAdjust(std::function<void()> onFadedOut) {
    PlaySound(PopupSoundType::Select);
    // The play mode is switched only once the screen has faded out, and before the loading scene
    // opens. `onFadedOut` runs between the two and may be empty. It is captured by value because
    // the fade can outlast this call.
    Fade::Out({0, 0, 0, 1}, 0.5f, [onFadedOut] {
        GameControl::PlayMode = PLAYMODE_TYPE::AutoSync;
        if (onFadedOut) onFadedOut();
        SceneControl::OpenScene(SCENE_TYPE::IngameLoading);
    });
}

void GameOptions::OnTouchSyncReset() {
    PlaySound(PopupSoundType::Small);
    GameControl::Calibration = 0;
    Toast::Active(GetText(touchSyncWasResetTextId));
}

void GameOptions::OnMusicSync(int step) {
    PlaySound(PopupSoundType::Small);
    // Clamping keeps the steps from 0 to SYNC_MAX_VALUE. A step of -1 at 0 leaves 0.
    GameControl::NoteSync = std::clamp(GameControl::NoteSync + step, 0, SYNC_MAX_VALUE);
}

void GameOptions::OnNoteScale(int step) {
    const auto& noteScales = GameControl::NoteScaleConst;
    const int newIndex = std::clamp<int>(GameControl::NoteScaleIndex + step, 0, std::size(noteScales) - 1);
    // At either end of the table, clamping gives back the current entry, so the call returns
    // without a sound.
    if (noteScales[newIndex] == GameControl::NoteScale) return;
    PlaySound(PopupSoundType::Small);
    // Index and scale describe the same choice and have to change together.
    GameControl::NoteScaleIndex = newIndex, GameControl::NoteScale = noteScales[newIndex];
}

void GameOptions::OnBGM(bool isOn) {
    PlaySound(PopupSoundType::Small);
    SoundControl::SetBGM(isOn);
}

void GameOptions::OnEffectSound(bool isOn) {
    // The setting is applied before the sound is requested, so the click already falls under the
    // new setting.
    SoundControl::SetEffectSound(isOn);
    PlaySound(PopupSoundType::Small);
}

}
