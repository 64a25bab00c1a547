#pragma once

namespace velmorine {

void RegisterNetwork();  // for layouts to name its popups

}
