/*
 * Declares the function that registers the raffle event's classes and presenter.
 */
#pragma once
namespace velmorine {
void RegisterRaffleEvent();
}
