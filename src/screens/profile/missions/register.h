/*
 * Declares the function that registers the mission popups and presenters.
 */
#pragma once
namespace velmorine {
void RegisterMissions();
}
