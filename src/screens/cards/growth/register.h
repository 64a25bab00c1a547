/*
 * Exposes the call that makes the card growth popups available.
 */
#pragma once

namespace velmorine {

void RegisterCardGrowth();

}
