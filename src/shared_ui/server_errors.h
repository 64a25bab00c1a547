#pragma once

namespace velmorine {

void ShowServerErrorsInPopups();  // call once at startup

}
