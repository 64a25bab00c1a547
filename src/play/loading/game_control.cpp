/*
 * Holds the results shared between screens and builds the setup of a play session from the current
 * selection and settings. The results live in one optional here, so a pointer or reference to them
 * is valid only until the next OpenResults() or CloseResults().
 */
#include "play/loading/game_control.h"

#include <algorithm>
#include <optional>
#include <random>
#include <utility>

namespace velmorine {

static std::optional<GameControl::Results> results;

void GameControl::Open() {
    Close();
    IsOpened = true;
}

void GameControl::Close() {
    // Without a preceding Open(), the headphone values are left as they are.
    if (!std::exchange(IsOpened, false)) return;
    isHeadphoneEventOpen = false, headphoneCount = 0;
}

PlaySetup GameControl::MakePlaySetup(PlaySong song, bool isLogin, bool isTutorial) {
    // A stored calibration of 0.35 is passed on as 0.2. Each call draws a new seed.
    return {.song = std::move(song),
            .difficulty = SelectedDifficult,
            .playMode = PlayMode,
            .liveMode = SelectedMusicLiveMode,
            .flags = PlayFlags::ForMode(PlayMode, isLogin, isTutorial),
            .noteSync = NoteSync,
            .calibration = std::clamp<float>(Calibration, CALI_MIN, CALI_MAX),
            .noteScale = NoteScale,
            .isCollectEvent = IsCollectEvent,
            .seed = std::random_device()()};
}

GameControl::Results& GameControl::OpenResults() { return results.emplace(); }
void GameControl::CloseResults() { results.reset(); }
GameControl::Results* GameControl::ResultsInstance() { return results ? &*results : nullptr; }

}
