/*
 * Declares the function that registers the profile card's screens and showcase entries.
 */
#pragma once

namespace velmorine {

void RegisterProfileCard();

}
