#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "host/canvas/toggle.h"
#include "shell/view.h"

namespace velmorine {

// Shows the gameplay options and reports the player's input as events.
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
        BGM,  // `number` is 1 for on and 0 for off, as for EffectSound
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

    static void VisitFields(auto& visit) {
        using T = GameOptionView;
        View::VisitFields(visit);
        visit("touchSyncTitle", &T::touchSyncTitle), visit("btnTouchSyncAdjust", &T::btnTouchSyncAdjust);
        visit("btnTouchSyncReset", &T::btnTouchSyncReset), visit("musicSyncTitle", &T::musicSyncTitle);
        visit("musicSyncValue", &T::musicSyncValue), visit("btnMusicSyncMinus", &T::btnMusicSyncMinus);
        visit("btnMusicSyncPlus", &T::btnMusicSyncPlus), visit("noteScaleTitle", &T::noteScaleTitle);
        visit("noteScaleValue", &T::noteScaleValue), visit("btnNoteScaleMinus", &T::btnNoteScaleMinus);
        visit("btnNoteScalePlus", &T::btnNoteScalePlus), visit("bgmTitle", &T::bgmTitle), visit("bgmOn", &T::bgmOn);
        visit("bgmOff", &T::bgmOff), visit("bgmToggle", &T::bgmToggle), visit("effectSoundTitle", &T::effectSoundTitle);
        visit("effectSoundOn", &T::effectSoundOn), visit("effectSoundOff", &T::effectSoundOff);
        visit("effectSoundToggle", &T::effectSoundToggle), visit("liveBackgrounds", &T::liveBackgrounds);
        visit("OnTouchSyncAdjust", &T::Send<TouchEvent::TouchSyncAdjust>);
        visit("OnTouchSyncReset", &T::Send<TouchEvent::TouchSyncReset>);
        visit("OnMusicSyncMinus", &T::Send<TouchEvent::MusicSyncMinus>);
        visit("OnMusicSyncPlus", &T::Send<TouchEvent::MusicSyncPlus>);
        visit("OnNoteScaleMinus", &T::Send<TouchEvent::NoteScaleMinus>);
        visit("OnNoteScalePlus", &T::Send<TouchEvent::NoteScalePlus>);
        visit("OnBGM", &T::OnBGM), visit("OnEffectSound", &T::OnEffectSound),
            visit("OnLiveBackground", &T::OnLiveBackground);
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
