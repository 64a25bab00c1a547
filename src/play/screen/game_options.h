#pragma once
#include "play/screen/game_option_view.h"

namespace velmorine {

// Handles the gameplay options and stores them in the preferences.
struct GameOptions {
    static constexpr int SYNC_MAX_VALUE = 4;
    static constexpr int secondsTextId = 31600028;

    static void Bind(GameOptionView& view);  // fills the view and handles its events
    static GameOptionView::Param& GetGameOptionViewParam(GameOptionView& view);

    static void OnLiveBackground(int value);
    // Opens the calibration screen. `onFadedOut` is called once the screen is black, before loading begins.
    static void OnTouchSyncAdjust(std::function<void()> onFadedOut);
    static void OnTouchSyncReset();
    static void OnMusicSync(int step);  // 1 shows notes later, -1 earlier
    static void OnNoteScale(int step);  // 1 makes notes smaller, -1 larger
    static void OnBGM(bool isOn);
    static void OnEffectSound(bool isOn);
};

}
