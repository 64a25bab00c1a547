#pragma once

namespace velmorine {

void RegisterEngineWidgets();  // makes the components of engine_ext available to layouts

}
