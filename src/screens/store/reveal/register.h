/*
 * Declares the function that registers the card reveal's components and showcases.
 */
#pragma once

namespace velmorine {

void RegisterReveal();

}
