/*
 * Declares the call that registers the collect-event screens and showcase entries.
 */
#pragma once
namespace velmorine {
void RegisterCollectEvent();
}
