#pragma once

namespace velmorine {

void RegisterEngineWidgets();  // makes the components of this folder available to layouts

}
