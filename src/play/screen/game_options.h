#pragma once
#include "play/screen/game_option_view.h"

namespace velmorine {

// What the play options do. Each is kept at once.
struct GameOptions {
    static constexpr int SYNC_MAX_VALUE = 4;

    static void Bind(GameOptionView& view);  // shows them there, and lets them be changed
    static GameOptionView::Param& GetGameOptionViewParam(GameOptionView& view);

    static void OnLiveBackground(int value);
    static void OnTouchSyncAdjust(std::function<void()> leave);  // called once the screen is dark; then the run loads
    static void OnTouchSyncReset();
    static void OnMusicSync(int step);  // 1 later, -1 earlier
    static void OnNoteScale(int step);  // 1 smaller, -1 larger
    static void OnBGM(bool isOn);
    static void OnEffectSound(bool isOn);
};

}
