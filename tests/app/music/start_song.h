#pragma once
#include "app/game_test.h"

namespace velmorine {

inline bool PressOnce(GameTest& game, const char* button) {  // as soon as it can be reached
    bool isPressed = false;
    return game.Until([&] { return isPressed = isPressed || game.player.Press(button); });
}

// From the selection of songs into a play, of the one that stands there.
inline bool StartSong(GameTest& game) {
    game.player.Run(0.5);
    return PressOnce(game, "DecisionButton") && PressOnce(game, "startButton") && game.Reaches(SCENE_TYPE::Ingame);
}

}
