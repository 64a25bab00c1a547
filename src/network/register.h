#pragma once

namespace velmorine {

void RegisterNetwork();  // lets layouts use the SelectServerPopup

}
