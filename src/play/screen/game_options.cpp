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

static std::string TextOf(int code) { return LocaleControl::GetString(code); }

GameOptionView::Param& GameOptions::GetGameOptionViewParam(GameOptionView& view) {
    auto& param = view.GetParam();
    param.touchSyncTitleText = TextOf(31600021), param.touchSyncAdjustText = TextOf(31600026);
    param.touchSyncResetText = TextOf(31600027);

    const int sync = GameControl::NoteSync;
    param.musicSyncTitleText = TextOf(31600022);
    param.musicSyncValueText =
        sync == 0 ? TextOf(20403121) : "+ " + FormatText(TextOf(31600028), {PlaySetup::SYNC_TIME * sync});
    param.isAbleMusicSyncMinus = sync != 0, param.isAbleMusicSyncPlus = sync != SYNC_MAX_VALUE;

    const int scale = GameControl::NoteScaleIndex, smallest = std::size(GameControl::NoteScaleConst) - 1;
    param.noteScaleTitleText = TextOf(31600039);
    param.noteScaleValueText = TextOf(scale < 1 ? 31600040 : scale < smallest ? 31600041 : 31600042);
    param.isAbleNoteScaleMinus = scale < smallest, param.isAbleNoteScalePlus = scale >= 1;

    param.bgmTitleText = TextOf(31600029), param.effectSoundTitleText = TextOf(31600030);
    param.bgmOnText = param.effectSoundOnText = TextOf(31600037);
    param.bgmOffText = param.effectSoundOffText = TextOf(31600038);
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

void GameOptions::OnTouchSyncAdjust(std::function<void()> leave) {
    PlaySound(PopupSoundType::Select);
    Fade::Out({0, 0, 0, 1}, 0.5f, [leave] {
        GameControl::PlayMode = PLAYMODE_TYPE::AutoSync;
        if (leave) leave();
        SceneControl::OpenScene(SCENE_TYPE::IngameLoading);
    });
}

void GameOptions::OnTouchSyncReset() {
    PlaySound(PopupSoundType::Small);
    GameControl::Calibration = 0;
    Toast::Active(TextOf(20403120));
}

void GameOptions::OnMusicSync(int step) {
    PlaySound(PopupSoundType::Small);
    GameControl::NoteSync = std::clamp(GameControl::NoteSync + step, 0, SYNC_MAX_VALUE);
}

void GameOptions::OnNoteScale(int step) {
    const auto& sizes = GameControl::NoteScaleConst;
    const int index = std::clamp<int>(GameControl::NoteScaleIndex + step, 0, std::size(sizes) - 1);
    if (sizes[index] == GameControl::NoteScale) return;
    PlaySound(PopupSoundType::Small);
    GameControl::NoteScaleIndex = index, GameControl::NoteScale = sizes[index];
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
