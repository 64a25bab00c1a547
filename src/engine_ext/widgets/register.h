#pragma once

namespace velmorine {

void RegisterEngineWidgets();  // the components of this folder, for layouts

}
