#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "host/canvas/toggle.h"
#include "shell/view.h"

namespace velmorine {

// The gameplay options. Shows the values in `Param`, and reports the player's changes as events.
class GameOptionView : public View {
public:
    enum class TouchEvent {
        LiveBackground,  // `number` is a GAMELIVEMODE_TYPE
        TouchSyncAdjust,
        TouchSyncReset,
        MusicSyncMinus,
        MusicSyncPlus,
        NoteScaleMinus,
        NoteScalePlus,
        BGM,  // `number`: 1 for on, 0 for off; also for EffectSound
        EffectSound,
    };
    struct Param {
        std::string touchSyncTitleText, touchSyncAdjustText, touchSyncResetText;
        std::string musicSyncTitleText, musicSyncValueText;
        bool isAbleMusicSyncMinus = false, isAbleMusicSyncPlus = false;
        std::string noteScaleTitleText, noteScaleValueText;
        bool isAbleNoteScaleMinus = false, isAbleNoteScalePlus = false;
        std::string bgmTitleText, bgmOnText, bgmOffText;
        int bgmValue = 0;
        std::string effectSoundTitleText, effectSoundOnText, effectSoundOffText;
        int effectSoundValue = 0;
    };
    Param& GetParam() { return paramBuffer = {}; }
    void Refresh(const Param& param);
    void ShowLiveBackground(int mode);  // `mode` is a GAMELIVEMODE_TYPE

    static void Fields(auto& field) {
        using T = GameOptionView;
        View::Fields(field);
        field("touchSyncTitle", &T::touchSyncTitle), field("btnTouchSyncAdjust", &T::btnTouchSyncAdjust);
        field("btnTouchSyncReset", &T::btnTouchSyncReset), field("musicSyncTitle", &T::musicSyncTitle);
        field("musicSyncValue", &T::musicSyncValue), field("btnMusicSyncMinus", &T::btnMusicSyncMinus);
        field("btnMusicSyncPlus", &T::btnMusicSyncPlus), field("noteScaleTitle", &T::noteScaleTitle);
        field("noteScaleValue", &T::noteScaleValue), field("btnNoteScaleMinus", &T::btnNoteScaleMinus);
        field("btnNoteScalePlus", &T::btnNoteScalePlus), field("bgmTitle", &T::bgmTitle), field("bgmOn", &T::bgmOn);
        field("bgmOff", &T::bgmOff), field("bgmToggle", &T::bgmToggle), field("effectSoundTitle", &T::effectSoundTitle);
        field("effectSoundOn", &T::effectSoundOn), field("effectSoundOff", &T::effectSoundOff);
        field("effectSoundToggle", &T::effectSoundToggle), field("liveBackgrounds", &T::liveBackgrounds);
        field("OnTouchSyncAdjust", &T::Send<TouchEvent::TouchSyncAdjust>);
        field("OnTouchSyncReset", &T::Send<TouchEvent::TouchSyncReset>);
        field("OnMusicSyncMinus", &T::Send<TouchEvent::MusicSyncMinus>);
        field("OnMusicSyncPlus", &T::Send<TouchEvent::MusicSyncPlus>);
        field("OnNoteScaleMinus", &T::Send<TouchEvent::NoteScaleMinus>);
        field("OnNoteScalePlus", &T::Send<TouchEvent::NoteScalePlus>);
        field("OnBGM", &T::OnBGM), field("OnEffectSound", &T::OnEffectSound),
            field("OnLiveBackground", &T::OnLiveBackground);
    }

private:
    template <TouchEvent event> void Send() { DoEvent(event); }
    void OnBGM(host::Toggle& toggle) { DoEvent(TouchEvent::BGM, {.number = double(toggle.on())}); }
    void OnEffectSound(host::Toggle& toggle) { DoEvent(TouchEvent::EffectSound, {.number = double(toggle.on())}); }
    void OnLiveBackground(host::Toggle& toggle);

    Ref<host::Text> touchSyncTitle, musicSyncTitle, musicSyncValue, noteScaleTitle, noteScaleValue;
    Ref<host::Text> bgmTitle, bgmOn, bgmOff, effectSoundTitle, effectSoundOn, effectSoundOff;
    Ref<ExpandButton> btnTouchSyncAdjust, btnTouchSyncReset;
    Ref<host::Button> btnMusicSyncMinus, btnMusicSyncPlus, btnNoteScaleMinus, btnNoteScalePlus;
    Ref<host::Toggle> bgmToggle, effectSoundToggle;
    std::vector<Ref<host::Toggle>> liveBackgrounds;  // indexed by GAMELIVEMODE_TYPE
    Param paramBuffer;
};

}
