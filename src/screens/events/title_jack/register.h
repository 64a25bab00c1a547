/*
 * Declares the registration of the title jack event's screens.
 */
#pragma once
namespace velmorine {
void RegisterTitleJackEvent();
}
