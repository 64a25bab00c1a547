#pragma once

namespace velmorine {

void RegisterShell();  // for layouts to name its views and popups

}
