#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "host/canvas/toggle.h"
#include "shell/view.h"

namespace velmorine {

// The options for playing songs. Shows the values in `Param`, and reports the player's changes as events.
class GameOptionView : public View {
public:
    enum class TouchEvent {
        LiveBackground,  // `number`: see GAMELIVEMODE_TYPE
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
    void ShowLiveBackground(int mode);  // `mode`: see GAMELIVEMODE_TYPE

    static void Fields(auto& f) {
        using T = GameOptionView;
        View::Fields(f);
        f("touchSyncTitle", &T::touchSyncTitle), f("btnTouchSyncAdjust", &T::btnTouchSyncAdjust);
        f("btnTouchSyncReset", &T::btnTouchSyncReset), f("musicSyncTitle", &T::musicSyncTitle);
        f("musicSyncValue", &T::musicSyncValue), f("btnMusicSyncMinus", &T::btnMusicSyncMinus);
        f("btnMusicSyncPlus", &T::btnMusicSyncPlus), f("noteScaleTitle", &T::noteScaleTitle);
        f("noteScaleValue", &T::noteScaleValue), f("btnNoteScaleMinus", &T::btnNoteScaleMinus);
        f("btnNoteScalePlus", &T::btnNoteScalePlus), f("bgmTitle", &T::bgmTitle), f("bgmOn", &T::bgmOn);
        f("bgmOff", &T::bgmOff), f("bgmToggle", &T::bgmToggle), f("effectSoundTitle", &T::effectSoundTitle);
        f("effectSoundOn", &T::effectSoundOn), f("effectSoundOff", &T::effectSoundOff);
        f("effectSoundToggle", &T::effectSoundToggle), f("liveBackgrounds", &T::liveBackgrounds);
        f("OnTouchSyncAdjust", &T::Send<TouchEvent::TouchSyncAdjust>);
        f("OnTouchSyncReset", &T::Send<TouchEvent::TouchSyncReset>);
        f("OnMusicSyncMinus", &T::Send<TouchEvent::MusicSyncMinus>);
        f("OnMusicSyncPlus", &T::Send<TouchEvent::MusicSyncPlus>);
        f("OnNoteScaleMinus", &T::Send<TouchEvent::NoteScaleMinus>);
        f("OnNoteScalePlus", &T::Send<TouchEvent::NoteScalePlus>);
        f("OnBGM", &T::OnBGM), f("OnEffectSound", &T::OnEffectSound), f("OnLiveBackground", &T::OnLiveBackground);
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
