/*
 * Declares the function that registers the ranking event's popups and presenters.
 */
#pragma once
namespace velmorine {
void RegisterRankingEvent();
}
