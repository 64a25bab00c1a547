#pragma once
#include <cstdint>

namespace velmorine {

// A song, touch calibration, or a concert recording.
enum class PLAYMODE_TYPE : int32_t { Game, AutoSync, MoviePlayer };
enum class GAMELIVEMODE_TYPE : int32_t { QV_MODE, IMAGE_MODE, MOVIE_MODE };  // the background behind the lanes

enum class MODE : int32_t { Unknown = -1, _4K = 104, _7K = 107, _13K = 113 };  // chart types with 4, 7 and 13 lanes

enum class JUDGEMENT : int32_t { None = -1, Miss, Good, Perfect, SuperPerfect, MaxNum };

// The gauge shows the player's life until it is full, then five levels of fever.
enum class FEVER : int32_t { LifeGauge, Begin, Fever, FeverEx, FeverEx2, FeverFinal, FeverMaxNum };

enum class TRACK_STATE : int32_t {
    None = -1,  // the chart doesn't use this lane
    Idle,
    UseBegan,  // pressed in this frame
    UseMoved,  // a finger slid onto the lane
    Use,
    Lost,  // the finger slid away, or the chart was paused
    End,   // the finger was lifted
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

// Each judgement except Miss has five counters for played notes, one per level of fever, starting with the highest.
// These are the indices of the first counters. The last one of each judgement also counts notes played while the gauge
// shows life.
enum class PlayedNote : int32_t { SPerfect_Ultra = 0, Perfect_Ultra = 5, Good_Ultra = 10, MaxNum = 15 };

inline constexpr int kLaneCount = 13;  // a chart with fewer lanes uses every second or fourth one
inline constexpr int kCardsPerUnit = 5;

}
