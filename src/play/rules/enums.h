#pragma once
#include <cstdint>

namespace velmorine {

enum class PLAYMODE_TYPE : int32_t { Game, AutoSync, MoviePlayer };          // a scored play, calibration, a live video
enum class GAMELIVEMODE_TYPE : int32_t { QV_MODE, IMAGE_MODE, MOVIE_MODE };  // what is seen behind the lanes

enum class MODE : int32_t { Unknown = -1, _4K = 104, _7K = 107, _13K = 113 };  // how many lanes a chart has

enum class JUDGEMENT : int32_t { None = -1, Miss, Good, Perfect, SuperPerfect, MaxNum };

// What the gauge shows: life until it is full, and then five levels of fever.
enum class FEVER : int32_t { LifeGauge, Begin, Fever, FeverEx, FeverEx2, FeverFinal, FeverMaxNum };

enum class TRACK_STATE : int32_t {
    None = -1,  // the chart doesn't use this lane
    Idle,
    UseBegan,  // pressed in this frame
    UseMoved,  // a finger that was down slid onto it
    Use,
    Lost,  // the finger slid away
    End,   // it was lifted
};
constexpr bool IsHeld(TRACK_STATE state) { return state >= TRACK_STATE::UseBegan && state <= TRACK_STATE::Use; }

enum class INGAME_SFX : int32_t {
    RAVE1,
    RAVE2,
    RAVE3,
    RAVE4,
    RAVEFAIL,
    PAUSE,
    RESUMEBEEP,
    SELECT,
    CANCEL,
    GAMEOVER,
    TOUCH,
    GOOD,
    PERFECT,
    SUPERPERFECT,
    CLEAR,
    MaxNum
};

// Each judgement has five counters in the tallies of played notes, from the highest level of fever down.
enum class PlayedNote : int32_t { SPerfect_Ultra = 0, Perfect_Ultra = 5, Good_Ultra = 10, MaxNum = 15 };

inline constexpr int kLanes = 13;    // a chart with fewer uses every second or fourth of them
inline constexpr int kUnitSize = 5;  // cards of a unit

}
