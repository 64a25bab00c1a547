#pragma once
#include "app/game_test.h"

namespace velmorine {

// Waits until the button can be pressed, then presses it.
inline bool PressWhenUsable(GameTest& game, const char* button) {
    bool isPressed = false;
    return game.Until([&] { return isPressed = isPressed || game.player.Press(button); });
}

// Starts the selected song from the song selection screen.
inline bool StartSong(GameTest& game) {
    game.player.Run(0.5);
    return PressWhenUsable(game, "DecisionButton") && PressWhenUsable(game, "startButton") &&
           game.Reaches(SCENE_TYPE::Ingame);
}

}
