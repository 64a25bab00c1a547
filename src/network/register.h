#pragma once

namespace velmorine {

void RegisterNetwork();  // makes the popups available in layouts

}
