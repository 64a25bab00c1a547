/*
 * Combines two configuration flags on each call; the second is read only if the first is true.
 */
#include "masterdata/tables/shown_nations.h"

#include "basic/config_control.h"

namespace velmorine {

bool AreNationsShown() {
    constexpr int64_t forceNationsKey = 32766;
    return !ConfigControl::GetSafe(false, GameConfig::TAIWAN_IS_OPEN) || ConfigControl::GetSafe(false, forceNationsKey);
}

}
