/*
 * Declares the one call that registers the card book's views, scene and showcase entries.
 */
#pragma once

namespace velmorine {

void RegisterCardBook();

}
