/*
 * Connects the option widgets to the code that owns the settings. Data flows in as a Param, which
 * the caller gets from GetParam, fills in and hands to Refresh. Input flows out through handlers
 * that each raise a TouchEvent, with a number where the event carries a value. VisitFields exposes
 * both the widgets and the handlers by name.
 */
#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "host/canvas/toggle.h"
#include "shell/view.h"

namespace velmorine {

// Shows the gameplay options and reports the player's input as events.
class GameOptionView : public View {
public:
    // Only the events with a toggle behind them carry a number. The plus and minus events just
    // name a direction, and the receiver decides on the step and its limits.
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
    // Everything that Refresh shows, with texts already translated and formatted. The live
    // background mode isn't part of it and is set through ShowLiveBackground.
    struct Param {
        std::string touchSyncTitleText, touchSyncAdjustText, touchSyncResetText;
        std::string musicSyncTitleText, musicSyncValueText;
        // These flags decide whether a button can be used, so that the player can't step past
        // either end of the range.
        bool isAbleMusicSyncMinus = false, isAbleMusicSyncPlus = false;
        std::string noteScaleTitleText, noteScaleValueText;
        bool isAbleNoteScaleMinus = false, isAbleNoteScalePlus = false;
        std::string bgmTitleText, bgmOnText, bgmOffText;
        int bgmValue = 0;
        std::string effectSoundTitleText, effectSoundOnText, effectSoundOffText;
        int effectSoundValue = 0;
    };
    // Clears the shared buffer and returns a reference to it, which saves creating a new Param for
    // each refresh. A second call wipes what was filled in through the first, and fields left
    // unset show up as empty texts, disabled buttons and switched-off toggles.
    Param& GetParam() { return paramBuffer = {}; }
    void Refresh(const Param& param);
    void ShowLiveBackground(int mode);  // `mode` is a GAMELIVEMODE_TYPE

    // Pairs each name with a member pointer. A new widget or handler has to be added here too, or
    // visitors won't know of it.
    static void VisitFields(auto& visit) {
        using Self = GameOptionView;
        // The fields of the base class are visited first, so they have to stay part of the list.
        View::VisitFields(visit);
        visit("touchSyncTitle", &Self::touchSyncTitle), visit("btnTouchSyncAdjust", &Self::btnTouchSyncAdjust);
        visit("btnTouchSyncReset", &Self::btnTouchSyncReset), visit("musicSyncTitle", &Self::musicSyncTitle);
        visit("musicSyncValue", &Self::musicSyncValue), visit("btnMusicSyncMinus", &Self::btnMusicSyncMinus);
        visit("btnMusicSyncPlus", &Self::btnMusicSyncPlus), visit("noteScaleTitle", &Self::noteScaleTitle);
        visit("noteScaleValue", &Self::noteScaleValue), visit("btnNoteScaleMinus", &Self::btnNoteScaleMinus);
        visit("btnNoteScalePlus", &Self::btnNoteScalePlus), visit("bgmTitle", &Self::bgmTitle);
        visit("bgmOn", &Self::bgmOn), visit("bgmOff", &Self::bgmOff), visit("bgmToggle", &Self::bgmToggle);
        visit("effectSoundTitle", &Self::effectSoundTitle), visit("effectSoundOn", &Self::effectSoundOn);
        visit("effectSoundOff", &Self::effectSoundOff), visit("effectSoundToggle", &Self::effectSoundToggle);
        visit("liveBackgrounds", &Self::liveBackgrounds);
        visit("OnTouchSyncAdjust", &Self::Send<TouchEvent::TouchSyncAdjust>);
        visit("OnTouchSyncReset", &Self::Send<TouchEvent::TouchSyncReset>);
        visit("OnMusicSyncMinus", &Self::Send<TouchEvent::MusicSyncMinus>);
        visit("OnMusicSyncPlus", &Self::Send<TouchEvent::MusicSyncPlus>);
        visit("OnNoteScaleMinus", &Self::Send<TouchEvent::NoteScaleMinus>);
        visit("OnNoteScalePlus", &Self::Send<TouchEvent::NoteScalePlus>), visit("OnBGM", &Self::OnBGM);
        visit("OnEffectSound", &Self::OnEffectSound), visit("OnLiveBackground", &Self::OnLiveBackground);
    }

private:
    // Makes one handler without parameters per event, so that plain buttons need no method of
    // their own in VisitFields.
    template <TouchEvent event> void Send() { DoEvent(event); }
    // Reports both directions, unlike OnLiveBackground, since switching off is a choice of its own
    // here.
    void OnBGM(host::Toggle& toggle) { DoEvent(TouchEvent::BGM, {.number = double(toggle.isOn())}); }
    void OnEffectSound(host::Toggle& toggle) { DoEvent(TouchEvent::EffectSound, {.number = double(toggle.isOn())}); }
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
