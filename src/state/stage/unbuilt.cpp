#include "state/stage/stage_control.h"
#include "wire/response_code.h"

// What of the stage is still to be built.

namespace velmorine {

Answer<int> StageControl::ProvideRewardAgain() { return AtOnce(int(ResponseCode::EXCEPT)); }
Answer<int> StageControl::GetRankTopNMe(int16_t, Difficult) { return AtOnce(int(ResponseCode::EXCEPT)); }

}
