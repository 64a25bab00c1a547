/*
 * Declares the entry point that registers the server selection popup.
 */
#pragma once

namespace velmorine {

void RegisterNetwork();

}
