#pragma once
#include "play/rules/enums.h"

namespace velmorine {

// Timing windows before (FRONT) and after (REAR) a note, in seconds. The first pair applies to taps and the start of a
// long note, the others to its middle notes and its end.
inline constexpr float SEC_JUDGEMENT_FRONT = 0.15f, SEC_JUDGEMENT_REAR = 0.15f;
inline constexpr float SEC_JUDGEMENT_FRONT_LONG = 0.15f, SEC_JUDGEMENT_REAR_LONG = 0.15f;
inline constexpr float SEC_JUDGEMENT_FRONT_LONGEND = 0.15f, SEC_JUDGEMENT_REAR_LONGEND = 0.15f;
// Minimum timing rates for Good, Perfect and Super Perfect. A rate of 1 means exactly on time.
inline constexpr float RATE_JUDGEMENTS[] = {0.00001f, 1 / 3.f, 0.8f};

// Rates the timing of a touch: 1 is exactly on time, 0 or less is outside the timing window.
float GetRate(float touchSec, float noteSec, float frontSec, float rearSec);
inline float GetRate(float touchSec, float noteSec) {
    return GetRate(touchSec, noteSec, SEC_JUDGEMENT_FRONT, SEC_JUDGEMENT_REAR);
}
inline float GetRateLong(float touchSec, float noteSec) {
    return GetRate(touchSec, noteSec, SEC_JUDGEMENT_FRONT_LONG, SEC_JUDGEMENT_REAR_LONG);
}
inline float GetRateLongEnd(float touchSec, float noteSec) {
    return GetRate(touchSec, noteSec, SEC_JUDGEMENT_FRONT_LONGEND, SEC_JUDGEMENT_REAR_LONGEND);
}
JUDGEMENT CheckJudgementByTiming(float rate);

}
