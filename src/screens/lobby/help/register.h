/*
 * Declares the function that registers the help screen's classes.
 */
#pragma once

namespace velmorine {

void RegisterHelp();

}
