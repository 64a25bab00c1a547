/*
 * Declares the function that enters the master data classes in their registries.
 */
#pragma once

namespace velmorine {

void RegisterMasterdata();

}
