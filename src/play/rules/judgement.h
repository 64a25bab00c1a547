#pragma once
#include "play/rules/enums.h"

namespace velmorine {

float GetRate(float sec, float noteSec);  // 1 in time, 0 and less where a note can't be hit any more, or not yet
JUDGEMENT CheckJudgementByTiming(float rate);

}
