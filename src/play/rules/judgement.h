#pragma once
#include "play/rules/enums.h"

namespace velmorine {

// Seconds before and after a note in which it can be hit: a tap or the start of a long note, what follows there, its
// end.
inline constexpr float SEC_JUDGEMENT_FRONT = 0.15f, SEC_JUDGEMENT_REAR = 0.15f;
inline constexpr float SEC_JUDGEMENT_FRONT_LONG = 0.15f, SEC_JUDGEMENT_REAR_LONG = 0.15f;
inline constexpr float SEC_JUDGEMENT_FRONT_LONGEND = 0.15f, SEC_JUDGEMENT_REAR_LONGEND = 0.15f;
// From which rate on it is a Good, a Perfect or a Super Perfect.
inline constexpr float RATE_JUDGEMENTS[] = {0.00001f, 1 / 3.f, 0.8f};

// 1 in time, 0 and less where a note can't be hit any more, or not yet.
float GetRate(float sec, float noteSec, float frontSec, float rearSec);
inline float GetRate(float sec, float noteSec) {
    return GetRate(sec, noteSec, SEC_JUDGEMENT_FRONT, SEC_JUDGEMENT_REAR);
}
inline float GetRateLong(float sec, float noteSec) {
    return GetRate(sec, noteSec, SEC_JUDGEMENT_FRONT_LONG, SEC_JUDGEMENT_REAR_LONG);
}
inline float GetRateLongEnd(float sec, float noteSec) {
    return GetRate(sec, noteSec, SEC_JUDGEMENT_FRONT_LONGEND, SEC_JUDGEMENT_REAR_LONGEND);
}
JUDGEMENT CheckJudgementByTiming(float rate);

}
