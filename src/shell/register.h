#pragma once

namespace velmorine {

void RegisterShell();  // makes the views and popups of shell/ available to layouts

}
