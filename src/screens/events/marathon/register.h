/*
 * Declares the function that registers the marathon event's popups and presenters.
 */
#pragma once
namespace velmorine {
void RegisterMarathonEvent();
}
