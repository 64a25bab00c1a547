/*
 * Declares the function that registers the store's components, scene and showcases.
 */
#pragma once

namespace velmorine {

void RegisterShop();

}
