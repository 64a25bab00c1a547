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

// Text codes for the game options
static constexpr int touchSyncTitleText = 31600021, touchSyncAdjustText = 31600026, touchSyncResetText = 31600027;
static constexpr int touchSyncWasResetText = 20403120;
static constexpr int musicSyncTitleText = 31600022, musicSyncDefaultText = 20403121, secondsText = 31600028;
static constexpr int noteScaleTitleText = 31600039, largeNotesText = 31600040, mediumNotesText = 31600041,
                     smallNotesText = 31600042;
static constexpr int bgmTitleText = 31600029, effectSoundTitleText = 31600030, onText = 31600037, offText = 31600038;

static std::string GetText(int code) { return LocaleControl::GetString(code); }

GameOptionView::Param& GameOptions::GetGameOptionViewParam(GameOptionView& view) {
    auto& param = view.GetParam();
    param.touchSyncTitleText = GetText(touchSyncTitleText), param.touchSyncAdjustText = GetText(touchSyncAdjustText);
    param.touchSyncResetText = GetText(touchSyncResetText);

    const int syncSteps = GameControl::NoteSync;
    param.musicSyncTitleText = GetText(musicSyncTitleText);
    param.musicSyncValueText = syncSteps == 0
                                   ? GetText(musicSyncDefaultText)
                                   : "+ " + FormatText(GetText(secondsText), {PlaySetup::SYNC_TIME * syncSteps});
    param.isAbleMusicSyncMinus = syncSteps != 0, param.isAbleMusicSyncPlus = syncSteps != SYNC_MAX_VALUE;

    const int scaleIndex = GameControl::NoteScaleIndex, smallestIndex = std::size(GameControl::NoteScaleConst) - 1;
    param.noteScaleTitleText = GetText(noteScaleTitleText);
    param.noteScaleValueText = GetText(scaleIndex < 1               ? largeNotesText
                                       : scaleIndex < smallestIndex ? mediumNotesText
                                                                    : smallNotesText);
    param.isAbleNoteScaleMinus = scaleIndex < smallestIndex, param.isAbleNoteScalePlus = scaleIndex >= 1;

    param.bgmTitleText = GetText(bgmTitleText), param.effectSoundTitleText = GetText(effectSoundTitleText);
    param.bgmOnText = param.effectSoundOnText = GetText(onText);
    param.bgmOffText = param.effectSoundOffText = GetText(offText);
    param.bgmValue = SoundControl::isBGM(), param.effectSoundValue = SoundControl::isEffectSound();
    return param;
}

void GameOptions::Bind(GameOptionView& view) {
    using enum GameOptionView::TouchEvent;
    const auto refresh = [&view] { view.Refresh(GetGameOptionViewParam(view)); };
    view.BindEvent(LiveBackground, [](int value) { OnLiveBackground(value); });
    view.BindEvent(TouchSyncAdjust, [] { OnTouchSyncAdjust({}); });
    view.BindEvent(TouchSyncReset, [] { OnTouchSyncReset(); });
    view.BindEvent(MusicSyncMinus, [refresh] { OnMusicSync(-1), refresh(); });
    view.BindEvent(MusicSyncPlus, [refresh] { OnMusicSync(1), refresh(); });
    view.BindEvent(NoteScaleMinus, [refresh] { OnNoteScale(1), refresh(); });
    view.BindEvent(NoteScalePlus, [refresh] { OnNoteScale(-1), refresh(); });
    view.BindEvent(BGM, [](bool isOn) { OnBGM(isOn); });
    view.BindEvent(EffectSound, [](bool isOn) { OnEffectSound(isOn); });
    view.ShowLiveBackground(static_cast<int>(GAMELIVEMODE_TYPE(GameControl::GameLiveMode)));
    refresh();
}

void GameOptions::OnLiveBackground(int value) {
    const auto mode = static_cast<GAMELIVEMODE_TYPE>(value);
    if (mode == GameControl::GameLiveMode) return;
    PlaySound(PopupSoundType::Small);
    GameControl::GameLiveMode = mode;
    BroadcastTunnel<std::string, bool>::Notify("com.corvanthel.livevideo.onoff", mode == GAMELIVEMODE_TYPE::MOVIE_MODE);
}

void GameOptions::OnTouchSyncAdjust(std::function<void()> onFadedOut) {
    PlaySound(PopupSoundType::Select);
    Fade::Out({0, 0, 0, 1}, 0.5f, [onFadedOut] {
        GameControl::PlayMode = PLAYMODE_TYPE::AutoSync;
        if (onFadedOut) onFadedOut();
        SceneControl::OpenScene(SCENE_TYPE::IngameLoading);
    });
}

void GameOptions::OnTouchSyncReset() {
    PlaySound(PopupSoundType::Small);
    GameControl::Calibration = 0;
    Toast::Active(GetText(touchSyncWasResetText));
}

void GameOptions::OnMusicSync(int step) {
    PlaySound(PopupSoundType::Small);
    GameControl::NoteSync = std::clamp(GameControl::NoteSync + step, 0, SYNC_MAX_VALUE);
}

void GameOptions::OnNoteScale(int step) {
    const auto& noteScales = GameControl::NoteScaleConst;
    const int newIndex = std::clamp<int>(GameControl::NoteScaleIndex + step, 0, std::size(noteScales) - 1);
    if (noteScales[newIndex] == GameControl::NoteScale) return;
    PlaySound(PopupSoundType::Small);
    GameControl::NoteScaleIndex = newIndex, GameControl::NoteScale = noteScales[newIndex];
}

void GameOptions::OnBGM(bool isOn) {
    PlaySound(PopupSoundType::Small);
    SoundControl::SetBGM(isOn);
}

void GameOptions::OnEffectSound(bool isOn) {
    SoundControl::SetEffectSound(isOn);
    PlaySound(PopupSoundType::Small);
}

}
